using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTask Task => Find<ModTask>();
}

/// <summary>The player's normal tasks and achievements.</summary>
public sealed partial class ModTask : ClientModule
{
    readonly OrderedDictionary<int, TaskData> taskDataList = [];
    readonly OrderedDictionary<int, TaskInfo> taskInfoList = [];

    /// <summary>The red dots of the normal tasks, and of the daily ones.</summary>
    public NotifyMark TaskNotifyMark { get; private set; } = new();
    public NotifyMark DailyTaskNotifyMark { get; private set; } = new();

    /// <summary>The daily tasks rewarded today: their number, and their scores together.</summary>
    [NotASetting] public int FinishedDailyTask { get; set; }
    [NotASetting] public int DailyScoreGet { get; set; }

    /// <summary>The counters of normal tasks; null before the player is in the game.</summary>
    [NotASetting] public JObject? StatValue { get; set; }

    /// <summary>The scores of all achievements together.</summary>
    public int AchieveTotalScore => GetTask(TaskMode.AchieveTask).Sum(static task => task.Data.ScoreGet);

    /// <summary>The player's task of this number, or null.</summary>
    public TaskInfo? this[int taskID] => taskInfoList.GetValueOrDefault(taskID);

    public IEnumerator<TaskInfo> GetEnumerator() => taskInfoList.Values.GetEnumerator();
    public TaskData? GetTaskData(int taskID) => taskDataList.GetValueOrDefault(taskID);
    public SystemFunc? GetFunc(TaskMode mode) => Client.FuncMgr.GetFunc($"Task.{mode}");

    /// <summary>The tasks of a family: those that lists show, all, and those of one page; completed ones first.</summary>
    public List<TaskInfo> GetDisplayTask(TaskMode mode) => throw new NotImplementedException();
    public List<TaskInfo> GetTask(TaskMode mode) => throw new NotImplementedException();
    public List<TaskInfo> GetChildTask(TaskMode mode, ChildTaskMode childMode) => throw new NotImplementedException();

    public override void InitData(DbAccess db)
    {
        DailyTaskNotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        db.ReadTable("Task", "ID", taskDataList, static row => new(row));
    }

    public override void ResetData()
    {
        (TaskNotifyMark, DailyTaskNotifyMark) = (new(), new());
        taskDataList.Clear();
        TaskChecker.ClearRegistedChecker();
    }
}
