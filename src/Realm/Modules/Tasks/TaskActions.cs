namespace Realm.Modules;

/// <summary>Normal, daily and weekly tasks: their counters, which the game keeps, and their rewards.</summary>
sealed partial class TaskActions : TaskFamilyActions
{
    public void SetTaskStat(string key, JToken value) => Me["Task"].OpenObject("Stat").Keep(key, value);
    public void SetDailyTaskStat(string key, JToken value) => Daily.Stat.Keep(key, value);

    /// <summary>Gives what is kept: a counter of days takes one step on each, whatever the game says.</summary>
    public JArray SetWeekTaskStat(string key, JToken value)
    {
        var days = Tables.All<WeekTask>().FirstOrDefault(task =>
            task.Unit == WeekTaskData.TaskUnit.Day && Conditions.KeyOf(task.TaskType, task.TaskParam) == key);
        if (days is null) Weekly.Stat.Keep(key, value);
        else if (!Me.Today[days.ID].OptBool(false))
        {
            Weekly.Stat[key] = Weekly.Stat[key].OptInt(0) + 1;
            Me.Today[days.ID] = true;
        }
        return [Weekly.Stat[key].IsValid ? Weekly.Stat[key].Copy() : 0];
    }

    /// <summary>Gives item rows.</summary>
    public JArray GetTaskReward(int id)
    {
        Pay(Normal, id);
        return [Bag.Rows];
    }

    /// <summary>The row knows whether it is a box.</summary>
    [Feature("Task.DailyTask")]
    public TaskRewardReply GetDailyTaskReward(int id, bool isScoreBox)
    {
        Pay(Daily, id);
        Me.Deeds.Add("FinishDailyTask");
        return RowsAndLevel;
    }

    [Feature("Task.DailyTask")]
    public TaskRewardReply GetWeekTaskReward(int id)
    {
        Pay(Weekly, id);
        return RowsAndLevel;
    }

    [Feature("Task.DailyTask")]
    public TaskRewardReply GetWeekActiveTaskReward(int id) => GetWeekTaskReward(id);

    TaskRewardReply RowsAndLevel => new(Bag.Rows, Me.Profile.AdvancedLevel, Me.Profile.AdvancedExp);
}
