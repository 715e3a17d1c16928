using System.Numerics;
using Engine;
using Game.Tests.Ui;
using GameClient;
using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

public sealed class ShootMergePlayTests : IDisposable
{
    const GameCenterRankingType ShootMergeGame = GameCenterRankingType.ShootMerge;

    readonly SignedInStage stage = new();

    static GameBoard Board => GameBoard.Ins!;
    static BagModule Bag => ModMenu.Bag;
    static GameClickItem Aim => Board.Node.GetBelow<GameClickItem>()!;
    static string Blocks => Boards.Write(Board.Map);

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TutorialNormalGameAndChallengeArePlayedAndAllIsThereAtTheNextVisit()
    {
        stage.EnterFromCity(ShootMergeGame);
        ModMenu.Progress.Random = new(7);
        GameBoard.Show(); // with that chance
        stage.UntilPage<GameBoard>();
        foreach (int column in (int[])[4, 2, 2, 0]) Shoot(column);
        Assert.Equal((4, 0), (Board.Map.Score, ServersBest()));
        Shoot(1);
        Assert.Equal((". 4", 20, true), (Blocks, Board.Map.Score, ModMenu.Progress.TutorialIsFinished));

        PlayUntil<StageDialog>(Cleverest);
        stage.Touch("直接领取");
        stage.UntilPage<GameBoard>();
        Assert.Equal(15, Bag.GemAmount);
        UseBothProps();
        stage.Touch("More");
        stage.UntilPage<ShopDialog>();
        stage.Touch("￥15");
        stage.Pay();
        stage.UntilPage<GemTip>();
        stage.UntilPage<ShopDialog>();
        stage.Escape();
        Assert.Equal(1615, Bag.GemAmount);

        PlayUntil<ReviveDialog>(Clumsiest);
        int gems = Bag.GemAmount;
        stage.Touch("复活");
        Assert.Equal((gems - 100, false), (Bag.GemAmount, Board.Map.IsOver));
        for (int offer = 2; offer <= 3; offer++)
        {
            PlayUntil<ReviveDialog>(Clumsiest);
            stage.Touch("免费复活");
            stage.WatchVideo();
        }
        PlayUntil<ResultDialog>(Clumsiest);
        double best = Board.Map.Score;
        stage.Touch("再来一局");
        Assert.Equal((true, false), (Board.SelectPage.free.Active, Board.SelectPage.paid.Active));
        stage.Touch("512");
        Assert.Equal((false, true), (Board.SelectPage.free.Active, Board.SelectPage.paid.Active));
        stage.Touch("起手");
        stage.Touch("点击开始");
        foreach (int column in (int[])[0, 2, 4]) Shoot(column);
        Assert.StartsWith("9 . ", Blocks);
        var (left, waiting) = (Blocks, Board.Map.SpawnItem.Number);

        stage.Escape();
        stage.Touch("暂回大厅");
        BuyAndUseATheme();
        double challengeBest = PlayAChallenge();
        gems = Bag.GemAmount;
        stage.Escape();
        stage.UntilPage<MainBoard>();
        stage.Escape();
        stage.UntilBackInHub();
        Assert.Equal(best, ServersBest());

        stage.EnterFromCity(ShootMergeGame);
        Assert.Equal((left, waiting), (Blocks, Board.Map.SpawnItem.Number));
        AssertTheScreenAgrees();
        Assert.Equal((gems, 0, 0, 302, true),
            (Bag.GemAmount, Bag.PropCount(ItemType.Hammer), Bag.PropCount(ItemType.Spanner), Bag.UsedTheme, Bag.OpenChallenge));
        Assert.Equal((best, challengeBest), (ModMenu.Progress.BestScore, ModMenu.Progress.BestScoreOf(GameMode.Challenge)));
    }

