/*
 * Plays prepared boards in the running game and checks which coins, keys, pages, sounds and modes
 * come of it. A test lays out a board from text, merges by a drag or by starting the game, and
 * lets the stage run until a page or state appears. It then compares the stored data with what is
 * on screen. The data is credited before the pages show it, so several tests look at both moments.
 */
using System.Reflection;
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>What merging wins: the stages, keys and modes that a chain reaches.</summary>
public sealed class BlockRewardTests : BlockPlay
{
    [Fact]
    public void AStagesCoinsFlyToTheCounterOfTheBoardAfterTheirPageHasClosed()
    {
        // Two 9s make a 10, which is a stage. The two 3s stay apart so that something can still
        // merge, or a new row would come.
        stage.BeginBlocks("9 9 . 3 . 3");
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        stage.UntilPage<StageRewardBoard>();
        var counter = Board.Node.GetBelow<TopPanel>()!.coinNum.Get<Label>()!;
        // The ten coins are already owned while the page is open; the counter goes on showing 100
        // until they fly.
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

    [Fact]
    public void AChainsBannerIsSeenBeforeWhatTheChainHasReachedOpens()
    {
        // Rows are written from the top down, so column 0 holds 9, 8, 7, 7 from the floor up. The
        // 7s make an 8, that makes a 9 and that the 10 of a stage: three merges in one chain.
        stage.BeginBlocks("7 / 7 / 8 / 9 . 3 . 3");
        stage.Touch("点击开始");
        stage.Await(static () => Board.combo.Node.Active, "the banner");
        stage.Run(0.5f);
        Assert.IsType<PlayBoard>(Visit.Page);
        stage.UntilPage<StageRewardBoard>();
    }

    [Theory, InlineData("结束本局", true), InlineData("重新开始", false)]
    public void WhatAChainHasReachedIsKeptWhenTheGameIsEndedBeforeItWasShown(string way, bool isShown)
    {
        // The same kind of chain ends in 24 + 24 = 25, the goal. The game is ended while the
        // banner still hides that, so the last line must find everything credited without its
        // pages.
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
        // A merge here counts twice its new number: 25 gives 50 in the normal game, 41 gives 82 in
        // the endless one. Neither best may overwrite the other.
        Assert.Equal((50, 82, 41), (Data.BestScore, Data.EndlessBestScore, ClientData.Game.EndlessBestNumber));
        var skins = Enumerable.Range(1, 300).Select(ClientData.Game.SkinOf).ToList();
        // Seven numbers in a row have to look different: 1 to 7, then 2 to 8, and so on up to 293
        // to 299.
        Assert.All(Enumerable.Range(0, 293), first => Assert.Distinct(skins.GetRange(first, 7)));
    }

    [Theory, InlineData(true), InlineData(false)]
    public void AKeyThatIsStillHeldFliesToTheWardrobeOnceNothingDarkensTheBoard(bool isHeld)
    {
        stage.BeginBlocks("24 24 . 3 . 3");
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        stage.Await(() => Skip<ModeTipDialog>(), "the last page");
        var key = Board.PropPage;
        Assert.Equal((true, false), (ClientData.Game.GetKey, key.Node.Active));
        // Clearing the flag stands for a key that was spent before the last page closed; then
        // nothing may fly.
        ClientData.Game.GetKey = isHeld;
        stage.Escape();
        stage.Run(0.5f);
        Assert.Equal((true, isHeld, isHeld), (Visit.Page is PlayBoard, key.Node.Active, key.Node.Active && key.eff.Active));
        stage.Run(0.8f);
        Assert.Equal((false, isHeld), (key.Node.Active, key.ParticlePackge.Node.Active));
    }

    [Fact]
    public void WhatABlockCarriesIsWonByMergingIt()
    {
        stage.BeginBlocks("1 1");
        // Cells 0 and 1 each carry a prop besides their 1. Merging them has to yield both: one
        // coin on top of the first 100, and the key.
        Board.Restart(MapInfo.Parse("""{"Items":[[0,1],[1,1],[4,9],[5,9]],"Props":[[0,1],[1,3]]}"""), 0);
        stage.DragBlock(BlockBoards.Way("0,0 1,0"));
        Assert.Equal((101, true), (Data.TotalCoin, ClientData.Game.GetKey));
    }

    [Fact]
    public void CoinsBringOneFanfareWithTheirPageOrAlone()
    {
        stage.BeginBlocks("1 1");
        RewardDialog.Show(new(1, 50), "icons/currency/gold", default, true);
        stage.TouchOn<RewardDialog>("收下");
        stage.UntilPage<CoinsFlyPanel>();
        Assert.Equal(1, Sounding("ui/reward"));
        // The first fanfare has to end here, or it would be counted together with the one that the
        // coins bring alone.
        stage.Run(5);
        CoinsFlyPanel.Give(50);
        stage.Run(0.5f);
        Assert.Equal(1, Sounding("ui/reward"));
    }

    [Theory, InlineData(true, 1), InlineData(false, 0)]
    public void ANewBestScoreIsSealedWithAGong(bool isNewBest, int gongs)
    {
        stage.BeginBlocks("1 1");
        GameOverDialog.Show(Rules, isNewBest);
        // The gong is timed: silent after 0.8 seconds, heard by 1.3. The early check would catch
        // one that comes too soon.
        stage.Run(0.8f);
        Assert.Equal(0, Sounding("ui/gong"));
        stage.Run(0.5f);
        Assert.Equal(gongs, Sounding("ui/gong"));
    }

    /// <summary>How often an effect is heard now, over itself.</summary>
    static int Sounding(string effect)
    {
        // The list of playing sounds is private and found by its name, so renaming that field
        // breaks this at run time and not when compiling.
        var over = typeof(SoundSource).GetField("over", BindingFlags.NonPublic | BindingFlags.Instance)!;
        var playing = (IEnumerable<Playback>)over.GetValue(AudioManager.Ins!.SfxPlayer.Source)!;
        return playing.Count(one => one.IsPlaying && one.Sound.Path == $"sounds/{effect}");
    }
}
