/*
 * Writes comments and replies on one hero and votes on them, with or without cards. Prepare must
 * first unlock that hero and feed it potions, settling in between, because each step needs what
 * the one before has brought. Reply, Vote and VoteOnReply go through WithComment, which loads the
 * comments and passes on a random one. Callbacks are null, so the effects are read from the
 * counts, gold and cards in Describe.
 */
namespace Game.Tests.State;

/// <summary>Comments on a hero, replies and votes.</summary>
sealed class RandomComments : RandomFeature
{
    const int LuMing = 8027; // begins with enough stars

    static ModHeroComment Board => Client.HeroComment;

    /// <summary>
    /// Draws anew on each access, 0 or 1. Vote and VoteOnReply therefore keep it in a variable, so
    /// that the vote and its cards are of one type.
    /// </summary>
    PraiseEnum AnyVote => (PraiseEnum)Random.Next(2);

    public override void Prepare()
    {
        var (hero, potion) = (Client.Hero[LuMing]!, Client.Item.GetItems(ItemType.ExpPotion)[^1]);
        Give(ItemType.Gold, 400_000);
        Give(hero.SoulStone!.ID, hero.UnlockSoulStoneCost);
        Give(potion.ID, 10);
        Play.Settle();
        hero.Unlock(null);
        Play.Settle();
        // Both MyInfo values are taken as present, which holds only once the potions and the
        // unlocking have been settled.
        potion.MyInfo!.Use(10, [hero.MyInfo!], null);
        Client.DataPack.AddAllWait();
    }

    public override ClientModule[] Synced => [Client.HeroComment];

    public override Action[] Requests => [Write, Reply, Vote, VoteOnReply, BuyCards, AskWrongly];

    public override IEnumerable<string> Describe() =>
    [
        $"comments today {Client.Me.GetMyHero(LuMing)?.TodayJudgeTimes}, replies {Client.System.DailyValue["Reply"].OptObject()}",
        $"gold {Client.Me.Gold.Amount}",
        .. Enum.GetValues<PraiseEnum>().Select(type => $"cards for {type}: {ModHeroComment.CardFor(type).NowAmount}"),
    ];

    /// <summary>
    /// The length runs from 0 to LongestText + 8, so empty and overlong texts are tried along with
    /// good ones.
    /// </summary>
    void Write() => Board.Comment(LuMing, new('草', Random.Next(HeroCommentRules.LongestText + 9)), null);
    void Reply() => WithComment(comment => Board.Reply(comment, "同感", null));
    void BuyCards() => Board.BuyCard(AnyAmount(), Cards(AnyVote), null);

    void Vote() => WithComment(comment =>
    {
        var type = AnyVote;
        if (Random.Next(2) == 0) Board.Praise(comment, type, null);
        else Board.PraiseByCard(comment, type, AnyAmount(), Cards(type), null);
    });

    void VoteOnReply() => WithComment(comment =>
    {
        // Replies are loaded separately from the comment, and null afterwards counts as none.
        Board.GetReply(comment, null);
        Play.Settle();
        var type = AnyVote;
        if (Any(comment.Replies ?? []) is not { } reply) return;
        if (Random.Next(2) == 0) Board.PraiseReply(comment, reply, type, null);
        else Board.PraiseReplyByCard(comment, reply, type, AnyAmount(), Cards(type), null);
    });

    /// <summary>
    /// The hero judged is 8029 while it is not owned, otherwise 9001. Vote type 2 lies just outside
    /// the 0 and 1 that AnyVote yields.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("HeroJudge", "GetJudge", 9001),
        () => Refused("HeroJudge", "Judge", Client.Hero[8029]!.MyInfo is null ? 8029 : 9001, "不认识"),
        () => Refused("HeroJudge", "Judge", LuMing, " "),
        () => Refused("HeroJudge", "Reply", LuMing, "nobody", 1, "在吗"),
        () => Refused("HeroJudge", "Praise", LuMing, "traveller30", 30, 2),
        () => Refused("HeroJudge", "PraiseByCard", LuMing, "traveller30", 30, 0, -1),
        () => Refused("HeroJudge", "BuyCard", 1, -1),
    ])!();

    /// <summary>
    /// Does not call back at all when there are no comments, so the step then ends quietly.
    /// </summary>
    void WithComment(Action<HeroCommentInfo> use)
    {
        Board.GetComment(LuMing, null);
        Play.Settle();
        if (Any(Board.Comments ?? []) is { } comment) use(comment);
    }

    /// <summary>
    /// The amount of 0 is no purchase or payment: it only names the kind of card, and the number
    /// travels as a separate argument.
    /// </summary>
    static BagItemInfo Cards(PraiseEnum type) => new(ModHeroComment.CardFor(type), 0);
}
