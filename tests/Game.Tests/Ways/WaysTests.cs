/*
 * Presses the ways that tasks, activities, item sources, shortage tips, city entries and story
 * steps offer, and fails if one leads astray. Each Follow method gathers ways of one kind, with
 * the screen they promise, and hands them to a Walker, which presses at once and collects faults
 * rather than throwing. Judge comes last and turns those faults into one failure. A Walker notes
 * where the player stands when it is built, so a test enters the city first. Two further tests do
 * without a Walker: one tries ways during a battle, the other the scroll position after a return.
 */
using Game.Tests.Battle;
using Game.Tests.Features;
using Game.Tests.Scene;
using Game.Tests.State;
using Xunit.Abstractions;

namespace Game.Tests.Ways;

/// <summary>Each button that promises to lead somewhere does so or says why not, however far the player has come.</summary>
[Long]
public sealed class WaysTests(ITestOutputHelper output)
{
    /// <summary>
    /// Must rise, since one account climbs through them in turn and the first is the level at which
    /// it begins.
    /// </summary>
    static readonly int[] levels = [1, 10, 25, 45, 70];

    // All others have to wait for their feature, whichever way leads there.
    static readonly string[] openToAll =
    [
        nameof(AdventureLevelBoard), nameof(AdventureWorldBoard), nameof(AnnouncementDialog), nameof(CDKeyInputDialog), nameof(ChatBoard),
        nameof(DiamondDialog), nameof(GameLevelInfoDialog), nameof(GuideDialog), nameof(HeroListBoard), nameof(MallBoard),
        nameof(MallPackageInfoDialog), nameof(NoticeDialog), nameof(SignInDialog), nameof(StaminaDialog),
    ];

    /// <summary>
    /// Two walkers share one stage: one returns to the task dialog before a press, the other to the
    /// bare city, because entries are pressed there.
    /// </summary>
    [Fact]
    public void EveryWayLeadsSomewhereOrSaysWhyNot()
    {
        using var stage = new SignedInStage(Account.New);
        // The walkers below read the camera target's position as they are built and warp the
        // player back to it, so the city has to stand by then.
        Town.Enter(PortalEnum.ZhuCheng);
        stage.Run(1);
        using Walker overDialog = new(stage, TaskDialog.Show), inCity = new(stage, static () => { });
        foreach (int level in levels)
        {
            if (level > 1) Client.DataPack.Ask("RandomPlay", "Rise", [level, 0], Assert.True, RandomPlay.RiseTo);
            stage.Run();
            // A way that only showed a tip at level 1 is pressed again at level 10; one that
            // opened its screen stays known and is not repeated.
            overDialog.TryRefusedAgain();
            FollowLinks(overDialog);
            FollowSources(overDialog);
            FollowShortages(overDialog);
            if (level == 1) Assert.Empty(overDialog.Opened.Except(openToAll));
            // This walker keeps its refusals, so an entry's type is pressed once over all levels,
            // and later rounds reach only types that weren't there before.
            FollowEntries(inCity);
        }
        FollowStory(inCity);
        Judge(overDialog, inCity);
    }

    /// <summary>
    /// Noon on a Sunday, with a guild of the player's own and another city region as the starting
    /// place.
    /// </summary>
    [Fact]
    public void SoItDoesForAGuildsMemberInAnotherRegionOnTheDayOfRest()
    {
        using var stage = new SignedInStage(clock: new TestClock { Time = new(2026, 3, 8, 12, 0, 0) });
        // Needed before FollowLinks, which adds guild tasks only if the player has a guild.
        Client.Guild.CreateGuild("花果山", Client.Guild.DefaultIconID, "", state => Assert.Equal(GuildOperationState.OK, state));
        stage.Run();
        Town.Enter(PortalEnum.LongGong);
        stage.Run(1);
        using Walker overDialog = new(stage, TaskDialog.Show), inCity = new(stage, static () => { });
        FollowLinks(overDialog);
        FollowSources(overDialog);
        FollowEntries(inCity);
        Judge(overDialog, inCity);
    }

    [Fact]
    public void SoItDoesFromAMenuToWhichABattleHasReturned()
    {
        using var stage = new SignedInStage();
        // The walker calls this whenever the screen differs from the one it started from, so the
        // board is rebuilt without a city after a way has led off.
        using var walker = new Walker(stage, () =>
        {
            GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
            stage.Run();
            ArenaBoard.Show();
        });
        FollowLinks(walker);
        Judge(walker);
    }

