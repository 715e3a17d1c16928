/*
 * Checks the ranking boards both through the screen and through the client's own calls. The first
 * two tests play the whole game by clicks, with a second player as a rival for a title in one of
 * them. The others use a signed-in stage, where replies arrive only as the stage runs or is
 * awaited, so results are read after that step.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

public sealed class RankingTests
{
    const int StarTitle = 32213;

    [Fact]
    public void EveryTabShowsResidentsInOrderAndARowOpensTheirCard() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("RankListName");
        game.Read("练武台排行榜");
        game.Run(0.5f); // the tabs move while the board opens
        // The guild page is left out because its rows open a guild's card and not a player's. It
        // is checked by itself after the loop.
        foreach (var page in RankingPage.All.Reverse().Where(static page => page.Type != UIRankingType.Guild))
        {
            // Finds the tab by the title it has when selected and clicks its centre on the screen.
            // Single fails if no tab or more than one has that title.
            game.ClickAt(Studio.Find<RankingType>(UI.Dialog.Node).Single(tab =>
                tab.txtSelectedTitle.Text == page.Name).Node.Rect!.OnScreen.Center);
            game.Read($"{page.Name}排行榜");
            game.Until(static () => RankingBoard.instance!.scrollContent.IsReady);
            // The rows are sorted by their own comparison first, so the check doesn't depend on
            // the order in which Find meets them. The first six must then have the places 1 to 6
            // without a gap or a double, and the podium must name the same player as the first
            // row.
            var rows = Studio.Find<BaseRankingItem>(UI.Dialog.Node).ConvertAll(static row => row.data).Order().ToList();
            Assert.Equal([1, 2, 3, 4, 5, 6], rows.Take(6).Select(static row => row.RankingIndex));
            Assert.Equal(rows[0].Player.GetNickName(), RankingBoard.instance!.podium.names[0].Text);
        }
        game.Click("帮会");
        game.Read("暂未加入帮会");
        Assert.Equal("天门守灯人", RankingBoard.instance!.podium.names[0].Text);
        game.Click("ID：1002");
        game.Read("帮会ID：1002");
        game.Press(Key.Escape);
        game.Click("总战斗力");
        game.Read("总战斗力排行榜");
        game.Click("4");
        game.Read("添加好友");
        game.Press(Key.Escape);
        game.Press(Key.Escape);
        Assert.True(MainUI.IsBare);
    });

    [Fact]
    public void TheFirstTakesTheTitleFromWhoeverHasIt() => PlayedGame.Play(Account.New, game =>
    {
        Client.DataPack.Ask("RandomPlay", "Rise", null, Assert.True, static reply =>
            Client.Me.Level.SetValue(reply[0].AsInt(), reply[1].AsInt()));
        // The nickname contains markup on purpose: the broadcast read below must show it escaped,
        // as plain text.
        using var bajie = new OtherPlayer("Bajie", "<b>八戒");
        // The title is refused while the rival has no score, and is granted to the first place
        // once 900 has been entered.
        Assert.Equal("您的名次已经变了", bajie.Ask("Player", "TitleRob", (int)TitleRobType.Campaign, 1).Info);
        bajie.Do("Neighbor", "Score", "CampaignStars", 900);
        bajie.Do("Player", "TitleRob", (int)TitleRobType.Campaign, 1);
        game.Read($"<color=#FFD76A>{Label.Escape("<b>八戒")}</color>登上榜单，夺得了称号“摘星客”");
        bajie.Leave();

        // One point more than the rival's 900 is enough to take the first place from him.
        Client.DataPack.Ask("Neighbor", "Score", ["CampaignStars", 901], Assert.True);
        game.Run(1);
        MainLockFuncController.ShowNewFuncList.Clear(); // so many levels at once would keep presenting features for a minute
        RankingBoard.Show(UIRankingType.Campaign);
        game.Until(static () => Client.Leaderboard.NotifyMark);
        game.Click("抢夺称号");
        // Two things have to happen: the title arrives in the bag, and the mark that announced the
        // chance goes out.
        game.Until(static () => Client.Item[StarTitle]!.NowAmount == 1 && !Client.Leaderboard.NotifyMark);

        // The rival was away when he lost the title, so he learns of it on his return: it is gone
        // from his bag and a mail tells him.
        bajie.Return();
        Assert.False(bajie.Document.Get($"Bag.{StarTitle}").IsValid);
        Assert.Equal("称号易主", bajie.Do("Mail", "FetchMailList")[0][0]["Title"].AsString());
        Assert.Equal("该名次没有称号", bajie.Ask("Player", "TitleRob", (int)TitleRobType.Campaign, 2).Info);
    });

    /// <summary>
    /// Square brackets in a caption stand for the start and end of the orange colour and are
    /// replaced before comparing. The board's size of 50 appears in the text: place 7 is told as 7,
    /// while place 0 on the level board becomes 大于50名.
    /// </summary>
    [Theory]
    [InlineData(Account.Tester, UIRankingType.UserLevel, 7, "我的排名：", "7")]
    [InlineData(Account.Tester, UIRankingType.UserLevel, 0, "我的排名：", "大于50名")]
    [InlineData(Account.Tester, UIRankingType.Achieve, 0, "我的排名：[暂无]", "")]
    [InlineData(Account.Tester, UIRankingType.Pet, -1, "宠物排名：[大于50名]", "")]
    [InlineData(Account.New, UIRankingType.Pet, 3, "宠物未开启", "")]
    public void TheOwnPlaceIsTold(Account account, UIRankingType type, int place, string caption, string value)
    {
        using var stage = new SignedInStage(account);
        Assert.Equal((caption.Replace("[", UIData.StrColorOrange).Replace("]", UIData.StrColorEnd), value),
            RankingPage.All.Single(page => page.Type == type).Describe(place, 50));
    }

    [Fact]
    public void TheBoardOfPowerShowsThePowerByWhichItIsOrdered()
    {
        using var stage = new SignedInStage();
        // The strongest resident's stored power becomes 1. A board that ordered by the true power
        // but showed the stored one would have a 1 among its first rows, and the descending check
        // below would fail.
        Client.DataPack.Ask("Neighbor", "Underrate", null, Assert.True);
        stage.Run();
        List<int> powers = [];
        Client.Leaderboard.GetTotalBattlePowerBoard((_, leaders) =>
            powers = leaders!.ConvertAll(static leader => leader.Player.TotalBattlePower));
        stage.Run();
        Assert.NotEmpty(powers);
        Assert.Equal(powers.OrderDescending(), powers);
    }

    [Fact]
    public void OnesOwnRowInTheArenasRankingsTellsTodaysPower()
    {
        using var stage = new SignedInStage();
        Climber.Train(40);
        Climber.StandAt(20);
        Duels.InArena(isWon: true);
        // Training again after the duel makes the player stronger than when the arenas last saw
        // them, so a power remembered from the fight would differ from today's.
        Climber.Train(80);

        // This row has the player's ID but no power, so the figure compared below has to come from
        // GetPlayerDetail.
        var row = RivalInfo.From<GameClient.ArenaEnemy>(
            new JObject { ["ID"] = Client.Me.PlayerID, ["Nickname"] = "", ["Level"] = 1, ["Exp"] = 0 });
        PinnacleArenaEnemy peak = null!;
        Client.PinnacleArena.GetLeaderboard((_, leaders) => peak = leaders!.Single(static leader => leader.IsMe));
        SignedInStage.AwaitReplies();
        Assert.True(Duels.Granted(onDone => Client.Arena.GetPlayerDetail(row, onDone)));
        Assert.True(Duels.Granted(onDone => Client.PinnacleArena.GetPlayerDetail(peak, onDone)));
        // Kept before the return and the refreshes, so that the rows' figures are compared with
        // freshly fetched ones.
        var told = (row.TeamBattlePoint, peak.BattlePoint);
        stage.Return();
        Assert.True(Duels.Granted(Client.Arena.RefreshInfo));
        Assert.True(Duels.Granted(Client.PinnacleArena.RefreshInfo));
        Assert.Equal((Client.Arena.DefenceTeam!.TotalBattlePoint, Client.PinnacleArena.BattlePoint), told);
    }

    [Fact]
    public void SomebodyOnABoardOfDamageIsBefriended()
    {
        using var stage = new SignedInStage();
        // A board without a list must say that it has no names yet.
        CommonRankingBoard.Show("伤害排名", ListItemName.DamageRankingItem, null);
        stage.Run(1);
        Assert.Contains("榜上还没有名字", stage.Texts());
        stage.Escape();

        var rows = RankingSamples.Damages();
        CommonRankingBoard.Show("伤害排名", ListItemName.DamageRankingItem, rows);
        stage.Run(1);
        // The first text is the damage of the first row from Damages, so pressing it opens that
        // resident's card, from which the friendship is asked and confirmed.
        foreach (string text in (string[])["造成伤害：9,876,543,210", "添加好友", "确定"]) stage.Press(text);
        stage.Until(() => rows[0].IsMyFriend, "the friendship");
        foreach (string text in (string[])["删除好友", "确定"]) stage.Press(text);
        stage.Until(() => !rows[0].IsMyFriend, "its end");
        Assert.Equal(UIType.Dialog_CommonRanking, UI.Dialog.CurrentDialog);
    }
}
