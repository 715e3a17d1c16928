/*
 * Plays shoot-merge through the pointer as a user would, from the tutorial to a second visit, and
 * tests aiming, blocked input, the spanner and very large scores. The long first test carries one
 * game state through all its stages, so gems, props and scores asserted late depend on each
 * earlier step. PlayUntil drives the long stretches: it asks a plan for a column, and the plans
 * try each column on a copy of the game before one is shot for real.
 */
using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

/// <summary>Whole games, and how blocks are aimed and shot.</summary>
public sealed class ShootMergePlayTests : ShootMergePlay
{
    [Fact]
    public void TutorialNormalGameAndChallengeArePlayedAndAllIsThereAtTheNextVisit()
    {
        stage.EnterFromCity(ShootMergeGame);
        ModMenu.Progress.Random = new(7);
        GameBoard.Show(); // with that chance
        stage.UntilPage<GameBoard>();
        foreach (int column in (int[])[4, 2, 2, 0]) Shoot(column);
        // Joining a 2 gave 2^2 = 4 points, but the server still has 0, as the tutorial's score
        // isn't reported.
        Assert.Equal((4, 0), (Board.Map.Score, ServersBest()));
        Shoot(3);
        Assert.Contains("不是这一列。\n点发光的那一列。", Visit.Texts);
        Shoot(1);
        // The refused column left no block behind. The shot into column 1 makes the 4 and adds 2^4
        // = 16 to the 4 points.
        Assert.Equal((". 4", 20, true), (Blocks, Board.Map.Score, ModMenu.Progress.TutorialIsFinished));

        PlayUntil<StageDialog>(Cleverest);
        stage.Touch("直接领取");
        stage.UntilPage<GameBoard>();
        Assert.Equal(15, Bag.GemAmount);
        // Uses the spanner and the hammer that a new bag holds, so no gems are spent: the 15 and
        // the pack of 1600 make 1615 below.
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
        // The first revival was paid with 100 gems. The second and third cost a video, and after
        // them the end of the game leads to the result.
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
        // 512 is 2^9, so the new game starts with a 9, and a start above 1 has to be paid for.
        stage.Touch("512");
        Assert.Equal((false, true), (Board.SelectPage.free.Active, Board.SelectPage.paid.Active));
        stage.Touch("起手");
        stage.Touch("点击开始");
        foreach (int column in (int[])[0, 2, 4]) Shoot(column);
        Assert.StartsWith("9 . ", Blocks);
        // Kept to prove at the next visit that the unfinished game survives a purchase, a
        // challenge and leaving.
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
        // The dialog offers no way to end the game here, only to leave it.
        Assert.DoesNotContain("结束本局", Visit.Texts);
        stage.Touch("暂回大厅");
        stage.UntilPage<MainBoard>();
    }

    [Fact]
    public void NobodyShootsWhileAChainRuns()
    {
        Open("5/4/3/2/1", 1);
        stage.Drag(Foot(0));
        // The shots come 0.05, 0.1 and 0.45 seconds after the first, all while the chain runs. One
        // that was taken would leave a block in column 4 and spoil the final single 6.
        foreach (float apart in (float[])[0.05f, 0.05f, 0.35f])
        {
            stage.Run(apart);
            Assert.True(Board.game.IsMoving);
            stage.Drag(Foot(4));
        }
        // The 1 climbs the column through 2, 3, 4 and 5 to 6, which makes five merges.
        stage.Await(static () => Visit.Texts.Contains("5 连"), "praise");
        stage.Run(3);
        Assert.Equal("6", Blocks);
        AssertTheScreenAgrees();
    }

