/*
 * Checks what the boards after a battle offer and when news banners may come in. The tests of the
 * boards first run a ready-made sample, and most of them then close what it opened, alter the
 * client's state and show the board anew, so the change has to come before Show. The stage moves
 * the game on, either for a number of seconds or until a condition holds, and its presses stand
 * for the player's.
 */
using Game.Tests.Scene;

namespace Game.Tests.Battle;

/// <summary>The boards on which battles end.</summary>
public sealed class ResultTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(GameMode.Campaign), InlineData(GameMode.Trial), InlineData(GameMode.ExpTower), InlineData(GameMode.GuildBoss)]
    [InlineData(GameMode.Arena), InlineData(GameMode.Glory), InlineData(GameMode.PinnacleArena), InlineData(GameMode.Conquest)]
    [InlineData(GameMode.Mine), InlineData(GameMode.GuildAcross)]
    public void ThePictureOfAHouseIsThereOnlyWhereItLeadsHome(GameMode mode)
    {
        ScreenSamples.Of(typeof(DefeatBoard))!();
        UI.Dialog.CloseUI();
        Client.Game.Mode = mode;
        DefeatBoard.Show();
        stage.Until(static () => UI.Dialog.CurrentScreen is DefeatBoard, "the board");
        // Looked up as soon as the board is the current screen. Half a second later the lookup
        // must give the same object, or null both times.
        var home = Find();
        stage.Run(0.5f);
        Assert.Equal(home, Find()); // it doesn't flash up where it isn't offered
        // Campaign has to offer the way home. The other modes may lack it, and then the test ends
        // on the next line without a press.
        Assert.True(home is not null || mode != GameMode.Campaign);
        if (home is null) return;
        stage.Press(home.Node);
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Dialog_MainMenu_Main && !LoadingBar.IsShowing, "the city");

        static BackToMainButton? Find() => Studio.Find<BackToMainButton>(UI.Ins.Node).SingleOrDefault();
    }

    [Theory, InlineData(2009), InlineData(3009), InlineData(103009)]
    public void AfterTheLastLevelOfAChapterTheWayOnSaysSoAndLeadsNowhere(int level)
    {
        ScreenSamples.Of(typeof(VictoryBoard))!();
        UI.Dialog.CloseUI();
        Client.Game.SetUp(Client.Campaign[level]!, GameMode.Campaign, Client.Campaign.Team);
        VictoryBoard.Show();
        stage.Run(5);
        stage.Press("下一关");
        Assert.Contains("这是本章的最后一关", stage.Texts());
        stage.Run(2);
        Assert.True(UI.Dialog.CurrentScreen is VictoryBoard && !LoadingBar.IsShowing);
    }

    /// <summary>
    /// Two stars without a wound mean that time cost the third, so the hint is due; two stars with
    /// a wound mean that it didn't. With one star both were lost, and the hint appears although the
    /// player was hurt.
    /// </summary>
    [Theory]
    [InlineData(3, true, false), InlineData(2, true, true), InlineData(2, false, false), InlineData(1, false, true)]
    public void WhoTookTooLongForAStarReadsWhatIsFaster(int stars, bool isUnhurt, bool isSlow)
    {
        ScreenSamples.Of(typeof(VictoryBoard))!();
        UI.Dialog.CloseUI();
        (Client.Game.GameInfo.ClearRank, Client.Game.GameInfo.NotHurt) = (stars, isUnhurt);
        VictoryBoard.Show();
        stage.Run(4);
        Assert.Equal(isSlow, stage.Texts().Contains("看见读条就断招，打得最快。"));
    }

    [Fact]
    public void NewsComesInWhenTheResultIsLeft()
    {
        ScreenSamples.Of(typeof(VictoryBoard))!();
        AchieveTip.Show("事事有回音");
        stage.Run(4);
        var banner = Studio.Find<BannerTip>(UI.Tip.Node).Single();
        // The banner exists by now but is held at the start of its movement while the board is up.
        // It gets to 1 after the board is left.
        Assert.Equal(0, banner.twnPos.Progress);
        stage.Press(Studio.Find<BackToMainButton>(UI.Ins.Node).Single().Node);
        stage.Until(() => banner.twnPos.Progress == 1, "the news");
        Assert.Equal(UIType.Dialog_MainMenu_Main, UI.Dialog.CurrentMenu);
    }

    /// <summary>
    /// Broken off after 0.2 seconds, the banner hasn't been read and comes back once the speaker
    /// has gone. After 1.5 seconds it counts as read and stays away.
    /// </summary>
    [Theory, InlineData(0.2f, true), InlineData(1.5f, false)]
    public void NewsGivesWayToASpeakerAndIsReadOnce(float shownBefore, bool returns)
    {
        MaintaskTip.Show("磨一磨");
        stage.Run(shownBefore);
        var banner = Studio.Find<BannerTip>(UI.Tip.Node).Single();
        StoryDialog.Show(new() { HeroID = 8030, Content = "灯亮着。" });
        stage.Run(1);
        Assert.Equal(0, banner.twnPos.Progress);
        UI.Help.CloseUI();
        stage.Run(1);
        Assert.Equal(returns, banner.IsWorking && banner.twnPos.Progress == 1);
    }

    [Fact]
    public void ATaskIsAnnouncedByItsRewardsOrByABannerButNotByBoth()
    {
        MaintaskTip.Show("磨一磨");
        stage.Run(0.2f);
        // The banner is 0.2 seconds old when the rewards arrive, so this also covers one that has
        // already begun to show.
        Client.EventMgr.Send(new MainTaskCompleted(true, [new(Client.Item.Gold, 1)], "1-1"));
        stage.Run(1);
        Assert.DoesNotContain("磨一磨", stage.Texts());
    }
}
