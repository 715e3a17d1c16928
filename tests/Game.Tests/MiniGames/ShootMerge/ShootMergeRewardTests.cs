/*
 * Tests when shoot-merge gives something and when it offers something, mostly by the order in
 * which dialogs come forward. Each test opens a small board from a text, brings about the end or a
 * new highest number, and follows the pages by pointer. The base class supplies the moves and
 * waits for chains to end; tests that look at the time during or just after a chain drag by
 * themselves.
 */
using Shell;

namespace Game.Tests.MiniGames;

using ShootMerge;

/// <summary>What the game gives and offers: rewards, props, revivals.</summary>
public sealed class ShootMergeRewardTests : ShootMergePlay
{
    [Fact]
    public void ARepeatedHighestNumberIsDoubledForAVideoAndRewarded()
    {
        Open("10 . 9", 9);
        Shoot(2);
        stage.UntilPage<DoubleBlockDialog>();
        // The board already held a 10, so the 10 made by the shot is a repeat, and 1024 is 2^10.
        // Doubling it gives 11, a new highest number with its own reward.
        Assert.Contains("你再次合成了1024!是否想要双倍?", Visit.Texts);
        stage.Touch("翻倍");
        stage.WatchVideo();
        Assert.Equal(11, stage.UntilPage<StageDialog>().block1.Number);
        stage.Escape();
        Assert.Equal(("10 . 11", 15), (Blocks, Bag.GemAmount));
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
        // Putting the hammer away after the video costs nothing and keeps it paid for, so the
        // first use below needs only a touch.
        stage.Escape();
        List<int> gems = [];
        for (int use = 0; use < 4; use++)
        {
            if (use == 0) stage.Touch("Hammer"); // its video was watched already
            else TakeProp("Hammer");
            Choose(Board.Map.Items[^1]);
            gems.Add(Bag.GemAmount);
        }
        // The first use takes the hammer owned from the start. The next two cost 50 and 60 gems,
        // and the 10 left don't pay for the fourth, which works for the video alone.
        Assert.Equal([120, 70, 10, 10], gems);
        Assert.Equal("1", Blocks);
        Assert.Equal(["UseProp 2", "gem", "UseProp 2", "UseProp 2", "UseProp 2"], heard);
    }

    [Fact]
    public void ARevivalIsOfferedOnlyWhenTheShopIsClosed()
    {
        Open(Boards.AlmostFull, 1);
        // The 1 fills the last free cell and matches neither the 7 above nor the 4 beside it, so
        // the game is over.
        Shoot(4);
        stage.Touch("More");
        stage.Run(3);
        Assert.IsType<ShopDialog>(Visit.Page);
        stage.Escape();
        stage.UntilPage<ReviveDialog>();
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

    [Fact]
    public void ALongChainIsPraisedBeforeItsRewardLiesOverTheBoard()
    {
        // The 5 climbs to a 9 in four merges, and 9 is above the highest number so far, so praise
        // and reward are both due.
        Open("8/7/6/5", 5);
        stage.Drag(Foot(0));
        stage.Await(static () => Visit.Texts.Contains("4 连"), "praise");
        stage.Await(static () => Visit.Page is StageDialog, "the reward");
        Assert.False(Board.PraisePage.Node.Active);
    }

    [Fact]
    public void AShotThatComesTooLateDoesNotPressTheRewardThatHasOpenedUnderIt()
    {
        Open("9", 9);
        stage.Drag(Foot(0));
        stage.Await(static () => Visit.Page is StageDialog, "the reward");
        var video = Visit.Page!.Node.Find("Video")!;
        stage.Press(video);
        // The reward has only just opened, so this press is ignored; the same press counts 0.6
        // seconds later.
        Assert.False(Host.Ads.IsVideoRunning);
        stage.Run(0.6f);
        stage.Press(video);
        Assert.True(Host.Ads.IsVideoRunning);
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
        // Putting it off leaves the button in place, while rating below removes it.
        stage.TouchOn<ResultDialog>("打个分");
        stage.TouchOn<RateUsDialog>("评价");
        Assert.False(stage.UntilPage<ResultDialog>().rate.Active);
    }
}
