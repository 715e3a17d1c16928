using Engine;
using Game.Tests.Ui;
using GameClient;
using OrvPlugin.Data.Json;
using OrvPlugin.Security;
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

public sealed class MergeBlockPlayTests : IDisposable
{
    const GameCenterRankingType Blocks = GameCenterRankingType.MergeBlock;

    /// <summary>A tower up to the top, of numbers that a revival leaves.</summary>
    const string Tower = "4 / 3 / 4 / 3 / 4 / 3 / 4 / 3 / 4 1 2 1";

    readonly SignedInStage stage = new();

    static PlayBoard Board => PlayBoard.Ins!;
    static GameManager Rules => Board.Game;
    static ModGameData Data => ClientData.GameData;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void FromTheCityThroughTutorialAndAWholeGameToTheServerAndBack()
    {
        stage.EnterFromCity(Blocks);
        PlayTutorial();
        PlayUntil(static () => Rules.GameScore > 0 && Rules.MaxNumber >= 10 && ClientData.Game is { UnlockSaw: true, UnlockTimer: true });
        foreach (string way in (string[])["30 复活", "看视频复活", "30 复活"])
        {
            Lose();
            stage.UntilPage<ReviveDialog>();
            var (coins, revivals) = (Data.TotalCoin, Rules.ReviveCount);
            stage.Touch(way);
            if (way == "看视频复活") stage.WatchVideo();
            stage.Await(static () => !Rules.isOver, "the revival");
            Assert.Equal((coins - (way == "30 复活" ? 30 : 0), revivals + 1), (Data.TotalCoin, Rules.ReviveCount));
        }
        Lose();
        stage.UntilPage<GameOverDialog>();
        var (score, best, left) = (Rules.GameScore, Data.BestScore, Data.TotalCoin); // a game lost by chance may have been better
        stage.Run(1);
        Assert.Contains($"{score}", Visit.Texts);
        Assert.Equal(score == best, Visit.Texts.Contains("新纪录"));
        stage.Touch("回灯埠");
        stage.UntilBackInHub();
        Assert.Equal(best, ServerScore());

        Visit.Enter(Blocks);
        Assert.Equal((GameMode.Normal, left, best), (Rules.Mode, Data.TotalCoin, Data.BestScore));
        Assert.Equal(best, Data.RankList(GameMode.Normal, RankPeriod.Week)[^1]);
    }

    [Fact]
    public void PropsComeFromTheStockOrElseCostAVideo()
    {
        stage.BeginBlocks("3-4 / 5 . 7 . 5");
        List<object?> used = [];
        EventManager.PropUsed.Register((_, args) => used.Add(args[0]));
        Data.AcquireReward(new(ClientData.Item.FindItem(ItemType.Saw), 2));
        stage.Touch("Saw");
        stage.Await(static () => !Rules.HasLinks && Rules.OperatorIsOver, "the cut");
        Assert.Equal(("3 / 5 4 7 . 5", 1), (Rules.Text(), Data.TotalSaw));
        stage.Touch("Saw");
        Assert.Equal((1, true), (Data.TotalSaw, Board.PropSaw.Img.Grey));

        stage.Run(6);
        stage.Touch("Clock");
        float stood = Rules.timer;
        stage.Run(1);
        Assert.Equal(stood, Rules.timer);
        stage.WatchVideo();
        stage.Run(2);
        Assert.InRange(Rules.timer, 0, 1);
        Assert.Equal([ItemType.Saw, ItemType.ResetTime], used);
    }

    [Theory, InlineData("Saw", 1), InlineData("Saw", 0), InlineData("Clock", 1), InlineData("Clock", 0)]
    public void APropHasItsEffectThoughTheWindowIsClosedWhileItFlies(string prop, int stock)
    {
        stage.BeginBlocks("3-4 / 5 . 7 . 5");
        (Data.TotalSaw, Data.TotalRestTime) = (stock, stock);
        Board.StartGame();
        stage.Run(6);
        stage.Touch(prop);
        if (stock == 0) stage.WatchVideo();
        Assert.Equal(prop == "Saw" ? (0, true) : (1, false), (Saved("Relations").OptArray().Count, Saved("Timer").OptInt(0) > 0));
        Visit.Enter(Blocks);
        Assert.Equal(prop == "Saw" ? (0, stock) : (stock, 0), (Data.TotalSaw, Data.TotalRestTime));
        Assert.Equal(prop == "Saw" ? (false, true) : (true, false), (Rules.HasLinks, Rules.timer > 0));
    }