    [Fact]
    public void AimingShowsTheLandingAndLettingGoBesideTheBoardShootsNothing()
    {
        Open("1 2/. 3", 5);
        var preview = Aim.preview;
        World.Current.Get<Input>().FeedPointer(Foot(1));
        stage.Run(0.5f);
        // Column 1 holds two blocks, so the shot would land in row 2, at cell 2 * 5 + 1 = 11.
        Assert.Equal((true, 5, GameManager.PlaceOf(11)), (preview.Node.Active, preview.Number, preview.Node.Position));
        // The last point lies one column's width to the right of column 4, and so beside the
        // board.
        stage.Drag(Foot(1), Foot(4), Foot(4) + Foot(1) - Foot(0));
        stage.Run(0.5f);
        Assert.Equal(("1 2/. 3", false), (Blocks, preview.Node.Active));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void APressDuringWhichAnotherWindowComesForwardNeitherShootsNorStrikes(bool hasHammer)
    {
        Open("1 2 3", 1);
        if (hasHammer) TakeProp("Hammer");
        var input = World.Current.Get<Input>();
        var block = Board.game.Items.Single(static item => item.Block == Board.Map.Items[^1]);
        input.FeedPointer(hasHammer ? block.Node.Rect!.OnScreen.Center : Foot(4));
        stage.Run();
        input.Feed(PointerButton.Left, true);
        stage.Run();
        // Taking the keyboard away in the middle of the press stands for another window coming
        // forward. The press must be dropped, and a hammer in hand stays in hand.
        input.HasKeyboard = false;
        stage.Run(1);
        Assert.Equal(("1 2 3", hasHammer), (Blocks, Board.Prop.Node.Active));
    }

    [Fact]
    public void TheSpannerWaitsForTwoThatDiffer()
    {
        Open("3 5 3", 1);
        TakeProp("Spanner");
        int owned = Bag.PropCount(ItemType.Spanner);
        foreach (int place in (int[])[0, 2]) Choose(Board.Map.Items[place]);
        Assert.Contains("两枚一样，对调了也白调", Visit.Texts);
        Assert.Equal((owned, true), (Bag.PropCount(ItemType.Spanner), Board.Prop.Node.Active));
        Choose(Board.Map.Items[1]);
        // The first 3 stayed chosen after the refusal. Swapped with the 5 it gives 5 3 3, and the
        // two 3s join to a 4. Only this swap uses up a spanner.
        Assert.Equal((owned - 1, "5 4"), (Bag.PropCount(ItemType.Spanner), Blocks));
    }

    [Fact]
    public void AGiantScoreIsWrittenInUnitsAndReportedAsTheLargestThatTheRankingTakes()
    {
        // The 45 keeps the new 41 from being a new highest number, so no reward covers the board.
        // The merge gives 2^41 points, far more than an int holds.
        Open("45 . 40", 40);
        Shoot(2);
        stage.Run(0.5f);
        Assert.Equal(("2T", int.MaxValue), (Board.Score.Get<Label>()!.Text, ServersBest()));
    }

    void UseBothProps()
    {
        var (low, high) = (Board.Map.Items.MinBy(static block => block.Number)!, Board.Map.Items.MaxBy(static block => block.Number)!);
        int highest = high.Number;
        TakeProp("Spanner");
        // Neither of the two blocks swapped later, so that a choice which survived putting the
        // prop away would show.
        Choose(Board.Map.Items.First(block => block != low && block != high));
        stage.Touch("PutAway"); // with it goes the choice
        stage.Touch("Spanner"); // which is paid for
        foreach (var block in (Block[])[low, low, high, low]) Choose(block); // the second touch lets go again
        // The swap exchanges the numbers and leaves the Block objects in their cells, so low now
        // carries the highest number.
        Assert.Equal(highest, low.Number);
        TakeProp("Hammer");
        // Spares low, which holds the highest number since the swap.
        var broken = Board.Map.Items.Last(block => block != low);
        Choose(broken);
        Assert.DoesNotContain(broken, Board.Map.Items);
    }

    void BuyAndUseATheme()
    {
        stage.UntilPage<MainBoard>();
        stage.Touch("主题");
        // This theme costs more than the bag holds, so the shop opens in place of a purchase.
        stage.Touch("2000");
        stage.UntilPage<ShopDialog>();
        stage.Escape();
        int gems = Bag.GemAmount;
        stage.Touch("500");
        // Buying alone doesn't change the theme in use; that takes the touch below.
        Assert.Equal((gems - 500, 301), (Bag.GemAmount, Bag.UsedTheme));
        stage.Touch("使用");
        stage.Escape();
    }

    double PlayAChallenge()
    {
        stage.Touch("解锁挑战");
        int gems = Bag.GemAmount;
        stage.Touch("解锁");
        Assert.Equal(gems - 60, Bag.GemAmount);
        stage.Touch("千斤闸挑战");
        stage.UntilPage<GameBoard>();
        stage.Touch("点击开始");
        while (Board.Map.Score == 0 || Board.Map.Items.TrueForAll(static block => block.Row < 4)) Shoot(2);
        // Without further shots the board goes on sinking until the challenge is lost by itself.
        stage.UntilPage<ReviveDialog>();
        stage.Escape();
        stage.UntilPage<ResultDialog>();
        return Board.Map.Score;
    }

    /// <summary>Shoots by a plan; what else opens on the way is dismissed.</summary>
    void PlayUntil<T>(Func<int> plan) where T : OrvUI.UIBehaviour
    {
        // The wanted page is looked for first, so a StageDialog that is waited for isn't
        // dismissed. The limit turns an endless game into a failure that shows its board.
        for (int turn = 0; Visit.Page is not T; turn++)
        {
            Assert.True(turn < 2000, $"No {typeof(T).Name} on {Blocks}");
            if (Visit.Page is StageDialog or DoubleBlockDialog) stage.Escape();
            else if (Visit.Page is GameBoard { CanMove: true }) Shoot(plan());
            else stage.Run(0.2f);
        }
        // A page that has just opened ignores presses for a moment, and callers touch it next.
        stage.Run(0.6f);
    }

    static int Cleverest() => Outcomes().MinBy(static outcome => outcome.Left).Column;

    static int Clumsiest() => Outcomes().MaxBy(static outcome => outcome.Left).Column;

    /// <summary>
    /// Tries each column on a copy made through the saved form, so the real game isn't touched;
    /// columns that refuse the shot drop out. Each block left counts 5 plus its row: two blocks in
    /// rows 0 and 1 give 11, a single one in row 0 gives 5. Low sums mean a short, empty board.
    /// </summary>
    static IEnumerable<(int Column, int Left)> Outcomes() =>
        from column in Enumerable.Range(0, BoardRules.Columns)
        let trial = new BoardRules(MapInfo.Read(GameMode.Normal, Board.Map.ToJson())!, new(1))
        where trial.Shoot(column).Count > 0
        select (column, trial.Map.Items.Sum(static block => 5 + block.Row));
}
