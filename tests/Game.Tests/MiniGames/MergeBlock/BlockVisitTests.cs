/*
 * Leaves the block game in different ways and checks what holds still and what is found again.
 * Pages, absences and new visits interrupt a prepared board, after which the rules object, the
 * saved data or the store's answer is compared with the state before. Visit.Enter begins a visit,
 * so state that outlives it has come from the save, the server or the store. Time is moved through
 * a clock or handed over as seconds of absence.
 */
using OrvPlugin.Security;
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>What stands still under a page and what is there at the next visit.</summary>
public sealed class BlockVisitTests : BlockPlay
{
    [Fact]
    public void TheGameStandsStillUnderAPageAndGoesOnFromTheMainBoard()
    {
        stage.BeginBlocks("1 2 1");
        // The clock of the rows doesn't run before the player starts.
        Assert.Equal(0, Rules.timer);
        stage.Touch("点击开始");
        stage.Run(1);
        stage.Escape();
        var (game, stood) = (Rules, Rules.timer);
        stage.UntilPage<SettingBoard>();
        stage.Touch("暂回大厅");
        stage.UntilPage<MainBoard>();
        stage.Touch("另开一局");
        stage.Touch("再想想");
        stage.Touch("继续上局");
        // Three seconds on the reopened board must not move the timer either, and the question
        // about a new game has left the old one in place.
        stage.Run(3);
        Assert.Equal((game, stood), (Rules, Rules.timer));
        stage.DragBlock(BlockBoards.Way("0,0 0,1 2,1"));
        Assert.Equal(2, Rules.GameScore);
    }

    [Fact]
    public void RestartingAsksBeforeItEndsTheGameAndTheTutorialLeavesItAlone()
    {
        stage.BeginBlocks("1 2 1");
        stage.Touch("点击开始");
        stage.DragBlock(BlockBoards.Way("0,0 0,1 2,1"));
        string left = Rules.Text();
        stage.Escape();
        stage.TouchOn<SettingBoard>("再看教程");
        Assert.Equal(GameMode.Tutorial, Rules.Mode);
        // Leaving the tutorial brings back the interrupted game with its blocks and its score of
        // 2.
        stage.Touch("跳过");
        Assert.Equal((left, 2), (Rules.Text(), Rules.GameScore));
        stage.Escape();
        stage.TouchOn<SettingBoard>("重新开始");
        // The question is open now; until it is answered with yes, the board is untouched.
        Assert.Equal(left, Rules.Text());
        stage.Touch("就此作罢");
        Assert.Equal((0, true), (Rules.GameScore, Visit.Page is PlayBoard));
    }

    [Fact]
    public void EachModesGameGoesOnAtTheNextVisitWithTheChainThatWasUnderWay()
    {
        Visit.Enter(Blocks);
        Data.OpenEndless();
        stage.BeginBlocks("7 / 7 / 8 / 9 . 3-4 . 3");
        Board.StartGame();
        // Short enough to stop in the middle of the chain, which the next line makes sure of.
        stage.Run(0.3f);
        Assert.False(Rules.OperatorIsOver);
        Visit.Enter(Blocks);
        // The save holds the chain's end and not its half-way state: 7, 7, 8 and 9 have become 10,
        // with the full 64 points and the coins of the stage.
        Assert.Equal(("10 . 3-4 . 3", 10, 64), (Rules.Text(), Rules.MaxNumber, Rules.GameScore));
        Assert.Equal((110, 50), (Data.TotalCoin, Data.PiggyBankNum));

        MainBoard.Show();
        stage.TouchOn<MainBoard>("无尽模式");
        stage.Touch("点击开始");
        stage.Run(1);
        Visit.Enter(Blocks);
        // Entering leads to the mode that was played last; the normal game waits beside it
        // unchanged.
        Assert.Equal(GameMode.Endless, Rules.Mode);
        MainBoard.Show();
        Assert.Contains("继续无尽", Visit.Texts);
        stage.TouchOn<MainBoard>("继续上局");
        Assert.Equal(("10 . 3-4 . 3", GameMode.Normal), (Rules.Text(), Rules.Mode));
    }