    [Fact]
    public void TheTutorialCanBeLeftButHasNoResult()
    {
        Visit.Enter(ShootMergeGame);
        stage.UntilPage<GameBoard>();
        Shoot(2);
        stage.Escape();
        stage.UntilPage<ReplyDialog>();
        Assert.DoesNotContain("结束本局", Visit.Texts);
        stage.Touch("暂回大厅");
        stage.UntilPage<MainBoard>();
    }

    [Fact]
    public void QuickShotsAllFlyOnceAndInTheirOrder()
    {
        Open("5/4/3/2/1", 1);
        var twin = new BoardRules(Boards.Read("5/4/3/2/1", 1), new(1));
        foreach (int column in (int[])[0, 4, 4, 2, 3, 1, 2, 0])
        {
            stage.Drag(Foot(column));
            twin.Shoot(column);
        }
        stage.Await(static () => Visit.Texts.Contains("5 连"), "praise");
        stage.Run(8);
        Assert.Equal((Boards.Write(twin.Map), twin.Map.Score), (Blocks, Board.Map.Score));
        AssertTheScreenAgrees();
    }

    [Fact]
    public void AShotThatWaitedUnderADialogDoesNotFlyWhenItCloses()
    {
        Open("5/4/3/2/1", 1);
        stage.Drag(Foot(0));
        Assert.True(Board.game.IsMoving);
        stage.Drag(Foot(4));
        stage.Escape();
        stage.Touch("继续游戏");
        UntilAtRest();
        stage.Run(1);
        Assert.DoesNotContain(Board.Map.Items, static block => block.Index % BoardRules.Columns == 4);
    }

    [Fact]
    public void AimingShowsTheLandingAndLettingGoBesideTheBoardShootsNothing()
    {
        Open("1 2/. 3", 5);
        var preview = Aim.preview;
        World.Current.Get<Input>().FeedPointer(Foot(1));
        stage.Run(0.5f);
        Assert.Equal((true, 5, GameManager.PlaceOf(11)), (preview.Node.Active, preview.Number, preview.Node.Position));
        stage.Drag(Foot(1), Foot(4), Foot(4) + Foot(1) - Foot(0));
        stage.Run(0.5f);
        Assert.Equal(("1 2/. 3", false), (Blocks, preview.Node.Active));
    }

    [Fact]
    public void ClosingInTheMiddleOfAChainLosesNeitherItNorItsRewards()
    {
        Open("13 1 . 13/12 2", 12);
        stage.Drag(Foot(0));
        stage.Run(0.1f);
        Assert.True(Board.game.IsMoving);
        Visit.Enter(ShootMergeGame);
        stage.Run(0.6f);
        stage.Touch("点击开始");
        stage.UntilPage<StageDialog>();
        stage.Await(static () => Visit.Texts.Contains("领取 ×3"), "the marker");
        ((StageDialog)Visit.Page!).OnClickAdGemReward();
        stage.WatchVideo();
        Assert.Equal(45, Bag.GemAmount);
        stage.UntilPage<UnlockBlockDialog>();
        Assert.Superset(new HashSet<string> { "2", "128" }, Visit.Texts.ToHashSet());
        stage.Touch("好的");
        Assert.Equal(("14 2 . 13", 2), (Blocks, ModMenu.Progress.BlockNum));
    }

    [Fact]
    public void ADoublingOfferAndGemsOutliveAWindowThatIsClosedInTheMiddleOfTheirChain()
    {
        Open("10 . 9*", 9);
        stage.Drag(Foot(2));
        stage.Run(0.05f);
        Visit.Enter(ShootMergeGame);
        stage.Run(0.6f);
        Assert.InRange(Bag.PiggyBank, 50, 190);
        stage.Touch("点击开始");
        stage.UntilPage<DoubleBlockDialog>();
        stage.Escape();
        Assert.Equal("10 . 10", Blocks);
    }

    [Fact]
    public void AWatchedPropOutlivesAWindowThatIsClosedBeforeItsBlockIsChosen()
    {
        Open("1 2 3", 1);
        TakeProp("Hammer");
        Visit.Enter(ShootMergeGame);
        stage.Run(0.6f);
        Assert.Equal([ItemType.Hammer], Board.Map.PaidProps);
    }

