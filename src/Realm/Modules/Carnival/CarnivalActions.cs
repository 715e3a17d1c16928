namespace Realm.Modules;

/// <summary>A newcomer's first week is a carnival of their own; afterwards they join those that come round for all.</summary>
sealed class CarnivalActions : ActivityFamilyActions
{
    /// <summary>
    /// Takes [number, version], with a third element to ask for the progress. Gives the carnival unless it is unchanged, the progress,
    /// and whether there is a carnival.
    /// </summary>
    public CarnivalReply GetCarnival(JArray held)
    {
        if (Shown is not var (carnival, run)) return new([], [], false);
        var state = StateIn(carnival, run);
        var changed = Versions.Changes([held], [Describe(carnival, run)])[carnival.ID].OptObject();
        return new(changed.Copy().AsObject(), changed.Count > 0 || held.Count > 2 ? DescribeProgress(state) : [], true);
    }

    public void SetTaskStat(int id, int day, string key, JToken value) => DayOf(id, day).Stat.Keep(key, value);

    /// <summary>Gives item rows.</summary>
    public JArray GetTaskReward(int id, int day, int entry, int taskID)
    {
        Pay(EntryOf(id, day, entry), taskID);
        Me.Deeds.Add(FinishTaskChecker.KeyOf(ActivityType.OpenServer));
        return [Bag.Rows];
    }

    public JArray Exchange(int id, int day, int entry, int taskID) => Exchange(EntryOf(id, day, entry), taskID);

    /// <summary>Gives item rows and the reward.</summary>
    public JArray GetMainReward(int id)
    {
        var (carnival, run, state) = Find(id);
        int claimed = ClaimsIn(state).Count();
        Check(Now >= run.End, "活动结束时可以领取奖励");
        Check(!state["Main"].OptBool(false), "奖励已领取");
        Check(claimed > 0, "当前无奖励可以领取");
        state["Main"] = true;
        Goods[] reward = [new(carnival.ItemID, claimed * carnival.ForEachTask)];
        Bag.Give(reward);
        return [Bag.Rows, Goods.Write(reward)];
    }

    (Carnival Carnival, Run Run)? Shown
    {
        get
        {
            long busyUntil = 0; // nobody is let into the middle of a carnival that began during their own
            foreach (var carnival in Tables.All<Carnival>())
            {
                var run = carnival.When?.Latest(Now) ?? FirstDays;
                if (run.Start >= busyUntil && Now < ShownUntil(carnival, run)) return (carnival, run);
                busyUntil = ShownUntil(carnival, run);
            }
            return null;
        }
    }

    Run FirstDays => new(0, CarnivalDayActivity.StartOf(1, Me.Profile.CreateAt),
        CarnivalDayActivity.StartOf(Tables.All<CarnivalEntry>().Max(static entry => entry.Day) + 1, Me.Profile.CreateAt));

    static long ShownUntil(Carnival carnival, Run run) => run.End + carnival.DaysToClaim * GameCalendar.Day;

    (Carnival Carnival, Run Run, JObject State) Find(int id) => Shown is var (carnival, run) && carnival.ID == id
        ? (carnival, run, StateIn(carnival, run)) : throw Refusal.Because(IsOver);

    // A player's own has only one run, though a clock that is put right moves its beginning.
    JObject StateIn(Carnival carnival, Run run) => OpenRun("_Carnival", carnival.ID, carnival.When is null ? 0 : run.Start);

    // All entries of a day are one family, since they share its counters; so no two of their tasks have the same number.
    TaskFamily DayOf(int id, int day)
    {
        var (_, run, state) = Find(id);
        var entries = Array.FindAll(Tables.All<CarnivalEntry>(), entry => entry.Day == day);
        Check(entries.Length > 0 && run.IsOn(Now) && Now >= CarnivalDayActivity.StartOf(day, run.Start), IsOver);
        return new(entries.SelectMany(entry => TasksOf(entry.ID)), state.OpenObject("Days").OpenObject(day), SeenIn(state));
    }

    TaskFamily EntryOf(int id, int day, int entry)
    {
        Check(Tables.Find<CarnivalEntry>(entry)?.Day == day, "任务不存在");
        return DayOf(id, day) with { Rows = TasksOf(entry) };
    }

    IEnumerable<string> ClaimsIn(JObject state) =>
        from entry in Tables.All<CarnivalEntry>()
        from task in TasksOf(entry.ID)
        where state.Get($"Days.{entry.Day}.Reward.{task.ID}").OptBool(false)
        select $"{entry.Day}|{entry.ID}|{task.ID}";

    JObject DescribeProgress(JObject state)
    {
        JObject counters = new(), claims = new() { ["Main"] = state["Main"].OptBool(false) };
        foreach (var day in state["Days"].OptObject()) counters[day.Name!] = day["Stat"].OptObject().Copy();
        foreach (string claim in ClaimsIn(state)) claims[claim] = true;
        return new() { ["Stat"] = counters, ["Reward"] = claims };
    }

    JObject Describe(Carnival carnival, Run run)
    {
        var days = new JObject();
        foreach (var entry in Tables.All<CarnivalEntry>())
        {
            var day = days.OpenObject(entry.Day);
            day["ListID"] = entry.Day;
            day["ListName"] = entry.DayName;
            day.OpenObject("Task")[entry.ID] = new JObject
            {
                ["ID"] = entry.ID, ["Name"] = entry.Name, ["TaskList"] = ActivityRows.ActivityTask.Describe(TasksOf(entry.ID)),
            };
        }
        return new()
        {
            ["ID"] = carnival.ID, ["Title"] = carnival.Title, ["Detail"] = carnival.Detail, ["ItemID"] = carnival.ItemID, ["List"] = days,
            ["StartTime"] = run.Start, ["EndTime"] = run.End, ["ShowTimeBegin"] = run.Start, ["ShowTimeEnd"] = ShownUntil(carnival, run),
        };
    }

    sealed record Carnival(int ID, Schedule? When, int DaysToClaim, string Title, int ItemID, int ForEachTask, string Detail);
    sealed record CarnivalEntry(int ID, int Day, string DayName, string Name);
}