    [Theory]
    [InlineData("2026-03-10 12:00", "2026-03-10 12:20", 6, 6, 2)]
    [InlineData("2026-03-10 12:00", "2026-03-12 12:00", 4, 6, 2)]
    [InlineData("2026-03-10 12:00", "2026-03-25 12:00", -1, 6, 2)]
    [InlineData("2026-12-30 12:00", "2027-01-02 12:00", 3, 5, 1)]
    public void TheBestScoresMoveBackAsDaysPass(string played, string later, int day, int month, int year)
    {
        var clock = new TestClock { Time = DateTime.Parse(played) };
        TimeUtil.Clock = clock;
        stage.BeginBlocks("1 1");
        Data.SetScore(70, GameMode.Endless);
        clock.Time = DateTime.Parse(later);
        // The day changes while the game is open, so the lists have to move without a new visit.
        stage.Run(3.5f);
        // The newest entry is last: index 6 for days and months, 2 for years. Two days later the
        // 70 is at 6 - 2 = 4, and after 15 days it has left the list of days. From 30 December to
        // 2 January it moves by three days, one month and one year.
        Assert.Equal([day, month, year], Enum.GetValues<RankPeriod>().Select(static period =>
            Array.IndexOf(Data.RankList(GameMode.Endless, period), 70)));
    }

    [Fact]
    public void TheBestScoreIsTheLargestThatDeviceOrServerKnowEvenAfterTheSaveWasDamaged()
    {
        var key = new GameSave(Blocks).Key;
        SettingsAES.SetString(key, """{"BestScore":900}""");
        Visit.Enter(Blocks);
        stage.Run(1);
        Assert.Equal((900, 900), (Data.BestScore, ServerScore()));

        // Another game is entered first, so that the damaged save is written while the block game
        // isn't the one being played.
        Visit.Enter(GameCenterRankingType.TGame);
        SettingsAES.SetString(key, """{"BestScore":[],"TotalCoin":"x","WeekRankList":7,"RankRecordDay":-9999999999999,"VIPType":77}""");
        Visit.Enter(Blocks);
        stage.Run(1);
        // The 900 can't come from this save any more but from the server, which was told of it
        // before. Unusable values fall back to those of a new player.
        Assert.Equal((900, 100, false), (Data.BestScore, Data.TotalCoin, ClientData.Purchase.IsVip));
    }

    [Fact]
    public void TheFirstLongAbsencesAreFreeAndEachHoldsTheGame()
    {
        AdvertNetwork.Install();
        stage.BeginBlocks("1 2 1");
        // Being minimized and merely losing the focus have to pause the board alike, and it stays
        // paused after the return.
        foreach (bool isMinimized in (bool[])[true, false])
        {
            stage.Touch("点击开始");
            Assert.False(Board.isPause);
            World.Current.Get<AppEvents>().Feed(isMinimized, false);
            World.Current.Get<AppEvents>().Feed(false, true);
            Assert.True(Board.isPause);
        }
        // Absences count from 120 seconds. The first three long ones are free, 119 is too short,
        // and the next 120 is announced.
        foreach (var (seconds, isAnnounced) in new[] { (120, false), (500, false), (120, false), (119, false), (120, true) })
        {
            Host.Ads.Manager.OnAppPause(true, 0);
            Host.Ads.Manager.OnAppPause(false, seconds);
            Assert.Equal(isAnnounced, Visit.Page is LoadingDialog);
        }
    }

    [Fact]
    public void AMembershipEndsAtTheNextVisitUnlessTheStoreKnowsIt()
    {
        stage.BeginBlocks("1 1");
        // Only the device claims this membership; nothing was bought, so the next visit has to end
        // it.
        ClientData.Purchase.VIPType = ProductEnum.WeekVip;
        Visit.Enter(Blocks);
        stage.Await(static () => !ClientData.Purchase.IsVip && !Host.Ads.IsRemoveAds, "the end of the membership");

        ClientData.Purchase.GetProduct(ProductEnum.WeekVip)!.Consumable(static _ => { });
        stage.Pay();
        stage.Await(static () => ClientData.Purchase.IsVip, "the membership");
        Visit.Enter(Blocks);
        // Without waiting for the store, the check below could pass on the device's own note
        // alone.
        stage.Await(static () => ClientData.Purchase.GetProduct(ProductEnum.WeekVip) is { IsAvailable: true }, "the store's word");
        Assert.True(ClientData.Purchase.IsVip && Host.Ads.IsRemoveAds);
    }
}
