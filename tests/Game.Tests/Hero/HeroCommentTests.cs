/*
 * Plays the comment page of one hero against the realm: writing, replying, voting and what others
 * get to see. The constructor opens the hero's board and then its comments, so a test starts on
 * that page. Send and stage.Press act as the player would, and results are read both from the
 * texts on screen and from the client's list of comments. Writing is refused until Grow has raised
 * the hero on the realm's side, so tests that write call it first.
 */
namespace Game.Tests.Hero;

public sealed class HeroCommentTests : IDisposable
{
    const int LuMing = 8027;

    readonly SignedInStage stage = new();

    static List<HeroCommentInfo> Comments => Client.HeroComment.Comments!;
    static HeroCommentItem First => UI.Dialog.CurrentScreen!.Node.GetBelow<HeroCommentItem>()!;
    /// <summary>
    /// Looked up anew at each use, so Send writes into the line of whichever screen is open, be it
    /// the page or a reply.
    /// </summary>
    static TextField Line => UI.Dialog.CurrentScreen!.Node.GetBelow<TextField>()!;

    public HeroCommentTests()
    {
        CharacterBoard.Show(Client.Me.GetMyHero(LuMing)!);
        stage.Run(1);
        stage.Press("评论");
    }

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhoHasComeFarEnoughWritesThreeTimesADayAndWhatIsRefusedStaysInTheLine()
    {
        Send("还不熟");
        Assert.Contains("您不满足评论条件", stage.Texts());
        Client.Me.GetMyHero(LuMing)!.Level.SetLevel(40); // only the game believes it
        Send("还不熟");
        // A refused text stays in the line for another try, and the list keeps the four comments
        // it had.
        Assert.Equal(("还不熟", 4), (Line.Text, Comments.Count));

        Grow();
        // The first three are accepted, which makes 4 + 3 = 7 comments, and the fourth is over the
        // day's limit. They also try markup, braces and a word that the realm cuts to a star.
        foreach (string text in new[] { "<b>一</b>", "{{二}}", "卖外挂", "四" }) Send(text);
        // Those at the top stand apart; the others come with the newest first, hence the reversed
        // order.
        Assert.Equal(["卖*", "{{二}}", "<b>一</b>"],
            Comments.Where(static comment => !comment.IsTop).Take(3).Select(static comment => comment.Comment));
        // Moves the list on, so that the new comments are among the texts shown. Braces and tags
        // have to appear there as typed characters, not work as markup.
        First.Node.GetAbove<LoopListContent>()!.Index = 3;
        stage.Run();
        Assert.Subset(stage.Texts().ToHashSet(), new HashSet<string> { "您当日评论次数已超出上限", "最新评价", "{二}", Label.Escape("<b>一</b>") });

        // With its own count cleared the client lets the text through, and the realm is left to
        // refuse it: the number stays 7.
        Client.Me.GetMyHero(LuMing)!.TodayJudgeTimes = 0; // the realm counts as well
        Send("四");
        Assert.Equal(("四", 7), (Line.Text, Comments.Count));
    }

    [Fact]
    public void AReplyIsCountedAndVotedFor()
    {
        stage.Press(First.words.icon.Node);
        Assert.Equal(UIType.Dialog_HeroComment, UI.Dialog.CurrentDialog); // a traveller has no card
        Grow();
        stage.Press(First.replyObj);
        Send("羊也这么说");
        stage.Press("Up");
        stage.Escape();
        Assert.Contains("回复(1)", stage.Texts());

        stage.Press("回复(1)");
        var reply = Assert.Single(Comments[0].Replies!);
        // The vote counts for the reply alone; the comment it answers stays without praise.
        Assert.Equal((1, true, true, false), (reply.PraiseCount, reply.HasPraised, reply.IsTop, Comments[0].HasPraised));
    }

    [Fact]
    public void OthersSeeOnTheCardWhoHasWritten()
    {
        Client.Guild.CreateGuild("花果山", Client.Guild.DefaultIconID, "", static state => Assert.Equal(GuildOperationState.OK, state));
        Grow();
        Send("呦呦");
        using var bajie = new OtherPlayer("Bajie", "八戒");
        // Read through another player's session, so guild and battle power come from what the
        // realm hands to others and not from this client's memory.
        var author = bajie.Do("HeroJudge", "GetJudge", LuMing).SelectMany(static list => list.AsArray())
            .Select(static comment => PlayerInfo.From(comment["Player"].AsObject())).Single(static player => player.IsMe);
        Assert.Equal(("花果山", true), (author.Guild?.Name, author.TotalBattlePower > 0));
    }

    [Fact]
    public void TheFirstVoteIsFreeAndFurtherOnesTakeCardsThatCanBeBought()
    {
        var card = ModHeroComment.CardFor(PraiseEnum.Disagree);
        // The client's count is set to 0 along with the realm's, so the first vote has to be free
        // and the second finds no card.
        Client.DataPack.Ask("RandomPlay", "Rob", [card.ID], null, _ => card.SetAmount(0)); // takes all of an item
        stage.Press(First.thumbDown.Node);
        Assert.Contains("点踩成功!", stage.Texts());

        int gold = Client.Me.Gold.Amount;
        stage.Press(First.thumbDown.Node);
        stage.Press("More");
        stage.Press(UI.Dialog.CurrentScreen!.Node.Find("CinnabarButton")!);
        stage.Press("确定");
        Assert.Equal((1, gold - 12_000), (card.NowAmount, Client.Me.Gold.Amount));

        // Fetches the comments again, so the counts below are the realm's and not those the client
        // added up by itself.
        Client.HeroComment.GetComment(LuMing, null);
        stage.Run();
        Assert.Equal((2, true, false), (Comments[0].StepOnCount, Comments[0].HasStepOn, Comments[0].HasPraised));
    }

    void Send(string text)
    {
        Line.Text = text;
        stage.Press("发送");
    }

    void Grow()
    {
        Client.Item.GetItems(ItemType.ExpPotion)[^1].MyInfo!.Use(100, [Client.Me.GetMyHero(LuMing)!], null);
        // Potions are gathered before they are asked for, so the waiting request has to be
        // released here. The realm must know the new level before the test goes on.
        Client.DataPack.AddAllWait();
        stage.Run();
    }
}