    [Theory, InlineData("30 复活"), InlineData("看视频复活")]
    public void ARevivalIsDoneThoughTheWindowIsClosedWhileTheBoardTrembles(string way)
    {
        stage.BeginBlocks(Tower);
        Board.StartGame();
        stage.UntilPage<ReviveDialog>();
        stage.Touch(way);
        if (way == "看视频复活") stage.WatchVideo();
        Assert.Equal((1, 0), (Saved("ReviveCount").OptInt(0), Saved("Timer").OptInt(0)));
        Visit.Enter(Blocks);
        Assert.Equal((false, 1, 0), (Rules.IsLost, Rules.ReviveCount, Rules.timer));
    }

    [Fact]
    public void WhoTurnsAwayWhileTheBoardTremblesFindsTheRevivedGameWaiting()
    {
        stage.BeginBlocks(Tower);
        Board.StartGame();
        stage.UntilPage<ReviveDialog>();
        stage.Touch("30 复活");
        World.Current.Get<AppEvents>().Feed(false, false);
        stage.Run(60);
        World.Current.Get<AppEvents>().Feed(false, true);
        stage.Touch("点击开始");
        stage.Await(static () => !Rules.isOver, "the revival");
        Assert.Equal((1, 0), (Rules.ReviveCount, (int)Rules.TotalTimer - (int)GameManager.interval));
    }

    [Fact]
    public void TheGameStandsStillUnderAPageAndGoesOnFromTheMainBoard()
    {
        stage.BeginBlocks("1 2 1");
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
        stage.Touch("跳过");
        Assert.Equal((left, 2), (Rules.Text(), Rules.GameScore));
        stage.Escape();
        stage.TouchOn<SettingBoard>("重新开始");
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
        stage.Run(0.3f);
        Assert.False(Rules.OperatorIsOver);
        Visit.Enter(Blocks);
        Assert.Equal(("10 . 3-4 . 3", 10, 64), (Rules.Text(), Rules.MaxNumber, Rules.GameScore));
        Assert.Equal((110, 50), (Data.TotalCoin, Data.PiggyBankNum));

        MainBoard.Show();
        stage.TouchOn<MainBoard>("无尽模式");
        stage.Touch("点击开始");
        stage.Run(1);
        Visit.Enter(Blocks);
        Assert.Equal(GameMode.Endless, Rules.Mode);
        MainBoard.Show();
        Assert.Contains("继续无尽", Visit.Texts);
        stage.TouchOn<MainBoard>("继续上局");
        Assert.Equal(("10 . 3-4 . 3", GameMode.Normal), (Rules.Text(), Rules.Mode));
    }

    [Fact]
    public void ALostGameIsOfferedItsRevivalAfterTheWindowWasClosed()
    {
        stage.BeginBlocks(Tower);
        stage.Touch("点击开始");
        for (int visit = 0; visit < 2; visit++)
        {
            stage.UntilPage<ReviveDialog>();
            Visit.Enter(Blocks);
        }
        stage.UntilPage<ReviveDialog>();
        stage.Escape();
        stage.UntilPage<GameOverDialog>();
        Visit.Enter(Blocks);
        Assert.Equal((0, 12), (Rules.GameScore, Rules.GameItems.Count));
    }

    [Fact]
    public void AStagesCoinsFlyToTheCounterOfTheBoardAfterTheirPageHasClosed()
    {
        stage.BeginBlocks("9 9 . 3 . 3");
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        stage.UntilPage<StageRewardBoard>();
        var counter = Board.Node.GetBelow<TopPanel>()!.coinNum.Get<Label>()!;
        Assert.Equal((110, 100), (Data.TotalCoin, Data.ShowCoin));
        stage.Touch("直接领取");
        double taken = Host.Ins!.Time.Now;
        stage.Await(() => counter.Text != "100", "the first coin");
        Assert.IsType<PlayBoard>(Host.Menu.Top!.Page);
        stage.Await(static () => Host.Tip.Top is null, "the last coin");
        Assert.True(Host.Ins.Time.Now > taken + 0.6, "twelve coins come one after another");
        stage.Run(0.5f);
        Assert.Equal("110", counter.Text);
    }

