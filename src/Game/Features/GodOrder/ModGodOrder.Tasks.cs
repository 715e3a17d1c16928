/*
 * Keeps the tasks of the god order. InitTasks reads the whole table into taskInfoList, while
 * TaskIDList names the ones the player holds, and Dealt joins the two. ReadTasks takes the
 * server's state by disabling all tasks, replacing counters and ids, and enabling what is dealt.
 * RefreshWeeklyTask swaps a single id without such a full round. Red dots climb from a task to
 * Daily or Weekly, then to TaskNotifyMark and NotifyMark.
 */
using OrvPlugin.Data.SQLite;

namespace GameClient;

// The tasks that give the experience. The server deals them and begins them anew.
public sealed partial class ModGodOrder
{
    readonly OrderedDictionary<int, GodOrderTaskInfo> taskInfoList = [];

    public NotifyMark TaskNotifyMark { get; } = new();
    public GodOrderTaskStat Daily { get; } = new(GodOrderTaskMode.DAILY);
    public GodOrderTaskStat Weekly { get; } = new(GodOrderTaskMode.WEEKLY);

    /// <summary>The tasks that the player has now.</summary>
    public HashSet<int> TaskIDList { get; } = [];

    /// <summary>The gems for exchanging a weekly task.</summary>
    public int RefreshTaskCost => Client.System.GetMiscValue<int>("GodOrder.RefreshItemAmount");

    /// <summary>
    /// Null for a number that the table lacks, -1 among them.
    /// </summary>
    public GodOrderTaskInfo? this[int id] => taskInfoList.GetValueOrDefault(id);

    public IEnumerable<GodOrderTaskInfo> GetTask(GodOrderTaskMode mode) => Dealt.Where(task => task.TaskMode == mode);

    /// <summary>As lists show them: what can be claimed, what is under way, the rest.</summary>
    public List<GodOrderTaskInfo> GetTasKInfo(GodOrderTaskMode mode) =>
        [.. GetTask(mode).OrderBy(static task => task.State switch { TaskState.Completed => 0, TaskState.Doing => 1, _ => 2 })];

    /// <summary>Exchanges a weekly task; hears the one that took its place, or -1.</summary>
    public void RefreshWeeklyTask(int id, Action<bool, int>? onDone)
    {
        // Stays -1 if the reply names no task that is new to the player.
        int successor = -1;
        Client.DataPack.Ask("GodOrder", "RefreshWeeklyTask", [id], isDone => onDone?.Invoke(isDone, successor), reply =>
        {
            Client.Me.Gem.SetAmount(reply[1].AsInt());
            foreach (var dealt in reply[0].OptArray())
            {
                // Add fails for ids already held, so what passes is new. Holding 3 and 7 and
                // exchanging 7, a reply of [3, 9] skips 3, makes 9 the successor and drops 7.
                if (dealt.AsInt() == id || !TaskIDList.Add(dealt.AsInt())) continue;
                successor = dealt.AsInt();
                TaskIDList.Remove(id);
                this[id]?.Disable();
                this[successor]?.Enable();
            }
        });
    }

    /// <summary>
    /// Evaluated anew at each use, in the order of the table; a dealt id without a row is passed
    /// over.
    /// </summary>
    IEnumerable<GodOrderTaskInfo> Dealt => taskInfoList.Values.Where(task => TaskIDList.Contains(task.Data.ID));

    void InitTasks(DbAccess db)
    {
        // The kind picks the family whose counters and claims the task shares; any other kind
        // stops the loading.
        db.ReadTable("GodOrderTask", "ID", taskInfoList, row => new TaskData(row) switch
        {
            { TaskMode: TaskMode.DailyTask } data => new(Daily, data),
            { TaskMode: TaskMode.WeeklyTask } data => new(Weekly, data),
            var data => throw new InvalidDataException($"Can't Create TaskChecker with Type :{data.TaskMode}"),
        });
        TaskNotifyMark.SetParentNotify(NotifyMark);
        Daily.NotifyMark.SetParentNotify(TaskNotifyMark);
        Weekly.NotifyMark.SetParentNotify(TaskNotifyMark);
    }

    void ResetTasks()
    {
        taskInfoList.Clear();
        TaskIDList.Clear();
        Daily.Reset();
        Weekly.Reset();
        TaskNotifyMark.Reset();
    }

    /// <summary>Whether the game has counted something today of which the server hasn't heard.</summary>
    bool IsAhead => IsKnown
        && Client.DataPack.FindPack(static pack => pack is { M: "GodOrder", A: "SetDailyTaskStat" or "SetWeeklyTaskStat" }) is not null;

    /// <summary>
    /// Either argument may be null, which leaves that part as it was.
    /// </summary>
    void ReadTasks(JObject? counters, JArray? dealt)
    {
        DisableTask();
        // While a counter report still waits to be sent, the local counts are newer, and the
        // server's would undo them.
        if (counters is not null && !IsAhead)
        {
            Daily.State = counters.OpenObject("DailyTask");
            Weekly.State = counters.OpenObject("WeeklyTask");
        }
        if (dealt is not null)
        {
            TaskIDList.Clear();
            TaskIDList.UnionWith(dealt.Select(static id => id.AsInt()));
        }
        // Comes last, because Enable looks up in the family's State whether a task was already
        // claimed.
        EnableTask();
    }

    void EnableTask() { foreach (var task in Dealt) task.Enable(); }
    /// <summary>
    /// Goes through the whole table, since OnNewDay empties TaskIDList first and Dealt would then
    /// find nothing to disable.
    /// </summary>
    void DisableTask() { foreach (var task in taskInfoList.Values) task.Disable(); }
    void CheckTasks()
    {
        foreach (var task in Dealt) task.CheckState();
    }
}