    [Fact]
    public void NoWayLeadsOutOfABattleAndShopsLeadBackToIt()
    {
        using var stage = new SignedInStage();
        PlayedLevel.Start(1001, 8003);
        // Kept to compare with after the shop is closed: the same menu must be on top again, with
        // no dialog over it.
        var board = UI.Dialog.CurrentMenu;
        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.PVP);
        stage.Run();
        // The refusal must be told in words; a press that is silently ignored would fail here.
        Assert.Contains("先打完这一场，再动身吧", stage.Texts());
        DiamondDialog.Show();
        stage.Run(0.5f);
        Assert.Equal(UIType.Dialog_Diamond, UI.Dialog.CurrentDialog);
        stage.Escape();
        Assert.Equal((board, UIType.None), (UI.Dialog.CurrentMenu, UI.Dialog.CurrentDialog));
        // The battle itself must have outlived the visit to the shop, not just its menu.
        Assert.NotNull(GameManager.ins);
    }

    [Fact]
    public void TheWayBackEndsWhereTheListWasLeft()
    {
        using var stage = new SignedInStage();
        MainUI.Show();
        AchieveTaskDialog.Show();
        AchieveTaskDialog.instance!.ShowAchieveType((int)ChildTaskMode.Activity);
        Assert.Equal(300, ScrollAndReturn(static () => AchieveTaskDialog.instance!.scrollContent));
        DailyTaskDialog.Show();
        DailyTaskDialog.instance!.ChooseTab((int)PageTaskType.Daily);
        Assert.Equal(300, ScrollAndReturn(static () => DailyTaskDialog.instance!.DailyAndGoldAndExp.scrollContent));
        BookBoard.Show();
        Assert.Equal(300, ScrollAndReturn(static () => UI.Dialog.GetBaseUI<BookBoard>(UIType.Menu_Book)!.scrollContent));

        // Takes a function instead of the list, so that the value is read from whatever list is
        // there after the return. If the dialog came back with a new list at its top, this would
        // give 0 and not 300.
        float ScrollAndReturn(Func<LoopListContent> list)
        {
            stage.Run(1);
            list().BarValue = 300;
            HeroListBoard.Show();
            stage.Run(1);
            stage.Escape();
            stage.Run(1);
            return list().BarValue;
        }
    }

    /// <summary>
    /// Tallies are written before the assertion, so they can be read after a failure too. The
    /// faults of all walkers are joined, a line for each, and one run shows them together.
    /// </summary>
    void Judge(params Walker[] walkers)
    {
        foreach (var walker in walkers) output.WriteLine(walker.Tally);
        string faults = string.Join('\n', walkers.SelectMany(static walker => walker.Faults));
        Assert.True(faults == "", faults);
    }

    /// <summary>
    /// One button of each sort serves for all ways. That works because Walker.Follow presses before
    /// it returns, while the button still holds the data of that way.
    /// </summary>
    static void FollowLinks(Walker walker)
    {
        var button = new Node("Way").Add<TaskGoToButton>();
        var recurringButton = new Node("Way").Add<DailyTaskGotoButton>();
        FollowTasks("tasks", Client.Task.GetDisplayTask(TaskMode.NormalTask));
        FollowTasks("achievements", Client.Task.GetDisplayTask(TaskMode.AchieveTask));
        FollowRecurring("daily tasks", Client.DailyTask.GetTask(DailyTaskType.None));
        FollowRecurring("weekly tasks", Client.WeekTask.GetTask());
        FollowTasks("god order", Enum.GetValues<GodOrderTaskMode>().SelectMany(Client.GodOrder.GetTask));
        if (Client.Me.Guild is not null)
            FollowTasks("guild tasks", [.. Client.GuildActivity.GetGuildActivityTask(), .. Client.GuildActivity.GetPersonalActivityTask()]);
        foreach (var activity in Client.Activity.All)
        {
            Follow("activities", activity.Title, activity.GotoViewName, activity.GotoViewArgs);
            FollowTasks("activities' tasks", activity.GetTaskList());
        }
        var days = Client.Carnival.Activity?.DayActivites ?? [];
        FollowTasks("carnival", days.SelectMany(static day => day.ActivityInfos).SelectMany(static entry => entry.GetTaskList()));
        // Leaves out only advice whose feature is locked; advice without a feature passes the
        // pattern as well.
        foreach (var way in Client.Guide.GuideList.Where(static way => way.Func is not { Unlocked: false }))
            Follow("advice", way.Name, way.GotoViewName, way.GotoViewArgs);

        void FollowTasks(string kind, IEnumerable<TaskInfo> tasks)
        {
            foreach (var task in tasks.Where(IsToDo)) Follow(kind, task.Data.Name, task.Data.GotoViewName, task.Data.GotoViewArgs);
        }

        // Screen and arguments make up the key, so two tasks with the same target are pressed
        // once. Names that Screens doesn't have are passed over.
        void Follow(string kind, string name, string screen, string args)
        {
            button.SetData(screen, args, "");
            if (Screens.Has(screen)) walker.Follow(kind, name, screen, args, () => button.OnClick(null!));
        }

        // The key holds the task's state instead of its arguments: a locked and a running task for
        // the same screen are two ways, two running ones are one. LeadsSomewhere is asked only
        // after the task and its target are set.
        void FollowRecurring(string kind, IEnumerable<RecurringTaskInfo> tasks)
        {
            foreach (var task in tasks.Where(IsToDo))
            {
                recurringButton.Task = task;
                recurringButton.SetData(task.Data.GotoViewName, task.Data.GotoViewArgs, "");
                if (!recurringButton.LeadsSomewhere) continue;
                walker.Follow(kind, task.Data.Name, task.Data.GotoViewName, $"again {task.State}", () => recurringButton.OnClick(null!));
            }
        }

        static bool IsToDo(TaskInfo task) => task.State is TaskState.Locked or TaskState.Doing;
    }

    static void FollowSources(Walker walker)
    {
        var row = UI.LoadSceneObject(new Node("Sources"), "UI/Item/Items/GetPlaceListItem")!.Get<GetPlaceListItem>()!;
        foreach (var item in Client.Item)
        {
            var sources = GetPlaceDialog.SourcesOf(item);
            // Once a closed level appears in the list, no open level and no package may follow.
            // Open, open, closed passes; closed, open fails. Without a closed level nothing is
            // left to check.
            var fromFirstClosed = sources.SkipWhile(static source => source is not DropLevel { Unlocked: false });
            Assert.DoesNotContain(fromFirstClosed, static source => source is DropLevel { Unlocked: true } or MallPackageItemInfo);
            foreach (object source in sources)
            {
                // The state decides how many sources are tried: levels once for each pair of
                // openness and kind, shops once for each name, raids once altogether. Pressing
                // every level of every item would repeat the same way.
                var (screen, state) = source switch
                {
                    GuildRaids => (nameof(AdventureLevelBoard), "raid"),
                    DropLevel level => (nameof(GameLevelInfoDialog), $"{level.Unlocked} {level.Info.GetType()}"),
                    ShopSource seller => (nameof(StoreBoard), seller.Shop.Data.Name),
                    MallPackageItemInfo => (nameof(MallPackageInfoDialog), ""),
                    _ => (item.GetWayViewName, ""),
                };
                // The row is shared as well, and has to carry this source before its Open is
                // pressed.
                row.OnSetItemData(0, source);
                walker.Follow("sources", item.Name, screen, state, row.row.Open);
            }
        }
    }

    static void FollowShortages(Walker walker)
    {
        Follow("gold", nameof(MoneyTreeBoard), static () => GameUIInterface.ShowNoGoldTip());
        Follow("gems", nameof(DiamondDialog), static () => GameUIInterface.ShowNoGemTip());
        Follow("gems for a deed", nameof(DiamondDialog), static () => GameUIInterface.ShowNoGemTip("更换昵称", 100));
        Follow("horns", nameof(MallBoard), static () => GameUIInterface.ShowNoHornTip("跨服喇叭不足，前去商城购买？"));

        // The coin is also the state, so both gem tips are tried although they promise the same
        // dialog. If no tip appears, nothing is pressed and the walker's look at the screen
        // decides.
        void Follow(string coin, string screen, Action tell) => walker.Follow("shortages", coin, screen, coin, () =>
        {
            tell();
            UI.Tip.GetBaseUI<NoticeTip>(UIType.Tip_Notice)?.OkButton();
        });
    }

    static void FollowEntries(Walker walker)
    {
        // Copied into a list first, since a press changes the very tree that is being searched.
        foreach (var entry in Studio.Find<MainEntry>(UI.Ins.Node).ToList())
            walker.Follow("entries", entry.GetType().Name, "", entry.GetType().Name, entry.Show);
    }

    /// <summary>
    /// Brings the story to each task in turn and presses only if that task has really become the
    /// current one and is under way; others are skipped. The task's ID in the key keeps steps with
    /// the same target apart.
    /// </summary>
    static void FollowStory(Walker walker)
    {
        foreach (var task in Client.MainTask.GetAllTaskData())
        {
            StoryShortcuts.ComeTo(task.ID);
            // Lets the request pass, so that the task read next is the one just come to.
            walker.Rest();
            if (Client.MainTask.CurTaskInfo is { State: TaskState.Doing } now && now.mTaskData == task)
                walker.Follow("steps of the story", $"{task.ID} {task.Name}", task.GotoViewName, task.ID,
                    static () => TaskInfoDialog.Ins!.GotoNpc());
        }
    }
}