    [Theory, InlineData("结束本局", true), InlineData("重新开始", false)]
    public void WhatAChainHasReachedIsKeptWhenTheGameIsEndedBeforeItWasShown(string way, bool isShown)
    {
        stage.BeginBlocks("22 / 22 / 23 / 24 . 3 . 3");
        stage.Touch("点击开始");
        stage.Await(static () => Board.combo.Node.Active, "the chain's banner");
        stage.Escape();
        stage.TouchOn<SettingBoard>(way);
        stage.Touch("就此作罢");
        Assert.True(ClientData.Game.GameOver_Normal, "whoever closes the window now doesn't find it again");
        stage.Await(() => Skip<GameOverDialog>() || !isShown, "the result");
        Assert.Equal((true, true, 50), (Data.EndlessOpen, ClientData.Game.GetKey, Data.PiggyBankNum));
    }

    [Fact]
    public void APressDuringAChainTakesHoldAfterIt()
    {
        stage.BeginBlocks("1 / 1 / 2 / 3 . 8 . 9 9");
        var input = World.Current.Get<Input>();
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(2.3f, 0)));
        input.Feed(PointerButton.Left, true);
        stage.Run(0.1f);
        Assert.Null(Rules.MidItem);
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(3.3f, 4)));
        stage.Run(1.5f);
        Assert.Equal((BlockBoards.At(3, 4), 22), (Rules.MidItem?.Pos, Rules.GameScore));
    }

    [Fact]
    public void AChainsBannerIsSeenBeforeWhatTheChainHasReachedOpens()
    {
        stage.BeginBlocks("7 / 7 / 8 / 9 . 3 . 3");
        stage.Touch("点击开始");
        stage.Await(static () => Board.combo.Node.Active, "the banner");
        stage.Run(0.5f);
        Assert.IsType<PlayBoard>(Visit.Page);
        stage.UntilPage<StageRewardBoard>();
    }

    [Fact]
    public void TheGoalOpensTheEndlessGameWhichKeepsItsOwnBest()
    {
        stage.BeginBlocks("24 24 . 3 . 3");
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        stage.Await(() => Skip<ModeTipDialog>(), "the tip");
        Assert.Equal((1, 25, true), (ClientData.Game.MaxCount26, ClientData.Game.BestNumber, Data.EndlessOpen));

        MainBoard.Show();
        stage.UntilPage<MainBoard>();
        stage.Touch("无尽模式");
        Board.Restart(BlockBoards.Read("40 40 . 3 . 3"), 0);
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        Assert.Equal((50, 82, 41), (Data.BestScore, Data.EndlessBestScore, ClientData.Game.EndlessBestNumber));
        var skins = Enumerable.Range(1, 300).Select(ClientData.Game.SkinOf).ToList();
        Assert.All(Enumerable.Range(0, 293), first => Assert.Distinct(skins.GetRange(first, 7)));
    }

    [Fact]
    public void ARevivalThatCannotBePaidIsNotGivenAndEscapeDeclines()
    {
        stage.BeginBlocks(Tower);
        Data.TotalCoin = 29;
        stage.Touch("点击开始");
        stage.UntilPage<ReviveDialog>();
        stage.Touch("30 复活");
        Assert.Equal((29, 0), (Data.TotalCoin, Rules.ReviveCount));
        stage.Await(() => Skip<GameOverDialog>(), "the result");
        stage.UntilPage<GameOverDialog>();
        stage.Touch("再来一局");
        Assert.Equal((false, 12, 1), (Rules.isOver, Rules.GameItems.Count, ClientData.Game.FinishedGames));
    }

    [Theory]
    [InlineData(9, "StageRewardBoard ReviveDialog", 110, false)]
    [InlineData(24, "AchievementDialog PiggyCoin ModeTipDialog ReviveDialog", 100, true)]
    public void WhatTheLastChainReachesIsGivenBeforeTheRevivalIsOffered(int pair, string pages, int coins, bool hasKey)
    {
        stage.BeginBlocks($"{Tower} {pair} {pair}");
        var input = World.Current.Get<Input>();
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(5, 0)));
        input.Feed(PointerButton.Left, true);
        stage.Run(GameManager.interval + 1); // the row that is due waits for the held block
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(4, 0)));
        stage.Await(static () => Rules.isOver, "the end");
        input.Feed(PointerButton.Left, false);

        List<string> seen = [];
        stage.Await(() =>
        {
            if (Host.Menu.Top!.Page is { } page and not PlayBoard) seen.Add(page.GetType().Name);
            return Skip<ReviveDialog>();
        }, "the offer");
        stage.UntilPage<ReviveDialog>();
        Assert.Equal((pages, coins, 50), (string.Join(' ', seen.Distinct()), Data.TotalCoin, Data.PiggyBankNum));
        stage.Touch("30 复活");
        stage.Await(static () => !Rules.isOver, "the revival");
        stage.Run(2);
        Assert.Equal((hasKey, hasKey, coins - 30), (ClientData.Game.GetKey, Board.keyDot.Active, Data.TotalCoin));
    }

    [Theory]
    [InlineData(12, false, 100, "30 开始", 70, 18)]
    [InlineData(20, false, 100, "50 开始", 50, 24)]
    [InlineData(20, false, 40, "50 开始", 40, 12)]
    [InlineData(5, true, 100, "贵宾开始", 100, 24)]
    public void AChangeToLettersAsksForAStartNumber(int best, bool isVip, int coins, string button, int coinsLeft, int blocks)
    {
        stage.BeginBlocks("1 2 1");
        (ClientData.Game.BestNumber, Data.TotalCoin) = (best, coins);
        if (isVip) ClientData.Purchase.VIPType = ProductEnum.WeekVip;
        ClientData.Package.SelectThemeBag = EThemeBagType.letter;
        EventManager.ChangeThemeBag.Trigger();
        stage.UntilPage<SelectNumberBoard>();
        stage.Touch(button);

        Assert.Equal((coinsLeft, blocks, 26), (Data.TotalCoin, Rules.GameItems.Count, Rules.MaxCount));
        Assert.Equal(blocks == 12, ClientData.Game.InitNumber == 5);
        Assert.Contains("Z", Visit.Texts);
        if (Visit.Page is not PlayBoard) return;
        Board.StartGame();
        Assert.Equal(5, ClientData.Game.InitNumber); // it was paid for this game only
    }

    [Fact]
    public void APaidStartNumberWaitsForTheNormalGameItWasPaidForEvenOverVisitsAndCollections()
    {
        stage.BeginBlocks("1 2 1");
        (ClientData.Game.BestNumber, Data.TotalCoin) = (20, 100);
        ClientData.Package.SelectThemeBag = EThemeBagType.letter;
        EventManager.ChangeThemeBag.Trigger();
        stage.UntilPage<SelectNumberBoard>();
        stage.Touch("50 开始");
        ClientData.Package.SelectThemeBag = EThemeBagType.numeral;
        EventManager.ChangeThemeBag.Trigger();
        stage.Run(0.5f);
        Assert.IsType<PlayBoard>(Visit.Page);
        Visit.Enter(Blocks);
        Assert.Equal((50, 24), (Data.TotalCoin, Rules.GameItems.Count));

        foreach (var (mode, blocks, left) in new[] { (GameMode.Endless, 12, 18), (GameMode.Normal, 24, 5) })
        {
            ClientData.Game.Mode = mode;
            Board.GoOn();
            Board.StartGame();
            Assert.Equal((blocks, left), (Rules.GameItems.Count, ClientData.Game.InitNumber));
        }
    }

    [Fact]
    public void TheBlocksOfAnEndlessGameKeepLookingAlikeWhenTheCollectionChanges()
    {
        stage.BeginBlocks("1 2 1");
        ClientData.Game.Mode = GameMode.Endless;
        Board.Restart(BlockBoards.Read("30 31 33 34 36 38"), 0);
        ClientData.Package.SelectThemeBag = EThemeBagType.letter;
        EventManager.ChangeThemeBag.Trigger();
        Assert.All(Rules.GameItems, static item =>
            Assert.Equal(ClientData.Game.SkinOf(item.Number).Color, Board.board[item].tile.TxtNum.Color));
    }

    [Fact]
    public void WhatABlockCarriesIsWonByMergingIt()
    {
        stage.BeginBlocks("1 1");
        Board.Restart(MapInfo.Parse("""{"Items":[[0,1],[1,1],[4,9],[5,9]],"Props":[[0,1],[1,3]]}"""), 0);
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        Assert.Equal((101, true), (Data.TotalCoin, ClientData.Game.GetKey));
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
        try
        {
            stage.BeginBlocks("1 1");
            Data.SetScore(70, GameMode.Endless);
            clock.Time = DateTime.Parse(later);
            stage.Run(3.5f);
            Assert.Equal([day, month, year], Enum.GetValues<RankPeriod>().Select(static period =>
                Array.IndexOf(Data.RankList(GameMode.Endless, period), 70)));
        }
        finally { TimeUtil.Clock = TimeProvider.System; }
    }

    [Fact]
    public void TheBestScoreIsTheLargestThatDeviceOrServerKnowEvenAfterTheSaveWasDamaged()
    {
        var key = new GameSave(Blocks).Key;
        SettingsAES.SetString(key, """{"BestScore":900}""");
        Visit.Enter(Blocks);
        stage.Run(1);
        Assert.Equal((900, 900), (Data.BestScore, ServerScore()));

        Visit.Enter(GameCenterRankingType.TGame);
        SettingsAES.SetString(key, """{"BestScore":[],"TotalCoin":"x","WeekRankList":7,"RankRecordDay":-9999999999999,"VIPType":77}""");
        Visit.Enter(Blocks);
        stage.Run(1);
        Assert.Equal((900, 100, false), (Data.BestScore, Data.TotalCoin, ClientData.Purchase.IsVip));
    }

    [Fact]
    public void AWildPointerLeavesEveryBlockDrawnInItsCellWithItsNumber()
    {
        stage.BeginBlocks("1 1");
        ClientData.Game.InitNumber = 18;
        Board.Restart();
        var (random, input) = (new Random(Luck.Of()), World.Current.Get<Input>());
        for (int round = 0; round < 40; round++)
        {
            for (int frame = 0; frame < 150 && Visit.Page is PlayBoard; frame++)
            {
                bool isInside = !input.IsDown(PointerButton.Left); // a press beside the board would hit a button
                var place = BlockBoards.At(random.NextSingle() * 5, random.NextSingle() * 8);
                input.FeedPointer(Board.board.ToScreen(isInside ? place : place * 2 - BlockBoards.At(2, 4)));
                if (random.Next(4) == 0) input.Feed(PointerButton.Left, isInside);
                World.Current.Step(random.Pick([0.004f, 0.016f, 0.1f]));
            }
            input.Feed(PointerButton.Left, false);
            stage.Await(() => Skip<PlayBoard>() && Rules.OperatorIsOver || Rules.isOver, "the board to rest");
            Board.ShowTapToPlay();
            stage.Run(1.2f);
            if (Visit.Page is PlayBoard or ReviveDialog) AssertDrawnAsItIs();
            if (Rules.isOver) Board.Restart();
        }
    }

    [Fact]
    public void TheFirstLongAbsencesAreFreeAndEachHoldsTheGame()
    {
        AdvertNetwork.Install();
        stage.BeginBlocks("1 2 1");
        foreach (bool isMinimized in (bool[])[true, false])
        {
            stage.Touch("点击开始");
            Assert.False(Board.isPause);
            World.Current.Get<AppEvents>().Feed(isMinimized, false);
            World.Current.Get<AppEvents>().Feed(false, true);
            Assert.True(Board.isPause);
        }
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
        ClientData.Purchase.VIPType = ProductEnum.WeekVip;
        Visit.Enter(Blocks);
        stage.Await(static () => !ClientData.Purchase.IsVip && !Host.Ads.IsRemoveAds, "the end of the membership");

        ClientData.Purchase.GetProduct(ProductEnum.WeekVip)!.Consumable(static _ => { });
        stage.Pay();
        stage.Await(static () => ClientData.Purchase.IsVip, "the membership");
        Visit.Enter(Blocks);
        stage.Await(static () => ClientData.Purchase.GetProduct(ProductEnum.WeekVip) is { IsAvailable: true }, "the store's word");
        Assert.True(ClientData.Purchase.IsVip && Host.Ads.IsRemoveAds);
    }

    [Fact]
    public void EverySoundIsThere() =>
        Assert.All(Enum.GetValues<MusicEnum>(), static sound =>
            Assert.True(Resources.Exists<Engine.Sound>($"sounds/{Sound.PathOf(sound)}")));

    /// <summary>What is there of the game if the program dies now.</summary>
    static JToken Saved(string name) => ClientData.Game.Kept(GameMode.Normal)![name];

    static void AssertDrawnAsItIs()
    {
        Assert.Equal(Rules.GameItems.Count, Board.board.blockLayer.Children.Count);
        foreach (var item in Rules.GameItems)
        {
            var view = Board.board[item];
            Assert.Equal($"{item.Number}", view.tile.TxtNum.Text);
            Assert.InRange((view.Node.WorldPosition - Board.board.ToWorld(item.Pos)).Length(), 0, 0.1f);
            Assert.Equal(1, view.tile.Node.Scale.Y, 0.01f);
        }
    }

    int ServerScore()
    {
        int known = -1;
        Client.GameCenter.MergeBlockGetOwnScore(score => known = score);
        stage.Run();
        return known;
    }

    /// <summary>Leaves the uppermost page by Escape unless it is the board or the one that is wanted; tells whether it is that.</summary>
    bool Skip<T>()
    {
        if (Visit.Page is T) return true;
        if (Visit.Page is not PlayBoard) stage.Escape();
        return false;
    }

    void PlayTutorial()
    {
        stage.Run(1);
        Assert.DoesNotContain("跳过", Visit.Texts);
        string before = Rules.Text();
        stage.DragBlock(BlockBoards.Way("2,0 2,2 0,2"));
        Assert.Contains("先拖手指指着的那一块", Visit.Texts);
        stage.DragBlock(BlockBoards.Way("0,0 0,2 3,2"));
        Assert.Equal(before, Rules.Text());
        stage.Run(0.1f);
        Assert.Contains("这一步要放到亮着的那一列", Visit.Texts);
        for (int step = 0; step < 6; step++)
        {
            Assert.Equal(step, Rules.TutorialStage);
            stage.PlayTutorialStep();
        }
        Assert.Equal((". . . . . 6", 0), (Rules.Text(), Rules.GameScore));
        stage.Touch("点击开始");
        Assert.Equal((GameMode.Normal, 7), (Rules.Mode, Rules.GameItems.Count));
    }

    /// <summary>Merges what lies open, takes what is offered, and uses each new prop where the finger points.</summary>
    void PlayUntil(Func<bool> isSo) => stage.Await(() =>
    {
        if (Visit.Page is UnlockPropDialog) UseNewProp();
        else if (Visit.Page is StageRewardBoard) TakeStageReward();
        else if (Visit.Page is ReviveDialog or GameOverDialog) Board.Restart(); // the rows are drawn by chance, and may be too many
        else if (Skip<PlayBoard>() && (Rules.OperatorIsOver || Board.isPause) && !Rules.isOver)
        {
            if (ClientData.Game.UnlockTimer && Rules.FindMove() is { } way) stage.DragBlock(way);
            else stage.DragBlock(ClientData.Game.UnlockTimer ? Dig() : [BlockBoards.At(0, 8)]);
        }
        return isSo() && Visit.Page is PlayBoard;
    }, "the game to get on");

    /// <summary>Carries the top of some column to another.</summary>
    static System.Numerics.Vector2[] Dig()
    {
        var top = Rules.GameItems.GroupBy(static item => item.X).Select(static column => column.MaxBy(static item => item.Y)!).ToList();
        var from = Random.Shared.Pick(top);
        return [from.Pos, BlockBoards.At(from.X, 8), BlockBoards.At(Random.Shared.Next(6), 8)];
    }

    void UseNewProp()
    {
        stage.UntilPage<UnlockPropDialog>();
        stage.Touch("收下");
        stage.Touch("Pointing");
        stage.Await(static () => Rules.timer < 1 || Rules.useSaw, "the prop's effect");
        Assert.Equal((0, 0), (Data.TotalSaw, Data.TotalRestTime));
    }

    void TakeStageReward()
    {
        int coins = Data.ShowCoin;
        stage.UntilPage<StageRewardBoard>();
        stage.Touch("直接领取");
        stage.Run(3);
        Assert.Equal((coins + 10, coins + 10), (Data.TotalCoin, Data.ShowCoin));
    }

    void Lose() => stage.Await(() =>
    {
        if (Skip<PlayBoard>() && !Rules.isOver) stage.Touch("Up");
        stage.Run(0.3f);
        return Rules.isOver;
    }, "the end");
}
