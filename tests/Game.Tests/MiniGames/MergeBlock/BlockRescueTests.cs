/*
 * Plays merge-block up to the point where a prop or a revival helps, and checks what it costs,
 * what it does and what the save holds meanwhile. Most tests lay a board with BeginBlocks, act by
 * touching buttons, and compare Rules and Data afterwards. Entering the game again with
 * Visit.Enter stands for closing the window, so what follows must come from the save, which Saved
 * reads directly. Tower is a board so full that the game is lost soon after it starts, which
 * brings up ReviveDialog.
 */
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>What helps a player on, for coins or for a video: props and revivals.</summary>
public sealed class BlockRescueTests : BlockPlay
{
    /// <summary>A tower up to the top, of numbers that a revival leaves.</summary>
    const string Tower = "4 / 3 / 4 / 3 / 4 / 3 / 4 / 3 / 4 1 2 1";

    [Fact]
    public void PropsComeFromTheStockOrElseCostAVideo()
    {
        stage.BeginBlocks("3-4 / 5 . 7 . 5");
        List<object?> used = [];
        EventManager.PropUsed.Register((_, args) => used.Add(args[0]));
        Data.AcquireReward(new(ClientData.Item.FindItem(ItemType.Saw), 2));
        stage.Touch("Saw");
        stage.Await(static () => !Rules.HasLinks && Rules.OperatorIsOver, "the cut");
        // The link held the 4 above an empty cell; once cut, it falls into the bottom row between
        // 5 and 7. One of the two saws is left.
        Assert.Equal(("3 / 5 4 7 . 5", 1), (Rules.Text(), Data.TotalSaw));
        // With no link left to cut, the saw stays in stock and its picture is grey.
        stage.Touch("Saw");
        Assert.Equal((1, true), (Data.TotalSaw, Board.PropSaw.Img.Grey));

        // The timer has to run up first, or the clock would have nothing to reset.
        stage.Run(6);
        stage.Touch("Clock");
        // No clock is in stock, so the touch starts a video, and the timer must stand still while
        // it runs.
        float stood = Rules.timer;
        stage.Run(1);
        Assert.Equal(stood, Rules.timer);
        stage.WatchVideo();
        stage.Run(1.5f);
        Assert.InRange(Rules.timer, 0, 1);
        Assert.Equal([ItemType.Saw, ItemType.ResetTime], used);
    }

    [Fact]
    public void AClockIsKeptWhileTheTimeIsFull()
    {
        stage.BeginBlocks("3-4 / 5 . 7 . 5");
        Data.TotalRestTime = 1;
        stage.Touch("Clock");
        // The board has just been laid, so a clock would gain nothing: neither the one in stock
        // nor, without stock, a video is spent on it.
        Assert.Equal(1, Data.TotalRestTime);
        Data.TotalRestTime = 0;
        stage.Touch("Clock");
        Assert.False(Host.Ads.IsVideoRunning);
    }

    [Fact]
    public void WhoeverBuysAPropBeforeItIsGivenMayUseItAndStillGetsTheFreeOne()
    {
        stage.BeginBlocks("3-4 / 5 . 7 . 5");
        ClientData.Game.UnlockSaw = ClientData.Game.UnlockTimer = false;
        Board.PropSaw.Refresh();
        Assert.True(Board.PropSaw.ImgLock.Active);
        foreach (var prop in (ItemType[])[ItemType.Saw, ItemType.ResetTime]) Data.AcquireReward(new(ClientData.Item.FindItem(prop), 1));
        Board.StartGame();
        stage.Run(2);
        Assert.Equal((false, false), (Board.PropSaw.ImgLock.Active, Board.PropTime.ImgLock.Active));
        foreach (string prop in (string[])["Saw", "Clock"])
        {
            stage.Touch(prop);
            stage.Run(4);
        }
        // One bought, one given and one used leave 1 of each.
        Assert.Equal((1, 1, false), (Data.TotalSaw, Data.TotalRestTime, Rules.HasLinks));
        Assert.Equal((false, false), (Board.PropSaw.ImgLock.Active, Board.PropTime.ImgLock.Active));
    }

