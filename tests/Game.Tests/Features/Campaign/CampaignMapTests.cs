/*
 * Checks the world map and the chapter maps: where they open, what can be pressed or reached with
 * the arrow keys, which level is marked, and where their ways lead. A test first sets the progress
 * through SignIn or CampaignShortcuts, and sometimes the current story task, since a level can be
 * held back by either. It then shows a board, runs the stage so that the stops take on their
 * state, and reads them through Stops, Marked or MarkedLevels. Focus, the task mark and the
 * selected level live in static members, so a test sets those it depends on before showing the
 * map.
 */
using Game.Tests.Scene;
using Game.Tests.Ui;
using OrvPlugin.Focus;

namespace Game.Tests.Features;

/// <summary>The maps of the world and of its chapters.</summary>
public sealed class CampaignMapTests : CampaignPlay
{
    [Fact]
    public void TheMainScreensOtherEntryWalksToTheGuideWhoNamesTheOpenChapters()
    {
        SignIn(Account.New);
        stage.Press("AdventureName");
        // The entry opens no map itself; the avatar walks to the character, whose talk then lists
        // the chapters.
        stage.UntilTalkWith(Client.Scene.Npcs.Values.First(static npc => npc.EnType == EntranceType.Adventure).NPCID);
        Assert.Contains("灯埠初更", stage.Texts());
    }

    [Fact]
    public void TheWorldMapOpensAtTheChiefWhoStandsBeforeTheNextSheet()
    {
        // Level 4009 is next, the last of its chapter, so the map has to open on that chapter's
        // sheet and not on the following one.
        SignIn(Account.Tester, wonUpTo: 4008);
        AdventureWorldBoard.ShowAtOnce();
        stage.Run();
        Assert.Contains("空山古寺", stage.Texts());
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoTurnsBackUnderTheCloudsLeavesTheMapOnceTheyPart(bool hasOnlyKeys)
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        // The way back has to work with the pointer and with the focus of the arrow keys alike.
        FocusManager.Ins.Enable = hasOnlyKeys;
        stage.Press("西行");
        stage.Escape();
        // The press comes while the clouds still cover the screen. It is neither lost nor carried
        // out at once: the map is closed when they have gone.
        Assert.Equal((UIType.Menu_AdventureWorld, UIType.Load_LoadingCloud), (UI.Dialog.CurrentMenu, UI.Load.CurrentLoad));
        stage.Until(static () => MainUI.IsBare, "the way back");
        // The one press leaves the map and goes no further, so the main screen doesn't ask
        // anything.
        Assert.False(NoticeTip.IsAsking);
    }

