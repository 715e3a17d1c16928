/*
 * Interrupts a running shooting game by closing its window, opening a dialog or turning to another
 * window, then checks what is left. Visit.Enter plays the closing: it ends the open game as if the
 * program had been closed and starts it again, so whatever the asserts find afterwards had been
 * kept. The other tests stay in one visit and compare the game's clock and blocks before and after
 * the pause.
 */
using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

/// <summary>What stands still under a dialog and what is there at the next visit.</summary>
public sealed class ShootMergeVisitTests : ShootMergePlay
{
    [Fact]
    public void ClosingInTheMiddleOfAChainLosesNeitherItNorItsRewards()
    {
        Open("13 1 . 13/12 2", 12);
        stage.Drag(Foot(0));
        stage.Run(0.1f);
        // The chain must still be moving here, or closing would interrupt nothing. The server's
        // best already equals the map's score before the blocks have come to rest.
        Assert.Equal((true, Board.Map.Score), (Board.game.IsMoving, ServersBest()));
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
        // Escape declines the doubling, so the merged block stays a 10.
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
        // Closing the window twice uses up no revival: the count is still 3 afterwards. Only the
        // Escape below declines the offer and leads to the result, after which the board is empty.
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
    public void AGameThatWaitsCountsForTheBestScoreAlreadyAndGoesOnWithoutCelebratingIt()
    {
        Open("9", 9);
        Shoot(0);
        stage.UntilPage<StageDialog>();
        stage.Escape();
        stage.UntilPage<GameBoard>();
        stage.Escape();
        stage.Touch("暂回大厅");
        // Two 9s merge into a 10, which counts as 2^10 = 1024. The lobby shows it although the
        // game is only waiting and hasn't ended.
        Assert.Equal("1024", stage.UntilPage<MainBoard>().bestScore.Text);
        Assert.DoesNotContain("开始游戏", Visit.Texts);
        stage.Touch("继续上局");
        stage.Touch("点击开始");
        Assert.True(Board.Map.ShowNewBest);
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
        // The first half proves that the clock had been running at all, the second that five
        // seconds under the dialog added nothing to it.
        Assert.Equal((true, sunkFor), (sunkFor > 2, Board.Map.GameTime));
        stage.Touch("再想想");
        stage.Touch("结束本局");
        stage.Touch("再想想");
        Assert.False(Board.Map.IsOver);
        stage.Touch("重新开始");
        stage.Touch("重来");
        // Two 3s made a 4, worth 2^4 = 16. That best outlives the restart, but belongs to the
        // challenge alone: the normal mode's best and the server's stay 0.
        Assert.Equal(("", 16, 0, 0), (Blocks, ModMenu.Progress.BestScore, ModMenu.Progress.BestScoreOf(GameMode.Normal), ServersBest()));
        Assert.Same(Board, Visit.Page);
    }

    [Fact]
    public void AChallengeWaitsForWhoeverTurnsToAnotherWindow()
    {
        Open("3", 3, GameMode.Challenge);
        stage.Run(1);
        float sunkFor = Board.Map.GameTime;
        TurnAway();
        Assert.Equal((true, sunkFor), (sunkFor > 0, Board.Map.GameTime));
        // The return of the focus doesn't resume the game, a press does. That press is used up by
        // resuming, so the 3 is still alone.
        Shoot(0);
        Assert.Equal(("3", false), (Blocks, Board.IsPause));

        TakeProp("Hammer");
        TurnAway();
        // The same holds with a prop in hand: the first press only resumes and leaves the hammer
        // active, the second one strikes the block.
        Choose(Board.Map.Items[0]);
        Assert.Equal(("3", true), (Blocks, Board.Prop.Node.Active));
        Choose(Board.Map.Items[0]);
        Assert.Equal("", Blocks);
    }

    [Fact]
    public void ThePressThatBeginsTheGameShootsOnlyOnAnEmptyBoard()
    {
        Open("3 5", 1);
        Visit.Enter(ShootMergeGame);
        stage.UntilPage<GameBoard>();
        var hand = new QuickHand(stage.Step);
        // The first click resumes the game. The second follows ten frames later and must not shoot
        // either, so the blocks are unchanged after both.
        foreach (int frames in (int[])[10, 30]) // a double click, and a while
        {
            hand.Click(Foot(2));
            hand.Play(frames);
        }
        Assert.Equal(("3 5", false), (Blocks, Board.IsPause));
        Shoot(2);
        Assert.Equal("3 5 1", Blocks);
        // A restarted board is empty and paused too, yet here the press that begins the game also
        // shoots.
        Board.Restart();
        Assert.True(Board.IsPause);
        Shoot(2);
        Assert.Equal(". . 1", Blocks);
    }

    /// <summary>
    /// Three seconds without the focus and three with it again, so that a clock which resumed by
    /// itself would show.
    /// </summary>
    void TurnAway()
    {
        foreach (bool isBack in (bool[])[false, true])
        {
            World.Current.Get<AppEvents>().Feed(minimized: false, focused: isBack);
            stage.Run(3);
        }
    }
}
