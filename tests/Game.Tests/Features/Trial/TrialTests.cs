/*
 * Plays the trials from the city to the sweep and checks the rules of chapters, teams and drops.
 * The clock begins on a Wednesday at noon; tests move it when the day matters. Press and
 * PressLevel go through the screens, whereas Start saves a team and asks for the level directly.
 * Tests of drops set the chapter's counters by hand, so that chance has no part in the result.
 */
using System.Numerics;
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Features;

public sealed class TrialTests : IDisposable
{
    readonly TestClock clock = TrialSamples.Wednesday;
    readonly SignedInStage stage;

    public TrialTests() => stage = new(clock: clock);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// The title on the ring's board, which is that of the chapter in front.
    /// </summary>
    static string Front => Studio.Find<TrialsBoard>(UI.Ins.Node).Single().txtTitle.Text;

    [Theory]
    [InlineData("粮草试炼", 411001, UIType.Menu_TrialSupply), InlineData("神兵试炼", 431001, UIType.Dialog_MainMenu_Main)]
    public void FromTheCityALevelIsWonAndSweptAndTheWayLeadsBack(string kind, int id, UIType menu)
    {
        var level = Client.Trial[id]!;
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        stage.Press("试炼");
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Menu_Trial, "the hub");
        Press(kind);
        // The supplies have a board with a ring of chapters in between; the other kind leads to
        // its levels at once.
        if (menu == UIType.Menu_TrialSupply) Press("Card1");
        // The level after it is still locked and may only say so. The same level has to be
        // unlocked after the win.
        PressLevel(id + 1);
        Assert.Contains("请先通关上个关卡", stage.Texts());
        PressLevel(id);
        Press("挑战");
        stage.Run(1);
        var (gold, stamina) = (Client.Me.Gold.Amount, Client.Me.Stamina.NowValue);
        PlayedLevel.Enter(() => Press("开始战斗"));
        // The enemies are killed outright, so the win with full rank doesn't depend on the
        // strength of the team.
        PlayedLevel.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_Victory, PlayedLevel.KillEnemies);
        // Rank 3, one of five plays used and 6 stamina paid.
        Assert.Equal((3, 4, stamina - 6), (level.ClearRank, level.RemainPlayTimes, Client.Me.Stamina.NowValue));
        Assert.True(Client.Me.Gold.Amount > gold && Client.Trial[id + 1]!.Unlocked);

        stage.Run(5);
        stage.Press("返回");
        // The dialog is there before the loading screen has gone, and a press would not reach it
        // until then.
        stage.Until(static () => UI.Dialog.CurrentDialog == UIType.Dialog_TrialsLevel && !LoadingBar.IsShowing, "the levels");
        Assert.Equal(menu, UI.Dialog.CurrentMenu);
        Assert.Contains("90%", stage.Texts());
        PressLevel(id);
        // The button offers a sweep of the four plays that are left.
        Press("通关4次");
        stage.Run(8);
        Assert.Equal((0, 60, true), (level.RemainPlayTimes, level.Data.Chapter.TrailDropProb, level.Data.Chapter.HasDropToday));
        stage.Press("确定");
        Assert.DoesNotContain("通关", stage.Texts()); // nothing is left to do in the level, nor among the levels
        Assert.NotEqual(UIType.Dialog_TrialsLevel, UI.Dialog.CurrentStack.Top);
        // Limited to six presses, so a screen that refuses to close fails the test and doesn't
        // hang it.
        for (int screens = 0; screens < 6 && !MainUI.IsBare; screens++) stage.Escape();
        Assert.True(MainUI.IsBare && UISceneName.IsCity(UI.Interface.CurrentScene));
    }

    /// <summary>
    /// The day of the game begins between 4:30 and 5:30. A closed chapter of 0 means that there is
    /// none to check, as on the Sunday.
    /// </summary>
    [Theory]
    [InlineData(3, 4, 412, 411)] // before the day begins it is still Tuesday
    [InlineData(3, 5, 411, 412)]
    [InlineData(7, 23, 412, 0)]
    public void ChaptersOpenByTheGameDay(int day, int hour, int open, int closed)
    {
        // A week later than the clock began: day 3 gives Wednesday the 10th at half past the hour,
        // day 7 Sunday the 14th.
        clock.Time = new(2024, 1, day + 7, hour, 30, 0);
        Assert.True(Client.Trial.GetChapter(open)!.TodayCanEnter);
        if (Client.Trial.GetChapter(closed) is not { } chapter) return;
        Assert.False(chapter.TodayCanEnter);
        // The level refuses to start as well, so the rule doesn't rest on the screen alone.
        Assert.False(Start(chapter.Trials[0], 8001));
    }

    [Fact]
    public void AChapterAdmitsOnlyItsKindOfHeroes()
    {
        var level = Client.Trial[413001]!;
        // This chapter takes the heroes whose type is odd.
        Assert.All(level.GetAvailableHeros(), static hero => Assert.True(hero.Data.HeroType % 2 == 1));
        // One hero of the wrong kind is enough to have the whole team refused.
        Assert.False(Start(level, 8002, 8001));
        Assert.True(Start(level, 8002, 8010));
    }

    /// <summary>
    /// With the chance set to 0, a drop can only come from the rule for the last play. It applies
    /// when one play is left and the day has brought nothing, and gives exactly one drop.
    /// </summary>
    [Theory]
    [InlineData(2, false, 0), InlineData(1, true, 0), InlineData(1, false, 1)]
    public void TheLastWinOfAnEmptyDayAlwaysDropsSomething(int left, bool hasDropped, int drops)
    {
        var level = Client.Trial[411001]!;
        var chapter = level.Data.Chapter;
        (chapter.TodayPlayedTimes, chapter.HasDropToday, chapter.TrailDropProb) = (chapter.PlayLimit - left, hasDropped, 0);
        level.InitDrop();
        Assert.Equal(drops, level.LevelData.Enemies.Sum(enemy => level.GetKillDropItems(enemy).Count));
    }

    [Fact]
    public void SoDoesASweepThatUsesUpTheDay()
    {
        var level = Client.Trial[411001]!;
        var chapter = level.Data.Chapter;
        // A sweep needs a level that has been won, so the win is reported with rank 3 and no
        // fight.
        Assert.True(Start(level, 8001));
        Client.Game.GameInfo.ClearRank = 3;
        level.GameWin(Assert.True);
        // The win has to be settled before the counters are set back, or its reply could change
        // them again.
        stage.Run();
        (chapter.HasDropToday, chapter.TrailDropProb) = (false, 0);
        int left = chapter.RemainPlayTimes;
        int[] drops = [];
        level.Sweep(left, false, (isDone, result) => drops = [.. result!.Rewards.Select(static run => run.DroppedCount)]);
        stage.Run();
        // With 4 plays left the runs drop 0, 0, 0 and 1: the day's guarantee falls on the last run
        // of the sweep.
        Assert.Equal([.. new int[left - 1], 1], drops);
    }

    [Theory]
    [InlineData(-120, 0.1f, "丰年大仓"), InlineData(120, 0.1f, "水磨人家"), InlineData(-400, 2, "十里粮道")]
    public void AQuickSwipeTurnsTheRingAndASlowDragSpringsBack(float pixels, float seconds, string front)
    {
        TrialsSupplyBoard.Show();
        stage.Run(1);
        var input = World.Current.Get<Input>();
        var middle = Studio.Find<TrialMoveControl>(UI.Ins.Node).Single().Node.Rect!.OnScreen.Center;
        // With frames of 0.025 seconds, a swipe of 120 pixels in 0.1 seconds goes in 4 steps of 30
        // pixels. Max keeps at least one step, so nothing is divided by zero.
        int steps = Math.Max(1, (int)(seconds / FrameLength.Of(seconds / 4))); // or a long frame would make the swipe slow
        for (int step = 0; step <= steps; step++)
        {
            // The pointer is in the middle before the button goes down, so the drag starts on the
            // ring.
            input.FeedPointer(middle + Vector2.UnitX * pixels * step / steps);
            if (step == 0) input.Feed(PointerButton.Left, true);
            stage.Run(seconds / steps);
        }
        input.Feed(PointerButton.Left, false);
        stage.Run(1);
        // No dialog may be open either: letting go at the end of a drag must not count as a press
        // on a card.
        Assert.Equal((front, UIType.None), (Front, UI.Dialog.CurrentDialog));
    }

    [Fact]
    public void TheRingOpensAtAChapterThatCanBePlayedAndTheOthersOnlyTellOfThemselves()
    {
        // Uses up the plays of the chapter that would otherwise stand in front, so the ring has to
        // open at another one that is open today.
        Client.Trial.GetChapter(411)!.TodayPlayedTimes = 99;
        TrialsSupplyBoard.Show();
        stage.Run(1);
        Assert.Equal("水磨人家", Front);
        Press("Right");
        Press("Card1");
        Assert.Contains(stage.Texts(), static text => text.EndsWith("(今日次数已用完)"));
    }

    [Fact]
    public void AnOpenBoardFollowsTheDay()
    {
        // The board hears of the new day through these listeners; it isn't opened again in
        // between.
        UI.EventMgr.RegisterListener();
        TrialsSupplyBoard.Show();
        stage.Run(1);
        Assert.Equal("剩余次数 5/5", StateOf(0));
        clock.Time = clock.Time.AddDays(1);
        stage.Run(4);
        Assert.Equal("今日不开启", StateOf(0));

        static string StateOf(int card) => Studio.Find<TrialsBoard>(UI.Ins.Node).Single().items[card].txtState.Text;
    }

    /// <summary>
    /// The description is only text, so the levels that really drop the item have to bear it out.
    /// </summary>
    [Fact]
    public void EquipmentThatIsSaidToComeFromTrialsNamesItsLevels() => Assert.All(
        Client.Equip.GetDataList().Where(static kind => kind.OutputWayDesc!.Contains("试炼")),
        static kind => Assert.NotEmpty(DropLevel.Among(kind.DropThisMaps)));

    /// <summary>
    /// Tells whether the level let this team in. The replies come while the stage runs, so the
    /// result is read afterwards; it stays false if the level refuses or doesn't answer.
    /// </summary>
    bool Start(TrialInfo level, params int[] heroes)
    {
        var team = new TeamInfo();
        foreach (int hero in heroes) team.SetHero(hero, -1);
        bool isStarted = false;
        level.SaveTeam(team, _ => level.StartGame(isDone => isStarted = isDone));
        stage.Run();
        return isStarted;
    }

    void Press(string what)
    {
        // The wait comes first, so that the screen opened by the press before is there.
        stage.Run(1);
        stage.Press(what);
    }

    void PressLevel(int id)
    {
        stage.Run(1);
        // The item's node bears the id of its level as a name; the press goes to the icon within
        // it.
        stage.Press(Studio.Find<TrialsLevelItem>(UI.Ins.Node).Single(level => level.Node.Name == $"{id}").bossIcon.Node);
    }
}