    [Fact]
    public void ARevivalIsOfferedAgainAfterTheWindowWasClosedAndNoMoreOnceDeclined()
    {
        Open(Boards.AlmostFull, 1);
        stage.Drag(Foot(4));
        stage.Run(0.05f);
        for (int visit = 0; visit < 2; visit++)
        {
            Visit.Enter(ShootMergeGame);
            stage.UntilPage<ReviveDialog>();
        }
        Assert.Equal(3, Board.Map.CanReviveTime);
        stage.Escape();
        stage.UntilPage<ResultDialog>();
        Visit.Enter(ShootMergeGame);
        stage.Run(0.6f);
        Assert.Equal("", Blocks);
    }

    [Fact]
    public void ARevivalIsOfferedOnlyWhenTheShopIsClosed()
    {
        Open(Boards.AlmostFull, 1);
        Shoot(4);
        stage.Touch("More");
        stage.Run(3);
        Assert.IsType<ShopDialog>(Visit.Page);
        stage.Escape();
        stage.UntilPage<ReviveDialog>();
    }

    [Fact]
    public void AGameThatWaitsCountsForTheBestScoreAlreadyAndGoesOnWithoutCelebratingIt()
    {
        Open("9", 9);
        Shoot(0);
        stage.UntilPage<StageDialog>();
        stage.Escape();
        stage.UntilPage<GameBoard>();
        stage.Escape();
        stage.Touch("暂回大厅");
        Assert.Equal("1024", stage.UntilPage<MainBoard>().bestScore.Text);
        Assert.DoesNotContain("开始游戏", Visit.Texts);
        stage.Touch("继续上局");
        stage.Touch("点击开始");
        Assert.True(Board.Map.ShowNewBest);
    }

    [Fact]
    public void ARepeatedHighestNumberIsDoubledForAVideoAndRewarded()
    {
        Open("10 . 9", 9);
        Shoot(2);
        stage.UntilPage<DoubleBlockDialog>();
        Assert.Contains("你再次合成了1024!是否想要双倍?", Visit.Texts);
        stage.Touch("翻倍");
        stage.WatchVideo();
        Assert.Equal(11, stage.UntilPage<StageDialog>().block1.Number);
        stage.Escape();
        Assert.Equal(("10 . 11", 15), (Blocks, Bag.GemAmount));
    }

    [Fact]
    public void AGiantScoreIsWrittenInUnitsAndReportedAsTheLargestThatTheRankingTakes()
    {
        Open("45 . 40", 40);
        Shoot(2);
        stage.Run(0.5f);
        Assert.Equal(("2T", int.MaxValue), (Board.Score.Get<Label>()!.Text, ServersBest()));
    }

    [Fact]
    public void PropsCostMoreEachTimeNothingWhenPutAwayAndWorkForTheVideoAlone()
    {
        Open("1 2 3 4 5*", 1);
        List<string> heard = [];
        EventManager.TaskCounted.Register((_, args) => heard.Add($"{args[0]} {args[1]}"));
        GameManager.GemCollected.Register((_, _) => heard.Add("gem"));
        Bag.AddGem(120, true);
        TakeProp("Hammer");
        stage.Escape();
        List<int> gems = [];
        for (int use = 0; use < 4; use++)
        {
            if (use == 0) stage.Touch("Hammer"); // its video was watched already
            else TakeProp("Hammer");
            Choose(Board.Map.Items[^1]);
            gems.Add(Bag.GemAmount);
        }
        Assert.Equal([120, 70, 10, 10], gems);
        Assert.Equal("1", Blocks);
        Assert.Equal(["UseProp 2", "gem", "UseProp 2", "UseProp 2", "UseProp 2"], heard);
    }

