namespace Realm.Modules;

/// <summary>What activities, newcomers' activities and carnivals share: runs, and tasks that are bought instead of claimed.</summary>
abstract class ActivityFamilyActions : TaskFamilyActions
{
    protected const string IsOver = "活动未开启或已结束";

    /// <summary>
    /// The player's progress in one run of something that comes round. It begins anew with each, noting what they had done before.
    /// </summary>
    protected JObject OpenRun(string section, int id, long start)
    {
        const int Hour = 3600;
        var state = Me[section].OpenObject(id);
        long round = start / Hour, held = state["Round"].OptLong(state["Start"].OptLong(0) / Hour); // saved games had "Start" once
        if (held == round && state.Count > 0) return state;
        Me.Rounds.Turn($"{section}.{id}", held, round, state);
        if (state.Count == 0) state["Before"] = Me.Deeds.Of(Period.Ever).Copy();
        state["Round"] = round;
        return state;
    }

    /// <summary>The player's deeds since the run was opened for them.</summary>
    protected JObject SeenIn(JObject run)
    {
        var seen = new JObject();
        foreach (var deed in Me.Deeds.Of(Period.Ever)) seen[deed.Name!] = deed.AsInt() - run["Before"][deed.Name!].OptInt(0);
        return seen;
    }

    protected IEnumerable<ActivityRows.ActivityTask> TasksOf(int activityID) =>
        Tables.All<ActivityRows.ActivityTask>().Where(task => task.ActivityID == activityID);

    protected ExchangeReply Exchange(TaskFamily family, int id)
    {
        var task = FindOffer(family, id, ExchangeChecker.Kind);
        Check(Bought(family, id) < task.TaskGoal, "已达兑换次数上限");
        Bag.Take(ReadGoods(JToken.Parse(task.TaskParam)!.AsArray()));
        var taken = Bag.Rows.Copy().AsArray();
        Bag.Give(task.Reward);
        return new(CountAsBought(family, task, ExchangeChecker.Kind), family.IsRewarded(id), taken, Bag.Rows);
    }

    protected TaskRow FindOffer(TaskFamily family, int id, params string[] types)
    {
        var task = family.Find(id);
        Check(task is not null && types.Contains(task.TaskType), "任务不存在");
        Check(IsOpen(family, task), "任务尚未开启");
        return task;
    }

    // The game can write all of its counters, so what is believed is kept beside them.
    protected static JObject Own(TaskFamily family) => family.State.OpenObject("Own");

    protected static int Bought(TaskFamily family, int id) => Own(family)[id].OptInt(0);

    /// <summary>Gives the new count.</summary>
    protected static int CountAsBought(TaskFamily family, TaskRow task, string kind)
    {
        int count = Bought(family, task.ID) + 1;
        Own(family)[task.ID] = count;
        family.Stat[OfferChecker.KeyOf(task.ID, kind)] = count;
        if (count >= task.TaskGoal) family.State.OpenObject("Reward")[task.ID] = true;
        return count;
    }
}
