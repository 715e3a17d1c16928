/*
 * Plays merge-block through its pages by touches and drags, and compares what the rules hold with
 * what is drawn, stored and ranked. The long test runs tutorial, play, three revivals and the
 * final loss in that order, each part starting from the state the one before left. PlayUntil and
 * Lose poll inside stage.Await, doing one thing per call according to the page that is open. The
 * shorter tests set up a small board in text and check one behaviour each.
 */
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>Whole games, and what holds in all of them.</summary>
public sealed class MergeBlockPlayTests : BlockPlay
{
    [Fact]
    public void FromTheCityThroughTutorialAndAWholeGameToTheServerAndBack()
    {
        stage.EnterFromCity(Blocks);
        PlayTutorial();
        PlayUntil(static () => Rules.GameScore > 0 && Rules.MaxNumber >= 10 && ClientData.Game is { UnlockSaw: true, UnlockTimer: true });
        // Revivals one and three cost 30 coins and the video costs none, so 100 coins would go 70,
        // 70, 40, while ReviveCount rises by one each time.
        foreach (string way in (string[])["30 复活", "看视频复活", "30 复活"])
        {
            Lose();
            stage.UntilPage<ReviveDialog>();
            // Read before the touch, which changes both.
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
        stage.Touch("回小游戏");
        stage.UntilBackInHub();
        Assert.Equal(best, ServerScore());

        Visit.Enter(Blocks);
        Assert.Equal((GameMode.Normal, left, best), (Rules.Mode, Data.TotalCoin, Data.BestScore));
        // The week's best must stand last in the list.
        Assert.Equal(best, Data.RankList(GameMode.Normal, RankPeriod.Week)[^1]);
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
                // With the button up the pointer stays in columns 0 to 5 and rows 0 to 8. With it
                // down the doubled range reaches columns -2 to 8 and rows -4 to 12, so drags also
                // leave the board.
                bool isInside = !input.IsDown(PointerButton.Left); // a press beside the board would hit a button
                var place = BlockBoards.At(random.NextSingle() * 5, random.NextSingle() * 8);
                input.FeedPointer(Board.board.ToScreen(isInside ? place : place * 2 - BlockBoards.At(2, 4)));
                // Feeding isInside flips the button: up becomes down and down becomes up, in about
                // one frame of four.
                if (random.Next(4) == 0) input.Feed(PointerButton.Left, isInside);
                World.Current.Step(random.Pick([0.004f, 0.016f, 0.1f]));
            }
            // The round can end with the button down, and a block still held would disturb the
            // wait for rest.
            input.Feed(PointerButton.Left, false);
            stage.Await(() => Skip<PlayBoard>() && Rules.OperatorIsOver || Rules.isOver, "the board to rest");
            Board.ShowTapToPlay();
            stage.Run(1.2f);
            if (Visit.Page is PlayBoard or ReviveDialog) AssertDrawnAsItIs();
            // A lost game would leave the next rounds nothing to drag.
            if (Rules.isOver) Board.Restart();
        }
    }

    [Fact]
    public void APressDuringAChainTakesHoldAfterIt()
    {
        // Rows are written from the top down. The first column merges by itself: 1+1=2, 2+2=3,
        // 3+3=4. The 8 in column 2 is the block that gets pressed.
        stage.BeginBlocks("1 / 1 / 2 / 3 . 8 . 9 9");
        var input = World.Current.Get<Input>();
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(2.3f, 0)));
        input.Feed(PointerButton.Left, true);
        stage.Run(0.1f);
        // The press has come while the chain runs, so nothing is held yet.
        Assert.Null(Rules.MidItem);
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(3.3f, 4)));
        stage.Run(1.5f);
        // The chain made 2, 3 and 4. Three or more merges score twice their sum plus the last
        // number: 2*9+4=22. The 8 has followed the pointer to column 3, row 4, though the button
        // was pressed only once.
        Assert.Equal((BlockBoards.At(3, 4), 22), (Rules.MidItem?.Pos, Rules.GameScore));
    }

    [Fact]
    public void APropThatWouldChangeNothingIsGreyAndSaysSoBesideTheInvitationToPlay()
    {
        stage.BeginBlocks("1 2");
        (ClientData.Game.UnlockSaw, ClientData.Game.UnlockTimer) = (true, true);
        // The unlock flags were set directly, so the event is raised by hand to refresh the
        // buttons.
        EventManager.RefreshPropCount.Trigger();
        Board.ShowTapToPlay();
        foreach (var prop in new[] { Board.PropSaw, Board.PropTime })
        {
            stage.Run();
            Assert.True(prop.Img.Grey);
            stage.Press(prop.Node);
            stage.Run(0.3f);
            var refusal = CommonTip.Ins!.FadeGroup.Node;
            Assert.True(refusal.IsActive);
            // Both texts are on screen together, so their rectangles must not touch.
            Assert.False(refusal.Rect!.OnScreen.Touches(Board.ObjTapToPlay.Node.Rect!.OnScreen));
        }
        Board.StartGame();
        stage.Run(2);
        // Once play has run for two seconds the timer has something to change, while the saw still
        // has not on this low board.
        Assert.Equal((true, false), (Board.PropSaw.Img.Grey, Board.PropTime.Img.Grey));
    }

    /// <summary>
    /// Walks the whole enum, so a sound added without its resource fails here.
    /// </summary>
    [Fact]
    public void EverySoundIsThere() =>
        Assert.All(Enum.GetValues<MusicEnum>(), static sound =>
            Assert.True(Resources.Exists<Engine.Sound>($"sounds/{Sound.PathOf(sound)}")));

    /// <summary>
    /// Expects a board at rest, since falling or merging blocks are away from their cells. The
    /// count comes first because a leftover view belongs to no item and the loop would miss it.
    /// </summary>
    static void AssertDrawnAsItIs()
    {
        Assert.Equal(Rules.GameItems.Count, Board.board.blockLayer.Children.Count);
        foreach (var item in Rules.GameItems)
        {
            var view = Board.board[item];
            Assert.Equal($"{item.Number}", view.tile.TxtNum.Text);
            Assert.InRange((view.Node.WorldPosition - Board.board.ToWorld(item.Pos)).Length(), 0, 0.1f);
            // A block still being squashed or stretched would differ from 1 in height.
            Assert.Equal(1, view.tile.Node.Scale.Y, 0.01f);
        }
    }

    void PlayTutorial()
    {
        stage.Run(1);
        Assert.DoesNotContain("跳过", Visit.Texts);
        TheHandTakesHoldOfTheBlockToDrag();
        string before = Rules.Text();
        // Starts from the wrong block, which must bring the hint to drag the one under the finger.
        stage.DragBlock(BlockBoards.Way("2,0 2,2 0,2"));
        Assert.Contains("先拖手指指着的那一块", Visit.Texts);
        // The first way runs into the 2, the second ends in a column that isn't lit. Both must
        // explain themselves and leave the board's text as it was.
        foreach (var (way, answer) in new[] { ("0,0 2,0", "2 挡住了去路"), ("0,0 0,2 3,2", "这一步要放到亮着的那一列") })
        {
            stage.DragBlock(BlockBoards.Way(way));
            stage.Run(0.1f);
            Assert.Equal(before, Rules.Text());
            Assert.Contains(answer, Visit.Texts);
        }
        for (int step = 0; step < 6; step++)
        {
            // Checked before each step, so a step that fails to advance the stage, or advances it
            // twice, is caught where it happens.
            Assert.Equal(step, Rules.TutorialStage);
            stage.PlayTutorialStep();
        }
        // The six steps leave a single 6 in the last column, and tutorial merges score nothing.
        Assert.Equal((". . . . . 6", 0), (Rules.Text(), Rules.GameScore));
        stage.Touch("点击开始");
        Assert.Equal((GameMode.Normal, 7), (Rules.Mode, Rules.GameItems.Count));
    }

    /// <summary>
    /// Samples one two-second show every 0.05 seconds and adds up the time the opaque finger lies
    /// exactly on the cell. Between 10 and 20 samples, or 0.5 to 1 second, must qualify.
    /// </summary>
    void TheHandTakesHoldOfTheBlockToDrag()
    {
        const float glance = 0.05f, oneShow = 2;
        var page = Board.Node.GetBelow<TutorialPage>()!;
        float rest = 0;
        for (float time = 0; time < oneShow; time += glance, stage.Run(glance))
            if (page.finger is { Opacity: 1 } && page.finger.Node.Position == page.Cell.Position) rest += glance;
        Assert.InRange(rest, 0.5f, 1);
    }

    /// <summary>Merges what lies open, takes what is offered, and uses each new prop where the finger points.</summary>
    void PlayUntil(Func<bool> isSo) => stage.Await(() =>
    {
        if (Visit.Page is UnlockPropDialog) UseNewProp();
        else if (Visit.Page is StageRewardBoard) TakeStageReward();
        else if (Visit.Page is ReviveDialog or GameOverDialog) Board.Restart(); // the rows are drawn by chance, and may be too many
        else if (Skip<PlayBoard>() && (Rules.OperatorIsOver || Board.isPause) && !Rules.isOver)
        {
            // Until the timer is unlocked the way is a single point at the top of column 0, which
            // carries no block across. Afterwards a move that merges is preferred, and Dig changes
            // the board when there is none.
            if (ClientData.Game.UnlockTimer && Rules.FindMove() is { } way) stage.DragBlock(way);
            else stage.DragBlock(ClientData.Game.UnlockTimer ? Dig() : [BlockBoards.At(0, 8)]);
        }
        // The goal counts only with the board in front, so the caller never starts under a dialog.
        return isSo() && Visit.Page is PlayBoard;
    }, "the game to get on");

    /// <summary>Carries the top of some column to another.</summary>
    static System.Numerics.Vector2[] Dig()
    {
        var top = Rules.GameItems.GroupBy(static item => item.X).Select(static column => column.MaxBy(static item => item.Y)!).ToList();
        var from = Random.Shared.Pick(top);
        // Lifts the block to row 8 before going sideways, so that lower columns don't block it.
        // The target may be its own column.
        return [from.Pos, BlockBoards.At(from.X, 8), BlockBoards.At(Random.Shared.Next(6), 8)];
    }

    void UseNewProp()
    {
        stage.UntilPage<UnlockPropDialog>();
        stage.Touch("收下");
        stage.Touch("Pointing");
        // Serves both props: the timer shows by a value under 1, the saw by its flag.
        stage.Await(static () => Rules.timer < 1 || Rules.useSaw, "the prop's effect");
        Assert.Equal((0, 0), (Data.TotalSaw, Data.TotalRestTime));
    }

    void TakeStageReward()
    {
        int coins = Data.ShowCoin;
        stage.UntilPage<StageRewardBoard>();
        stage.Touch("直接领取");
        stage.Run(3);
        // The reward is 10 coins, and after three seconds the displayed count must have caught up
        // with the total.
        Assert.Equal((coins + 10, coins + 10), (Data.TotalCoin, Data.ShowCoin));
    }

    /// <summary>
    /// Touches Up every 0.3 seconds, but only with the board in front, until the rules report the
    /// end.
    /// </summary>
    void Lose() => stage.Await(() =>
    {
        if (Skip<PlayBoard>() && !Rules.isOver) stage.Touch("Up");
        stage.Run(0.3f);
        return Rules.isOver;
    }, "the end");
}