    [Fact]
    public void AChallengeStandsStillUnderADialogAndRestartingKeepsItsBest()
    {
        Open("3", 3, GameMode.Challenge);
        Shoot(0);
        stage.Run(3);
        stage.Escape();
        float sunkFor = Board.Map.GameTime;
        stage.Touch("重新开始");
        stage.Run(5);
        Assert.Equal((true, sunkFor), (sunkFor > 2, Board.Map.GameTime));
        stage.Touch("再想想");
        stage.Touch("结束本局");
        stage.Touch("再想想");
        Assert.False(Board.Map.IsOver);
        stage.Touch("重新开始");
        stage.Touch("重来");
        Assert.Equal(("", 16, 0, 0), (Blocks, ModMenu.Progress.BestScore, ModMenu.Progress.BestScoreOf(GameMode.Normal), ServersBest()));
        Assert.Same(Board, Visit.Page);
    }

    [Fact]
    public void AChallengeWaitsForWhoeverTurnsToAnotherWindow()
    {
        Open("3", 3, GameMode.Challenge);
        stage.Run(1);
        World.Current.Get<AppEvents>().Feed(minimized: false, focused: false);
        float sunkFor = Board.Map.GameTime;
        stage.Run(3);
        World.Current.Get<AppEvents>().Feed(minimized: false, focused: true);
        stage.Run(3);
        Assert.Equal((true, sunkFor), (sunkFor > 0, Board.Map.GameTime));
        Shoot(0);
        stage.Run(1);
        Assert.False(Board.IsPause);
    }

    [Fact]
    public void AShotThatComesTooLateDoesNotPressTheRewardThatHasOpenedUnderIt()
    {
        Open("9", 9);
        stage.Drag(Foot(0));
        stage.Await(static () => Visit.Page is StageDialog, "the reward");
        var video = Visit.Page!.Node.Find("Video")!;
        stage.Press(video);
        Assert.False(Host.Ads.IsVideoRunning);
        stage.Run(0.6f);
        stage.Press(video);
        Assert.True(Host.Ads.IsVideoRunning);
    }

    [Fact]
    public void ALongChainIsPraisedBeforeItsRewardLiesOverTheBoard()
    {
        Open("8/7/6/5", 5);
        stage.Drag(Foot(0));
        stage.Await(static () => Visit.Texts.Contains("4 连"), "praise");
        stage.Await(static () => Visit.Page is StageDialog, "the reward");
        Assert.False(Board.PraisePage.Node.Active);
    }

    [Fact]
    public void TheResultOffersToRateTheGameUntilThatWasDone()
    {
        Open("9", 1);
        Board.GameOver();
        ResultDialog.Show();
        stage.Run(2);
        stage.TouchOn<ResultDialog>("打个分");
        stage.TouchOn<RateUsDialog>("以后再说");
        stage.TouchOn<ResultDialog>("打个分");
        stage.TouchOn<RateUsDialog>("评价");
        Assert.False(stage.UntilPage<ResultDialog>().rate.Active);
    }

    [Fact]
    public void AChallengeThatRunsOutDuringAChainRewardsItBeforeItOffersARevival()
    {
        Open("8 . 8", 3, GameMode.Challenge);
        (Board.Map.StageDue, Board.Map.IsOver) = (9, true);
        stage.UntilPage<StageDialog>();
        stage.Escape();
        stage.UntilPage<ReviveDialog>();
        Assert.Equal(15, Bag.GemAmount);
    }

    void UseBothProps()
    {
        var (low, high) = (Board.Map.Items.MinBy(static block => block.Number)!, Board.Map.Items.MaxBy(static block => block.Number)!);
        int highest = high.Number;
        TakeProp("Spanner");
        foreach (var block in (Block[])[low, low, high, low]) Choose(block); // the second touch lets go again
        Assert.Equal(highest, low.Number);
        TakeProp("Hammer");
        var broken = Board.Map.Items.Last(block => block != low);
        Choose(broken);
        Assert.DoesNotContain(broken, Board.Map.Items);
    }

