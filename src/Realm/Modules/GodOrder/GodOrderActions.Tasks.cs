namespace Realm.Modules;

// The tasks of the pass: some are dealt for each day and week, and go with them.
sealed partial class GodOrderActions
{
    public void SetDailyTaskStat(string key, JToken value) => DayTasks.Stat.Keep(key, value);
    public void SetWeeklyTaskStat(string key, JToken value) => WeekTasks.Stat.Keep(key, value);

    /// <summary>Gives item rows.</summary>
    [Feature(Func)]
    public JArray GetTaskReward(int id)
    {
        CheckSeason();
        Pay(DayTasks.Find(id) is null ? WeekTasks : DayTasks, id);
        return [Bag.Rows];
    }

    /// <summary>Gives all tasks that the player has now, and their gems.</summary>
    [Feature(Func)]
    public JArray RefreshWeeklyTask(int id)
    {
        var week = WeekTasks;
        Check(week.Find(id) is not null, "任务不存在");
        Check(!week.IsRewarded(id), "已完成的任务不能更换");
        var others = Array.FindAll(Offered(TaskMode.WeeklyTask), task => week.Find(task.ID) is null);
        Check(others.Length > 0, "没有可以更换的任务了");
        Bag.Take(ItemType.Gem, Tables.Number("GodOrder.RefreshItemAmount"));
        int successor = others[Random.Next(others.Length)].ID;
        week.State["Dealt"] = JArray.From(week.Rows, task => task.ID == id ? successor : task.ID);
        return [DealtIDs, Bag.AmountOf(ItemType.Gem)];
    }

    TaskFamily DayTasks => Family(Me.Today, Period.Day, TaskMode.DailyTask, "GodOrder.DailyTasks");
    TaskFamily WeekTasks => Family(Me.Week, Period.Week, TaskMode.WeeklyTask, "GodOrder.WeeklyTasks");
    JArray DealtIDs => JArray.From(DayTasks.Rows.Concat(WeekTasks.Rows), static task => task.ID);

    TaskFamily Family(JObject counters, Period period, TaskMode mode, string countKey)
    {
        var state = counters.OpenObject("GodOrder");
        if (state["Dealt"] is not JArray dealt) state["Dealt"] = dealt = Deal(mode, Tables.Number(countKey));
        return new([.. dealt.Select(id => Tables.Find<GodOrderTask>(id.AsInt())).OfType<TaskRow>()], state, Me.Deeds.Of(period));
    }

    // By the player and the day rather than by lot: a refused request takes the deal back, and the next has to come out the same.
    JArray Deal(TaskMode mode, int count)
    {
        var tasks = Offered(mode);
        new Random(Me.ID * 7919 + (int)(Request.Realm.Calendar.NextDay(Now) / GameCalendar.Day)).Shuffle(tasks);
        return JArray.From(tasks.Take(count), static task => task.ID);
    }

    // Who hasn't opened the god order yet gets those that open with it. Nobody has to raise skills further than they can rise.
    GodOrderTask[] Offered(TaskMode mode)
    {
        var all = Array.FindAll(Tables.All<GodOrderTask>(), task => task.TaskMode == mode);
        int level = Math.Max(Me.Profile.Level, all.Min(static task => task.RequireLevel));
        return Array.FindAll(all, task => task.RequireLevel <= level
            && (task.TaskType != "UpgradeSkill" || task.TaskGoal <= My<HeroActions>().SkillLevelsLeft));
    }

    sealed record GodOrderTask(int ID, int RequireLevel, int? RequireTask, string TaskType, string TaskParam, int TaskGoal, int? TaskScore,
        Goods[] Reward, TaskMode TaskMode) : TaskRow(ID, RequireLevel, RequireTask, TaskType, TaskParam, TaskGoal, TaskScore, Reward);
}
