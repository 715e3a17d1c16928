/*
 * Runs the weekly tasks on top of RecurringTaskModule, which enables them, sums their score and
 * starts them anew. Table rows become WeekTaskInfo objects, whose counters live in the player's
 * weekly values and are written through WeekTaskStat. A counter of days also keeps a flag in the
 * daily values under its task's number, so that it moves once a day, and the server's reply
 * confirms or undoes that step. A claimed reward sends an event on which the score boxes look at
 * the week's score again.
 */
using OrvPlugin.Data.SQLite;
using OrvPlugin.Pack;

namespace GameClient;

public sealed partial class Client
{
    public static ModWeekTask WeekTask => Find<ModWeekTask>();
}

/// <summary>The tasks of the week with their score.</summary>
public sealed class ModWeekTask : RecurringTaskModule<WeekTaskInfo>
{
    readonly OrderedDictionary<int, WeekTaskData> taskDataList = [];

    public int WeekScoreGet => Score;
    public int FinishedWeekTask => Finished;

    /// <summary>All but the boxes, as they stand now.</summary>
    public List<WeekTaskInfo> GetTask() => Checked(static task => !task.Data.IsScoreBox);

    /// <summary>The task that counts days with this counter, or null.</summary>
    public WeekTaskInfo? FindCountingDays(string key) => All.FirstOrDefault(task =>
        task is { Data: WeekTaskData { Unit: WeekTaskData.TaskUnit.Day }, TaskChecker: CountingChecker counter } && counter.StatKey == key);

    public override void InitData(DbAccess db) => db.ReadTable("WeekTask", "ID", taskDataList, static row => new(row));
    public override void OnNewWeek() => BeginAnew();
    public override void ResetData() => taskDataList.Clear();

    protected override JToken Rewarded => Client.System.WeeklyValue["WeekTask"]["Reward"];

    /// <summary>
    /// Rows of another mode stay in taskDataList but never become tasks, so they add nothing to the
    /// score and can't be found by number.
    /// </summary>
    protected override IEnumerable<WeekTaskInfo> MakeTasks() =>
        taskDataList.Values.Where(static data => data.TaskMode == TaskMode.WeeklyTask).Select(static data => new WeekTaskInfo(data));
}

/// <summary>A row of the table "WeekTask".</summary>
public sealed class WeekTaskData(SqlReader row) : RecurringTaskData(row)
{
    /// <summary>What is counted: the days on which something was done, or each time.</summary>
    public enum TaskUnit { None = -1, Day, Time }

    /// <summary>
    /// An empty cell has to become None and not the default 0, which is Day and would hold the
    /// counter to one step a day.
    /// </summary>
    public TaskUnit Unit { get; } = (TaskUnit?)row.GetNullable<int>("Unit") ?? TaskUnit.None;
}

public sealed class WeekTaskInfo : RecurringTaskInfo
{
    public WeekTaskInfo(WeekTaskData data) : base(data) => CreateChecker();

    public override void Enable()
    {
        NotifyMark.SetParentNotify(Client.DailyTask.WeekTaskNotifyMark);
        base.Enable();
    }

    protected override ITaskStat Stat => WeekTaskStat.Create();
    protected override TaskInfo? FindInFamily(int id) => Client.WeekTask[id];

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("Task", Data.IsScoreBox ? "GetWeekActiveTaskReward" : "GetWeekTaskReward", [Data.ID], onDone, onReply);

    /// <summary>
    /// The base call reads level and experience from the reply for boxes alone; the event goes out
    /// for tasks and boxes alike.
    /// </summary>
    protected override void OnRewarded(JArray reply)
    {
        base.OnRewarded(reply);
        Client.EventMgr.SendEvent(EventEnum.WeeklyTask_GetReward, []);
    }
}

/// <summary>The counters of the week. One that counts days takes a single step on each.</summary>
public sealed class WeekTaskStat : ReportedTaskStat
{
    static readonly WeekTaskStat ins = new();

    /// <summary>
    /// Looked up at each use instead of being held, so counters are read from whatever weekly
    /// values are current.
    /// </summary>
    public override JObject Root => Client.System.WeeklyValue.OpenObject("WeekTask").OpenObject("Stat");

    public static WeekTaskStat Create() => ins;

    /// <summary>
    /// For a counter of days the given value is ignored. With progress 2, a first call today with 5
    /// stores 3, and a second call today changes nothing.
    /// </summary>
    public override void SetStat(string key, object value)
    {
        if (Client.WeekTask.FindCountingDays(key) is not { } task) base.SetStat(key, value);
        else if (!Client.System.DailyValue[task.Data.ID].OptBool(false))
        {
            // Set before the reply is known, so further calls while it is pending don't add a
            // step.
            Client.System.DailyValue[task.Data.ID] = true;
            base.SetStat(key, task.Progress + 1);
        }
    }

    protected override PackItem Report(string key, JToken value)
    {
        // A late reply finds the old ones.
        var week = Root;
        var today = Client.System.DailyValue;
        var task = Client.WeekTask.FindCountingDays(key);
        // A counter of single times gets no callback, so its reply changes nothing here.
        return new() { M = "Task", A = "SetWeekTaskStat", P = [key, value], CallBack = task is null ? null : TakeDays };

        void TakeDays(PackItem pack)
        {
            // On success the server's count replaces the local one. On failure the step is taken
            // back: 3 was sent, so 2 is stored, and the cleared flag lets the day be counted on a
            // later try.
            week[key] = pack.Success ? pack.Msg[0].AsInt() : value.AsInt() - 1;
            today[task.Data.ID] = pack.Success;
            task.CheckState();
        }
    }
}