    void BuyAndUseATheme()
    {
        stage.UntilPage<MainBoard>();
        stage.Touch("主题");
        stage.Touch("2000");
        stage.UntilPage<ShopDialog>();
        stage.Escape();
        int gems = Bag.GemAmount;
        stage.Touch("500");
        Assert.Equal((gems - 500, 301), (Bag.GemAmount, Bag.UsedTheme));
        stage.Touch("使用");
        stage.Escape();
    }

    double PlayAChallenge()
    {
        stage.Touch("解锁挑战");
        stage.Touch("千斤闸挑战");
        stage.UntilPage<GameBoard>();
        stage.Touch("点击开始");
        while (Board.Map.Score == 0 || Board.Map.Items.TrueForAll(static block => block.Row < 4)) Shoot(2);
        stage.UntilPage<ReviveDialog>();
        stage.Escape();
        stage.UntilPage<ResultDialog>();
        return Board.Map.Score;
    }

    /// <summary>Shoots by a plan; what else opens on the way is dismissed.</summary>
    void PlayUntil<T>(Func<int> plan) where T : OrvUI.UIBehaviour
    {
        for (int turn = 0; Visit.Page is not T; turn++)
        {
            Assert.True(turn < 2000, $"No {typeof(T).Name} on {Blocks}");
            if (Visit.Page is StageDialog or DoubleBlockDialog) stage.Escape();
            else if (Visit.Page is GameBoard { CanMove: true }) Shoot(plan());
            else stage.Run(0.2f);
        }
        stage.Run(0.6f);
    }

    static int Cleverest() => Outcomes().MinBy(static outcome => outcome.Left).Column;

    static int Clumsiest() => Outcomes().MaxBy(static outcome => outcome.Left).Column;

    static IEnumerable<(int Column, int Left)> Outcomes() =>
        from column in Enumerable.Range(0, BoardRules.Columns)
        let trial = new BoardRules(MapInfo.Read(GameMode.Normal, Board.Map.ToJson())!, new(1))
        where trial.Shoot(column).Count > 0
        select (column, trial.Map.Items.Sum(static block => 5 + block.Row));

    void Open(string rows, int waiting, GameMode mode = GameMode.Normal)
    {
        Visit.Enter(ShootMergeGame);
        ModMenu.Progress.Random = new(1);
        Boards.Open(Boards.Read(rows, waiting, mode));
        stage.UntilPage<GameBoard>();
    }

    void Shoot(int column)
    {
        stage.Drag(Foot(column));
        stage.Run(0.05f);
        UntilAtRest();
    }

    void TakeProp(string name)
    {
        stage.Touch(name);
        stage.WatchVideo();
        stage.Run(0.6f);
    }

    void Choose(Block block)
    {
        stage.Press(Board.game.Items.Single(item => item.Block == block).Node);
        stage.Run(1);
        UntilAtRest();
    }

    void UntilAtRest()
    {
        stage.Await(static () => !Board.game.IsMoving, "the end of the chain");
        AssertTheScreenAgrees();
    }

    int ServersBest()
    {
        int best = -1;
        Client.GameCenter.ShootMergeGetOwnBestScore(score => best = score);
        stage.Await(() => best >= 0, "the best score");
        return best;
    }

    static void AssertTheScreenAgrees()
    {
        Assert.Equal(Board.Map.Items.Select(static block => (block.Index, block.Number, block.GemCount > 0)).Order(),
            Board.game.Items.Select(static item => (CellOf(item), item.Number, item.HasGem)).Order());
        Assert.Equal(Board.Map.SpawnItem.Number, Board.Item.Number);

        static int CellOf(GameItem item) =>
            Enumerable.Range(0, BoardRules.Cells).MinBy(cell => Vector3.Distance(GameManager.PlaceOf(cell), item.Node.Position));
    }

    static Vector2 Foot(int column) => Aim.Node.Rect!.ToScreen(new(GameManager.PlaceOf(column).X, -250));
}
