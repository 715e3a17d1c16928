/*
 * Holds the rows of the task table and, built from them, the player's own normal tasks and
 * achievements with their states. InitData reads the rows, then InitInfo makes the tasks, applies
 * what the server has kept and enables them; ResetInfo drops the player's part and ResetData the
 * rows. Lists for the screens check their tasks anew on each request. NormalTaskStat reads and
 * writes its counters in StatValue.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTask Task => Find<ModTask>();
}

/// <summary>The player's normal tasks and achievements: the rows of the table "Task".</summary>
public sealed partial class ModTask : ClientModule
{
    readonly OrderedDictionary<int, TaskData> taskDataList = [];
    /// <summary>
    /// Holds only normal tasks and achievements, so a number may have a row in taskDataList and no
    /// task here.
    /// </summary>
    readonly OrderedDictionary<int, TaskInfo> taskInfoList = [];

    /// <summary>The red dot of the normal tasks.</summary>
    public NotifyMark TaskNotifyMark { get; private set; } = new();

    /// <summary>The counters of normal tasks; null before the player is in the game.</summary>
    [NotASetting] public JObject? StatValue { get; set; }

    /// <summary>The scores of all achievements together.</summary>
    public int AchieveTotalScore => GetTask(TaskMode.AchieveTask).Sum(static task => task.Data.ScoreGet);

    /// <summary>The player's task of this number, or null.</summary>
    public TaskInfo? this[int taskID] => taskInfoList.GetValueOrDefault(taskID);

    public IEnumerator<TaskInfo> GetEnumerator() => taskInfoList.Values.GetEnumerator();
    public TaskData? GetTaskData(int taskID) => taskDataList.GetValueOrDefault(taskID);
    public SystemFunc? GetFunc(TaskMode mode) => Client.FuncMgr.GetFunc($"Task.{mode}");

    /// <summary>The tasks of a family that lists show, completed ones first.</summary>
    public List<TaskInfo> GetDisplayTask(TaskMode mode)
    {
        // A missing function counts as locked, which hides the card tasks.
        bool hasCards = Client.FuncMgr.GetFunc("MonthCard") is { Unlocked: true };
        return CompletedFirst(task => task.Data.TaskMode == mode && task.ShouldDisplay
            && (hasCards || task.Data.TaskType is not ("MonthCard" or "ExtremeCard" or "StaminaCard")));
    }

    /// <summary>All tasks of a family, as they stand now.</summary>
    public List<TaskInfo> GetTask(TaskMode mode)
    {
        var tasks = taskInfoList.Values.Where(task => task.Data.TaskMode == mode).ToList();
        foreach (var task in tasks) task.TaskChecker.Check();
        return tasks;
    }

    /// <summary>Those of one page, completed ones first.</summary>
    public List<TaskInfo> GetChildTask(TaskMode mode, ChildTaskMode childMode) =>
        CompletedFirst(task => task.Data.TaskMode == mode && task.Data.ChildMode == childMode);

    public override void InitData(DbAccess db) => db.ReadTable("Task", "ID", taskDataList, static row => new(row));

    public override void InitInfo(JObject json)
    {
        foreach (var data in taskDataList.Values)
            if (data.TaskMode == TaskMode.NormalTask) taskInfoList.Add(data.ID, new NormalTaskInfo(data));
            else if (data.TaskMode == TaskMode.AchieveTask) taskInfoList.Add(data.ID, new AchieveTaskInfo(data));
        // Filled before the tasks are enabled: while it is null, NormalTaskStat works on a new
        // empty object at each access, and a counter set there is lost.
        StatValue = json["Task"].OptObject()["Stat"].OptObject();
        MarkRewarded(json["Task"].OptObject()["Reward"].OptObject());
        MarkRewarded(json["Achieve"].OptObject()["Reward"].OptObject());
        Hear(CheckTasks, EventEnum.Player_LevelUp);
        foreach (var task in taskInfoList.Values) task.Enable();
    }

    public override void ResetInfo()
    {
        // Comes before Clear, after which the tasks could no longer be reached from here.
        foreach (var task in taskInfoList.Values) task.Disable();
        taskInfoList.Clear();
        StatValue = null;
    }

    public override void ResetData()
    {
        TaskNotifyMark = new();
        taskDataList.Clear();
        TaskChecker.ClearRegistedChecker();
    }

    /// <summary>
    /// Takes pairs such as "12": true. A key that isn't a number is logged and passed over; a false
    /// value, or a number without a task, changes nothing.
    /// </summary>
    void MarkRewarded(JObject rewarded)
    {
        foreach (string id in rewarded.Keys)
            if (!int.TryParse(id, out int number)) Log.Error($"\"{id}\" is no task");
            else if (rewarded[id].OptBool(false)) this[number]?.SetState(TaskState.Rewarded);
    }

    /// <summary>
    /// Runs at each level-up, over normal tasks and achievements alike.
    /// </summary>
    void CheckTasks()
    {
        foreach (var task in taskInfoList.Values) task.CheckState();
    }

    List<TaskInfo> CompletedFirst(Func<TaskInfo, bool> isWanted)
    {
        var tasks = taskInfoList.Values.Where(isWanted).ToList();
        // Checked before sorting, as the order depends on the state; the filter has already run by
        // then.
        foreach (var task in tasks) task.TaskChecker.Check();
        // False sorts before true, so completed tasks lead. The sort is stable and leaves both
        // groups in the order of taskInfoList.
        return [.. tasks.OrderBy(static task => task.State != TaskState.Completed)];
    }
}