    /// <summary>
    /// A stock of 1 pays with the prop itself, a stock of 0 with a video.
    /// </summary>
    [Theory, InlineData("Saw", 1), InlineData("Saw", 0), InlineData("Clock", 1), InlineData("Clock", 0)]
    public void APropHasItsEffectThoughTheWindowIsClosedWhileItFlies(string prop, int stock)
    {
        stage.BeginBlocks("3-4 / 5 . 7 . 5");
        (Data.TotalSaw, Data.TotalRestTime) = (stock, stock);
        Board.StartGame();
        stage.Run(6);
        stage.Touch(prop);
        if (stock == 0) stage.WatchVideo();
        // The save is read at once, before the flight ends, and must hold the effect already. The
        // saw leaves no relation and a running timer; the clock leaves the one relation and a
        // timer at 0.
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
        // Already with the touch, or the end of the video, the save counts the revival and has its
        // timer at 0, though the board still trembles.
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
        // Only the one interval that led to the loss has been counted, not the 60 seconds away.
        Assert.Equal((1, 0), (Rules.ReviveCount, (int)Rules.TotalTimer - (int)GameManager.interval));
    }

    [Fact]
    public void ALostGameIsOfferedItsRevivalAfterTheWindowWasClosed()
    {
        stage.BeginBlocks(Tower);
        stage.Touch("点击开始");
        // An offer that was neither taken nor declined must come again at each visit.
        for (int visit = 0; visit < 2; visit++)
        {
            stage.UntilPage<ReviveDialog>();
            Visit.Enter(Blocks);
        }
        stage.UntilPage<ReviveDialog>();
        stage.Escape();
        stage.UntilPage<GameOverDialog>();
        Visit.Enter(Blocks);
        // Escape declined the revival, so the next visit finds a new game with no score and 12
        // blocks.
        Assert.Equal((0, 12), (Rules.GameScore, Rules.GameItems.Count));
    }

    [Fact]
    public void ARevivalThatCannotBePaidIsNotGivenAndEscapeDeclines()
    {
        stage.BeginBlocks(Tower);
        // One coin less than the revival costs.
        Data.TotalCoin = 29;
        stage.Touch("点击开始");
        stage.UntilPage<ReviveDialog>();
        stage.Touch("30 复活");
        Assert.Equal((29, 0), (Data.TotalCoin, Rules.ReviveCount));
        stage.Await(() => Skip<GameOverDialog>(), "the result");
        stage.UntilPage<GameOverDialog>();
        stage.Touch("再来一局");
        // The declined game counts as finished once, and the new one has its 12 blocks.
        Assert.Equal((false, 12, 1), (Rules.isOver, Rules.GameItems.Count, ClientData.Game.FinishedGames));
    }

    [Theory]
    [InlineData(9, "StageRewardBoard ReviveDialog", 110, false)]
    [InlineData(24, "AchievementDialog PiggyCoin ModeTipDialog ReviveDialog", 100, true)]
    public void WhatTheLastChainReachesIsGivenBeforeTheRevivalIsOffered(int pair, string pages, int coins, bool hasKey)
    {
        // Tower ends with the bottom row, so the pair is appended to it and lies in cells 4 and 5.
        stage.BeginBlocks($"{Tower} {pair} {pair}");
        var input = World.Current.Get<Input>();
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(5, 0)));
        input.Feed(PointerButton.Left, true);
        stage.Run(GameManager.interval + 1); // the row that is due waits for the held block
        // Moving the held block onto its twin makes the last merge, after which the game ends by
        // the row that was due.
        input.FeedPointer(Board.board.ToScreen(BlockBoards.At(4, 0)));
        stage.Await(static () => Rules.isOver, "the end");
        input.Feed(PointerButton.Left, false);

        List<string> seen = [];
        // The condition also does the work: each time it is asked, it notes the page on top of the
        // menu and leaves it by Escape, until the revival is offered. A page may be noted more
        // than once, hence Distinct below, which keeps the order of first appearance.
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
        // The revival costs 30 of the coins counted before it, and the key won by the last merge
        // outlasts it.
        Assert.Equal((hasKey, hasKey, coins - 30), (ClientData.Game.GetKey, Board.keyDot.Active, Data.TotalCoin));
    }

    /// <summary>What is there of the game if the program dies now.</summary>
    static JToken Saved(string name) => ClientData.Game.Kept(GameMode.Normal)![name];
}