    [Fact]
    public void TheWorldMapEndsWhereThePlayerStandsAndAChaptersStarsFillItsChest()
    {
        SignIn(Account.Tester, wonUpTo: 5003);
        stage.Press("西行");
        stage.Until(static () => UI.Dialog.CurrentMenu == UIType.Menu_AdventureWorld && UI.Load.CurrentLoad == UIType.None, "the map");
        // The steps build on each other: the first Earlier moves to the first chapter, and the
        // second finds nothing before it.
        foreach (var (press, answer) in new[]
        {
            ("Later", "解锁白骨连营后，将开启下一章"), ("沉舟渡口", "请先通关寒江夜雨"), ("Earlier", "灯埠初更"), ("Earlier", "当前为第一章"),
        })
        {
            stage.Press(press);
            Assert.Contains(answer, stage.Texts());
        }

        var tasks = Client.Campaign.GetChapterRankTask(2);
        // The stars came from a shortcut, so the tasks have to look at them again before the chest
        // can pay.
        foreach (var task in tasks) task.CheckState();
        stage.Press("十里河灯");
        PressLevel(2001); // passed, and played only once
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        // The same box pays one task for each press, and closing the reward must leave the map
        // open.
        foreach (var task in tasks)
        {
            stage.Press("Box");
            Assert.Equal(TaskState.Rewarded, task.State);
            stage.Escape();
            Assert.Equal(UIType.Menu_AdventureLevel, UI.Dialog.CurrentStack.Top);
        }
        Assert.Contains("已领完", stage.Texts());

        // The city isn't loaded now, so the way to the character has to bring the right scene back
        // first.
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY); // as after a battle
        stage.Press("副本一览");
        stage.Press("竹里听风");
        stage.Press(Studio.Find<DungeonItem>(UI.Ins.Node).Find(static row => row.itemIndex == 0)!.goButton.Node);
        stage.Press("前往");
        // The walk ends at the character of chapter 3, to which the chosen row belongs.
        stage.UntilTalkWith(Client.Campaign.GetChapter(3)!.NpcId);
    }

    [Fact]
    public void WhoWantsToFightIsLedToTheLastChapterWhoseLevelsDontWaitForTheStory()
    {
        SignIn(Account.Tester, wonUpTo: 4009);
        // With 4009 won the fifth chapter is the current one, but at this point of the story its
        // levels are still closed. The arrow therefore points to the fourth.
        Client.MainTask.CurTaskInfo.InitInfo(Client.MainTask["7-2"], new());
        const string last = "空山古寺";
        Assert.Equal("寒江夜雨", Client.Campaign.GetNowChapter(CampaignType.Normal)!.Name);
        AdventureWorldBoard.ShowAtOnce();
        stage.Run(1);
        Assert.Equal(last, Studio.Find<SectionItem>(UI.Ins.Node).Single(static chapter => chapter.IndicateArrow.Active).txtName.Text);

        stage.Press(last);
        // Switching to the elite levels and back must not jump to another chapter.
        stage.Press("精英");
        stage.Press("普通");
        Assert.Equal(last, AdventureLevelBoard.nowChapterData!.Name);

        UI.Dialog.BackToMainMenu();
        DailyTaskDialog.Show();
        stage.Run(1);
        Follow("熟门熟路"); // which asks for sweeps
        // Sweeping needs a level already won, so the task opens the last chief of the open
        // chapter.
        Assert.Equal(4009, GameLevelInfoDialog.battleLevel!.Data.MapID);
        // Closes the level and then the map, to uncover the list of tasks again.
        for (int screens = 0; screens < 2; screens++) stage.Escape();
        Follow("赶十里路");
        stage.UntilTalkWith(Client.Campaign.GetChapter(4)!.NpcId);

        void Follow(string task)
        {
            var way = Studio.Find<DailyTaskGotoButton>(UI.Ins.Node).Find(way => way.Task.Data.Name == task)!;
            // Null means that nothing keeps the button from being pressed; a row farther down the
            // list may have to come into view first.
            Assert.Null(stage.AwaitReach(way.Node));
            stage.Press(way.Node);
        }
    }

    /// <summary>
    /// With two stars everywhere no sweep is possible, so the first chief is offered to earn the
    /// third. With three stars the last chief won is offered instead.
    /// </summary>
    [Theory, InlineData(2, 1003), InlineData(3, 2009)]
    public void WhoLacksTheStarsForAnySweepIsLedToTheFirstChiefWhoGivesThem(int stars, int level)
    {
        SignIn(Account.New);
        CampaignShortcuts.WinUpTo(2009, stars);
        stage.Run(0.1f);
        // Called without a level, the dialog chooses one itself, and that choice is what is
        // tested.
        GameLevelInfoDialog.Show();
        Assert.Equal(level, GameLevelInfoDialog.battleLevel!.Data.MapID);
    }

    [Fact]
    public void ALevelForWhichThePlayerIsTooYoungSaysFromWhenOnTheyMayCome()
    {
        const int level = 5001;
        // Everything before the fifth chapter counts as won, and the story is set far enough on,
        // which leaves the player's own level as the one obstacle.
        SignIn(Account.New, wonUpTo: level - 1);
        Client.MainTask.CurTaskInfo.InitInfo(Client.MainTask["17-2"], new());
        var chapter = Client.Campaign[level]!.Data.Chapter!;
        string words = $"玩家达到{chapter.EnterLevel}级后可以挑战。";
        // False has to come first, because the second round raises the player within the same
        // session.
        foreach (bool isOldEnough in new[] { false, true })
        {
            if (isOldEnough) StoryShortcuts.RiseTo(chapter.EnterLevel);
            stage.Run(1);
            AdventureLevelBoard.Show(chapter, isPrevious: false, isAnnounce: false);
            stage.Run(1);
            Assert.Equal(isOldEnough, Stops().Find(static stop => stop.info?.Data.MapID == level)!.goSelected.Active);
            // The level opens for a player who is too young as well; the dialog gives the reason
            // and greys the button.
            PressLevel(level);
            Assert.Equal(!isOldEnough, stage.Texts().Contains(words));
            Assert.Equal(!isOldEnough, PressTests.IsGrey(GameLevelInfoDialog.instance!.BtnContinue.Node));
            UI.Dialog.BackToMainMenu();
        }
    }

    [Fact]
    public void TheMapLeadsToTheTeamsHeroesAndToAnotherTeamWithoutAnyBattle()
    {
        SignIn(Account.Tester, wonUpTo: 1003);
        OpenLevel(1003);
        // Looking at a level must not leave it set up as the next battle, which the null MapInfo
        // below confirms.
        stage.Escape(); // a level that was only looked at
        // Members count from 0 both here and in the names of the buttons, so Member1 is the second
        // hero.
        var second = Client.Campaign.Team.GetHero(1);
        stage.Press("Member1");
        Assert.Equal((UIType.Menu_Character, second), (UI.Dialog.CurrentMenu, CharacterBoard.ShowHeroInfo));
        stage.Escape();

        stage.Press("Change");
        Assert.Contains("保存修改", stage.Texts());
        FightPrepareBoard.instance!.RemoveTeamMember(1);
        stage.Press("保存修改");
        // Answers the question about the place that has become free.
        stage.Press("继续");
        Assert.Equal((UIType.Menu_AdventureLevel, null), (UI.Dialog.CurrentMenu, Client.Game.MapInfo));
        Assert.Equal(4, Client.Campaign.Team.ActualCount);
        // The fifth place, empty now that four heroes are left.
        stage.Press("Member4");
        Assert.Contains("请先设置上阵英雄", stage.Texts());
    }

    [Fact]
    public void TheArrowKeysFollowTheWayOfEachChapter()
    {
        SignIn(Account.Tester, wonUpTo: 5003);
        FocusManager.Ins.Enable = true;
        foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal).Where(static chapter => chapter.Unlocked))
        {
            AdventureLevelBoard.Show(chapter, isPrevious: true, isAnnounce: false);
            stage.Run(1);
            var all = FocusManager.Ins.CurrentFocusItems.Where(static item => item.IsActive).ToArray();
            // Passed levels that can't be played again take no focus, so the way is made of the
            // active stops in their order.
            FocusItem[] way = [.. Stops().Select(static stop => stop.levelIcon.Get<FocusItem>()!).Where(static stop => stop.IsActive)];
            // With fewer than two stops the pairs below would be empty and prove nothing.
            Assert.InRange(way.Length, 2, Stops().Count);
            Assert.Contains(FocusManager.Ins.CurrentFocusItem, way);
            // Pairs each stop with its successor, as in 1-2 and 2-3: right must lead on, and left
            // must lead back to the same one.
            foreach (var (here, next) in way.Zip(way.Skip(1)))
                Assert.Equal((next, here), (here.Get(FocusDirType.Right, all), next.Get(FocusDirType.Left, all)));
        }
    }

    [Fact]
    public void WithTheArrowsAMapGoesOnWhereItWasLeftUntilTheNextLevelOpens()
    {
        SignIn(Account.Tester, wonUpTo: 1007);
        FocusManager.Ins.Enable = true;
        AdventureLevelBoard.Show(Client.Campaign.GetNowChapter(CampaignType.Normal)!, isPrevious: true, isAnnounce: false);
        stage.Run(1);
        Assert.Equal("1008", Marked());
        // Left passes over 1007 to 1006, Enter opens that level and Escape closes it again, after
        // which the focus must still be there.
        foreach (var key in new[] { Key.Left, Key.Enter, Key.Escape }) Remote.Press(key);
        Assert.Equal("1006", Marked());

        UI.Dialog.BackToMainMenu();
        CampaignShortcuts.WinUpTo(1008);
        stage.Run(1);
        // A newly opened level outweighs the remembered place, so the mark is on 1009 and not on
        // 1006.
        AdventureLevelBoard.Show(Client.Campaign.GetNowChapter(CampaignType.Normal)!, isPrevious: true, isAnnounce: false);
        stage.Run(1);
        Assert.Equal("1009", Marked());
    }

    [Fact]
    public void WithTheArrowsAMapWhoseNextLevelWaitsForTheStoryBeginsOnTheLastChief()
    {
        SignIn(Account.Tester, wonUpTo: 4004);
        // Level 4005 is next but held back by the story, so the focus falls back on the chief
        // before it.
        Client.MainTask.CurTaskInfo.InitInfo(Client.MainTask["7-2"], new());
        FocusManager.Ins.Enable = true;
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(4)!, isPrevious: true, isAnnounce: false);
        stage.Run(1);
        Assert.Equal("4003", Marked());
    }

    [Fact]
    public void TheMapsMarkGoesOnWithTheStoryAndStaysWhereARingTaskHasSetIt()
    {
        SignIn(Account.New, wonUpTo: 1007);
        var mark = new StoryMark();
        mark.Register();
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (true, 1007);
        // The mark stood on 1007; when the story task is completed it moves to the level that the
        // next one asks for.
        Assert.Equal([1008], MarkedAfter("7-2", next: "7-3"));
        Assert.Empty(MarkedAfter("7-3", next: "7-7")); // which asks for something else

        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (true, 1003);
        // The same step of the story, but the mark stands on a level set by another task and has
        // to stay.
        Assert.Equal([1003], MarkedAfter("7-2", next: "7-3"));
        mark.UnRegister();

        IEnumerable<int> MarkedAfter(string task, string next)
        {
            // The next task is made the current one before the event goes out, so that a listener
            // already finds it there.
            Client.MainTask.CurTaskInfo.InitInfo(Client.MainTask[next], new());
            Client.EventMgr.Send(new MainTaskCompleted(true, null, task));
            stage.Run(0.5f);
            return MarkedLevels();
        }
    }

    [Fact]
    public void TheMapsMarkGoesWithTheWinThoughTheTasksRewardWaitsForTheMainScreen()
    {
        SignIn(Account.New);
        var task = Client.MainTask.GetAllTaskData().Find(static task => task is { IsCampaignTask: true, HasReward: true })!;
        // For these tasks the goal is the number of a level.
        int level = int.Parse(task.GoalParam);
        CampaignShortcuts.WinUpTo(level);
        (UIInfo.IsTasking, UIInfo.CampaignTaskID) = (true, level);
        Client.MainTask.CurTaskInfo.InitInfo(task, new());
        AdventureLevelBoard.Show(Client.Campaign[level]!.Data.Chapter!, false, false);
        stage.Run(0.5f);
        // The level is won, but the current task hasn't been checked yet, so the mark is still
        // shown.
        Assert.Equal([level], MarkedLevels());

        Client.MainTask.CurTaskInfo.CreateChecker(); // finds it won
        // The open map doesn't take up the change in the task by itself here; filling it again
        // makes the mark go.
        UI.Dialog.CurrentScreen!.SetData();
        stage.Run(0.5f);
        Assert.Empty(MarkedLevels());
    }

    [Fact]
    public void ALevelsNameOpensItAndCoversNoOther()
    {
        SignIn(Account.Tester, wonUpTo: 1004);
        foreach (var chapter in Client.Campaign.GetAllChapters(CampaignType.Normal))
        {
            AdventureLevelBoard.Show(chapter, false, false);
            stage.Run(0.5f);
            // Asks what lies on top at the centre of each icon. If a neighbour's name covered it,
            // the visual found would belong to another stop.
            Assert.All(Stops(), static stop => Assert.Same(stop,
                World.Current.Get<UiSystem>().VisualAt(stop.levelIcon.Node.Rect!.OnScreen.Center)!.Node.GetAbove<GameLevelButton>()));
        }
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        stage.Run(0.5f);
        // The two kinds of stop are built differently, so the name is pressed on one of each.
        foreach (int level in new[] { 1003, 1005 }) // a chief and a lantern
        {
            stage.Press(Client.Campaign[level]!.Data.MapName);
            Assert.Equal(level, GameLevelInfoDialog.battleLevel?.Data.MapID);
            stage.Escape();
        }
    }

    [Fact]
    public void LanternsThatOpenNothingSayWhy()
    {
        SignIn(Account.Tester, wonUpTo: 1004);
        CampaignShortcuts.WinUpTo(101003);
        AdventureLevelBoard.Show(Client.Campaign.GetChapter(1)!, false, false);
        stage.Run(1);
        // A lantern that has been passed can't be played again, unlike a chief, which is why
        // chiefs are left out of the search.
        Hears("此关已通过，往前走吧", Lantern(static level => level.ClearRank > 0));
        Hears("此关卡尚未解锁", Lantern(static level => !level.Unlocked));
        stage.Press("精英");
        // Elite levels exist for some of the stops; the others have no info and still have to
        // answer.
        Hears("这盏灯只照路，没有关卡", Stops().Find(static stop => stop.info is null)!);

        static GameLevelButton Lantern(Func<CampaignInfo, bool> isWanted) =>
            Stops().Find(stop => stop is not GameLevelBoss && stop.info is { } level && isWanted(level))!;

        void Hears(string words, GameLevelButton stop)
        {
            stage.Press(stop.levelIcon.Node);
            Assert.Contains(words, stage.Texts());
        }
    }

    /// <summary>
    /// The nodes of the stops are named after their levels. Null when nothing has the focus, or
    /// when it lies outside the stops.
    /// </summary>
    static string? Marked() => FocusManager.Ins.CurrentFocusItem?.Node.GetAbove<GameLevelButton>()?.Node.Name;

    /// <summary>
    /// Evaluated when the caller reads it, so it shows the map as it is then. A marked stop must
    /// have a level, as its number is read without a check.
    /// </summary>
    static IEnumerable<int> MarkedLevels() =>
        Stops().Where(static stop => stop.mainTaskEffect.Active).Select(static stop => stop.info!.Data.MapID);
}
