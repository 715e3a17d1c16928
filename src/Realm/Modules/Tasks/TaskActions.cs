namespace Realm.Modules;

/// <summary>Normal tasks: their counters, which the game keeps, and their rewards.</summary>
sealed class TaskActions : ModuleActions
{
    public void SetTaskStat(string key, JToken value) => Section("Stat").Keep(key, value);

    /// <summary>Gives item rows.</summary>
    public JArray GetTaskReward(int id)
    {
        var task = Tables.Find<Task>(id);
        Check(task is { TaskMode: TaskMode.NormalTask }, "任务不存在");
        Check(!IsRewarded(id), "您已领取过该奖励");
        Check(IsComplete(task), "任务尚未完成");
        Section("Reward")[id] = true;
        Bag.Give(task.Reward);
        return [Bag.Rows];
    }

    bool IsRewarded(int id) => Section("Reward")[id].OptBool(false);

    bool IsComplete(Task task) =>
        Me.Profile.Level >= task.RequireLevel
            && new Condition(Me, Tables, Now).Progress(task.TaskType, task.TaskParam, task.TaskGoal) >= task.TaskGoal
        && (task.RequireTask is not { } before || IsRewarded(before) || Tables.Find<Task>(before) is not { } other || IsComplete(other));

    JObject Section(string name) => Me["Task"].OpenObject(name);

    sealed record Task(int ID, TaskMode TaskMode, int RequireLevel, int? RequireTask, string TaskType, string TaskParam, int TaskGoal,
        Goods[] Reward);
}
