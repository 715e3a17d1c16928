using OrvPlugin.Data.SQLite;
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>On which page a daily task stands besides that of all: gold, experience or both.</summary>
public enum DailyTaskType { None, Gold, Exp, All }

/// <summary>A row of the table "DailyTask".</summary>
public sealed class DailyTaskData(SqlReader row) : RecurringTaskData(row)
{
    readonly List<ItemAmount> findRewards = row.ItemAmounts("FindReward{0}_ID", "FindReward{0}_Amount", 1, 2);

    public DailyTaskType DailyTaskType { get; } = (DailyTaskType)row.OptValue<int>("DailyTaskType");

    /// <summary>What finding it back brings where no level is replayed, and the gems for each missing step.</summary>
    public List<ItemAmount> findRewardList => AtLevel(findRewards);
    public int FindCost { get; } = row.OptValue<int>("FindCost");

    /// <summary>A meal waits at its hours and asks for nothing else.</summary>
    public bool IsMeal => TaskType == "DailyTime";

    public bool IsOn(DailyTaskType page) => page == DailyTaskType.None || DailyTaskType == page || DailyTaskType == DailyTaskType.All;
}

public sealed class DailyTaskInfo : RecurringTaskInfo
{
    public DailyTaskInfo(DailyTaskData data) : base(data) => CreateChecker();

    public DailyTaskData dailyTask => (DailyTaskData)Data;

    /// <summary>Its red dots on the pages of gold and of experience.</summary>
    public NotifyMark NotifyMark2 { get; } = new();
    public NotifyMark NotifyMark3 { get; } = new();

    public override void Enable()
    {
        NotifyMark.SetParentNotify(Client.DailyTask.DailyNotifyMark);
        if (Data.IsScoreBox || dailyTask.IsOn(DailyTaskType.Gold)) NotifyMark2.SetParentNotify(Client.DailyTask.GoldNotifyMark);
        if (Data.IsScoreBox || dailyTask.IsOn(DailyTaskType.Exp)) NotifyMark3.SetParentNotify(Client.DailyTask.ExpNotifyMark);
        NotifyMark.OnChange += NotifyMark2.ChangeNotify; // until Disable resets the mark
        NotifyMark.OnChange += NotifyMark3.ChangeNotify;
        base.Enable();
    }

    protected override ITaskStat Stat => DailyTaskStat.Create();
    protected override TaskInfo? FindInFamily(int id) => Client.DailyTask[id];

    protected override void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("Task", "GetDailyTaskReward", [Data.ID, Data.IsScoreBox], onDone, onReply);

    protected override void OnRewarded(JArray reply)
    {
        base.OnRewarded(reply);
        if (TaskChecker is AtVIPLevelChecker) TaskChecker.SetStat(AtVIPLevelChecker.TakenKey, 1);
        Client.EventMgr.Send(new TaskRewarded(Data.ID) { What = EventEnum.Task_GetDailyTaskReward });
    }
}

/// <summary>The counters of the day.</summary>
public sealed class DailyTaskStat : ReportedTaskStat
{
    static readonly DailyTaskStat ins = new();

    public override JObject Root => Client.System.DailyValue.OpenObject("DailyTask").OpenObject("Stat");

    public static DailyTaskStat Create() => ins;

    protected override PackItem Report(string key, JToken value) => new() { M = "Task", A = "SetDailyTaskStat", P = [key, value] };
}
