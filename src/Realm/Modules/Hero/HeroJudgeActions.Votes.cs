/*
 * Counts votes for and against comments and their replies. Praise and ReplyPraise use free votes,
 * limited per player, entry and kind; the ByCard methods spend cards from the bag, which BuyCard
 * sells for gold. Both ways add to the same Count, but only free votes are noted under the voter's
 * ID in Free, so ShownVotes doesn't name a player who voted by card alone.
 */
namespace Realm.Modules;

// Votes for and against comments and replies, and the cards that give more of them.
sealed partial class HeroJudgeActions
{
    /// <summary>Gives whether the player had a free vote left.</summary>
    public JArray Praise(int heroID, string author, long time, int type) => Vote(Find(CommentsOn(heroID), author, time), type);

    public JArray ReplyPraise(int heroID, string author, long time, int type, string replyAuthor, long replyTime) =>
        Vote(Find(Find(CommentsOn(heroID), author, time).Replies, replyAuthor, replyTime), type);

    /// <summary>Gives the cards that are left.</summary>
    public JArray PraiseByCard(int heroID, string author, long time, int type, int count) =>
        VoteByCard(Find(CommentsOn(heroID), author, time), type, count);

    public JArray ReplyPraiseByCard(int heroID, string author, long time, int type, string replyAuthor, long replyTime, int count) =>
        VoteByCard(Find(Find(CommentsOn(heroID), author, time).Replies, replyAuthor, replyTime), type, count);

    /// <summary>Gives how many cards came into the bag, and the gold that is left.</summary>
    public JArray BuyCard(int count, int type)
    {
        Check(count > 0, "数量有误");
        var kind = CardOf(type);
        // The answer is measured in the bag, so it tells what was gained even if that differs from
        // count.
        int before = Bag.AmountOf(kind);
        var gold = Bag.Take(ItemType.Gold, Tables.All<Item>().First(item => item.ItemType == kind).ConsumeAmount!.Value, count);
        Bag.Give(kind, count);
        return [Bag.AmountOf(kind) - before, gold[1]];
    }

    JArray Vote(Entry entry, int type)
    {
        var free = VotesOf(entry, type).OpenObject("Free");
        int given = free[Me.Profile.ID].OptInt(0);
        // A used-up limit is a normal answer, not a refusal: with a limit of 1, the second vote
        // gives false and Count stays.
        if (given >= Tables.Number(IsPraise(type) ? "HeroJudge.PraiseCount" : "HeroJudge.StepOnCount")) return [false];
        free[Me.Profile.ID] = given + 1;
        AddVotes(entry, type, 1);
        return [true];
    }

    JArray VoteByCard(Entry entry, int type, int count)
    {
        Check(count > 0, "数量有误");
        // CardOf refuses an unknown kind before any card is taken.
        var cards = Bag.Take(CardOf(type), count);
        AddVotes(entry, type, count);
        return [cards[1]];
    }

    /// <summary>Of those who voted, a player is only told themselves.</summary>
    JObject ShownVotes(JObject votes) => new()
    {
        ["Count"] = votes["Count"].OptInt(0),
        ["Player"] = votes["Free"].OptObject()[Me.Profile.ID].IsValid ? new JArray { Me.Profile.ID } : new JArray(),
    };

    static void AddVotes(Entry entry, int type, int count)
    {
        var votes = VotesOf(entry, type);
        // Adding as long keeps the sum from wrapping: 2147483647 and 1 more stays 2147483647.
        votes["Count"] = (int)Math.Min((long)votes["Count"].OptInt(0) + count, int.MaxValue);
    }

    static JObject VotesOf(Entry entry, int type) => IsPraise(type) ? entry.Praise : entry.StepOn;
    static ItemType CardOf(int type) => IsPraise(type) ? ItemType.ThumbUpCard : ItemType.ThumbDownCard;

    /// <summary>
    /// Numbers outside PraiseEnum are refused here, so they can't pass for votes against.
    /// </summary>
    static bool IsPraise(int type) =>
        Enum.IsDefined((PraiseEnum)type) ? (PraiseEnum)type == PraiseEnum.Praise : throw Refusal.WrongRequest($"No kind of vote is {type}");

    /// <summary>
    /// BuyCard reads ConsumeAmount as the gold price of one card.
    /// </summary>
    sealed record Item(int ID, ItemType ItemType, int? ConsumeAmount);
}
