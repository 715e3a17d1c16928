/*
 * Stages the task dialogs for pictures and supplies the shortcuts that prepare a player for them.
 * The samples open one dialog with made-up rewards; the sheets sign in, raise counters or claim a
 * reward, then open a dialog, move to a tab or an entry, let the studio run and shoot.
 * TaskShortcuts keeps two sides in step: it changes the client's counters or day and sends a
 * "TaskShortcut" request, which TaskShortcutActions answers by changing the realm's own record.
 */
namespace Game.Tests.Features;

static class TaskSamples
{
    [SampleOf(typeof(AchieveTip))] static void Announce() => AchieveTip.Show("事事有回音");
    [SampleOf(typeof(TaskGetRewardDialog))] static void ShowFound() => TaskGetRewardDialog.Show([.. Goods]);
    [SampleOf(typeof(TaskRewardListDialog))] static void ListRewards() => TaskRewardListDialog.Show("签到奖励", Goods);

    /// <summary>
    /// Builds a new list of seven rewards, 1200 of each, at each access, so a dialog that alters
    /// its list leaves the other samples untouched.
    /// </summary>
    static List<RewardItemInfo> Goods =>
        [.. new[] { 10100, 10200, 30100, 30400, 50101, 60101, 60102 }.Select(id => new RewardItemInfo(id, 1200))];

    [Sheet]
    static void Ledger(Studio studio)
    {
        studio.SignIn();
        TaskShortcuts.Do(DailyTaskStat.Create(), ("PlayCampaign", 10), ("UseSweep", 5), ("UpgradeSkill", 3), ("PlayElite", 1));
        TaskShortcuts.Do(WeekTaskStat.Create(), ("PlayCampaign", 100), ("UseSweep", 12));
        studio.Run(0.2f);
        // These claims come after the counters were raised and before the dialog opens, so the
        // pages show rewarded tasks beside open ones.
        foreach (int id in new[] { 700001, 700003, 700091 })
        {
            Client.DailyTask[id]!.GetReward((isDone, _) => Assert.True(isDone));
            studio.Run(0.2f);
        }
        DailyTaskDialog.Show();
        foreach (var page in new[] { PageTaskType.Recommend, PageTaskType.Daily, PageTaskType.Weekly, PageTaskType.FindBack })
        {
            // This has to wait for the last tab: it takes away today's daily tasks, which the
            // Daily picture still needs.
            if (page == PageTaskType.FindBack) TaskShortcuts.MakeYesterday();
            studio.Run(0.5f);
            DailyTaskDialog.instance!.ChooseTab((int)page);
            studio.Run(1);
            studio.Shoot($"{page}");
            if (page != PageTaskType.Daily) continue;
            DailyTaskDialog.instance.DailyAndGoldAndExp.scrollContent.Index = 99;
            studio.Run(1);
            studio.Shoot("paid");
        }
    }

    [Sheet]
    static void TaskStars(Studio studio)
    {
        studio.SignIn();
        TaskShortcuts.Do(DailyTaskStat.Create(), ("PlayCampaign", 10));
        DailyTaskDialog.Show();
        DailyTaskDialog.instance!.ChooseTab((int)PageTaskType.Daily);
        studio.Run(1);
        ((TaskSlip)DailyTaskDialog.instance.DailyAndGoldAndExp.scrollContent.GetItem(0)!).Receive();
        studio.Strip(shots: 4, every: 0.5f);
    }

    [Sheet]
    static void Honors(Studio studio)
    {
        studio.SignIn();
        Client.Task[901011]!.GetReward(null);
        studio.Run(0.2f);
        AchieveTaskDialog.Show();
        AchieveTaskDialog.instance!.ShowAchieveType((int)ChildTaskMode.Culture);
        studio.Run(1);
        studio.Shoot("near");
        // Indices begin at zero, so a list of 12 honors is scrolled to 11.
        AchieveTaskDialog.instance.scrollContent.Index = AchieveTaskDialog.instance.scrollContent.GetDataLength() - 1;
        studio.Run(1);
        studio.Shoot("far");
        AchieveHonorDialog.Show();
        AchieveHonorDialog.instance!.SelectData(1);
        studio.Run(1);
        studio.Shoot("frames");
    }
}

/// <summary>Lets a signed-in player have done things.</summary>
static class TaskShortcuts
{
    /// <summary>Sets counters of a family, and has the realm believe that it saw as much.</summary>
    public static void Do(ITaskStat family, params (string Key, int Times)[] deeds)
    {
        foreach (var (key, times) in deeds)
        {
            // The realm hears of the deed as well as the client, because it grants rewards by what
            // it has seen itself and not by the counter that the client reports.
            Client.DataPack.Ask("TaskShortcut", "See", [key, times], Assert.True);
            family.SetStat(key, times);
        }
        // The returned tasks are dropped. The calls are made for their effect on the three
        // families, whichever of them was passed in.
        Client.DailyTask.GetTask(DailyTaskType.None);
        Client.WeekTask.GetTask();
        Client.Task.GetTask(TaskMode.AchieveTask);
    }

    /// <summary>Makes today's daily tasks those of yesterday, while the clock stays.</summary>
    public static void MakeYesterday() => Client.DataPack.Ask("TaskShortcut", "MakeYesterday", null, Assert.True, _ =>
    {
        Client.System.DailyValue.Remove("DailyTask");
        Client.DailyTask.OnNewDay();
    });
}

/// <summary>
/// Request names and parameters are matched to these methods, so [key, times] must keep the order
/// of See's parameters.
/// </summary>
sealed class TaskShortcutActions : Realm.Actions.ModuleActions
{
    public void See(string key, int times) => Me.Deeds.Add(key, times);

    public void MakeYesterday()
    {
        Me.Yesterday["Level"] = Me.Profile.Level;
        Me.KeepAsYesterday();
        // Removed last, so that KeepAsYesterday still finds the day's tasks in Today.
        Me.Today.Remove("DailyTask");
    }
}
