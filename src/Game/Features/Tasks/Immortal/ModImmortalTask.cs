using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModImmortalTask ImmortalTask => Find<ModImmortalTask>();
}

/// <summary>Journeys on which heroes are sent for some hours, and from which they bring goods and honour.</summary>
public sealed class ModImmortalTask : ClientModule
{
    const float LookSeconds = 2;

    readonly Dictionary<int, ImmortalTaskData> taskDataList = [];
    readonly Dictionary<int, ImmortalHeroType> heroType = [];
    readonly List<ImmortalTaskInfo> taskInfoList = [];
    long lastTime;
    bool send;

    /// <summary>Hears that the tasks were replaced at their hour; they are only asked for while somebody listens.</summary>
    public event Action? OnAutoRefresh;

    /// <summary>Lit while a reward waits or new tasks are due.</summary>
    public NotifyMark NotifyMark { get; private set; } = new();

    [NotASetting] public ImmortalRules Rules { get; private set; } = null!;

    /// <summary>What an hour pays, by the numbers that tasks name.</summary>
    public Dictionary<int, ItemAmount> TaskReward { get; } = [];

    /// <summary>The completed ones, those under way and those that wait, each with the longest first.</summary>
    public List<ImmortalTaskInfo> TaskInfoList =>
        [.. taskInfoList.OrderBy(static task => task.GetState()).ThenByDescending(static task => task.Data.Duration)];

    public bool IsAutoRefresh => lastTime < Rules.LastRefresh(Client.System.NowTimeStamp);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("ImmortalTask");
    public ImmortalTaskData GetTaskData(int id) => taskDataList[id];
    public ImmortalHeroType GetHeroType(int id) => heroType[id];
    public bool IsWorkingHero(int heroID) => taskInfoList.Exists(task => task.IsWorkingHero(heroID));

    /// <summary>Asks for the tasks if there are none or new ones are due.</summary>
    public void UpdateInfo(Action<bool> onDone)
    {
        if (taskInfoList.Count > 0 && !IsAutoRefresh) onDone(true);
        else Client.DataPack.Ask("Immortal", "UpdateInfo", null, onDone, reply => TakeTasks(reply[0].AsArray()));
    }

    public override void InitData(DbAccess db)
    {
        NotifyMark = NotifyMark.Below(Client.System.NotifyMarkRightToolBar);
        Rules = new(Client.System.GetMiscValue);
        db.ReadTable("ImmortalTask", "ID", taskDataList, static row => new(row));
        db.ReadTable("ImmortalTaskHeroType", "ID", heroType, static row =>
            new(row.GetValue<int>("ID"), row.GetValue<string>("Description"), row.GetValue<int>("Honour")));
        db.ReadTable("ImmortalTaskReward", "ID", TaskReward, static row =>
            new(row.GetValue<int>("ItemID"), row.GetValue<int>("ItemAmount")));
    }

    public override void InitInfo(JObject json)
    {
        TakeTasks(json["Immortal"].OptObject());
        Client.Timer.AddUpdateTimer(LookSeconds, AutoUpdateInfo);
    }

    public override void ResetInfo()
    {
        taskInfoList.Clear();
        lastTime = 0;
        send = false;
    }

    public override void ResetData()
    {
        taskDataList.Clear();
        heroType.Clear();
        TaskReward.Clear();
    }

    internal void CheckNotify() =>
        NotifyMark.ChangeNotify(GetFunc() is { Unlocked: true }
            && (IsAutoRefresh || taskInfoList.Exists(static task => task.CanGetReward)));

    // A task that is still offered stays the same object: a question about it may be open.
    void TakeTasks(IEnumerable<JToken> tasks)
    {
        var before = taskInfoList.ToDictionary(static task => task.Data.ID);
        taskInfoList.Clear();
        foreach (var task in tasks)
        {
            lastTime = Math.Max(lastTime, task["LastRefreshTime"].OptLong(0));
            int id = task["ID"].AsInt();
            int type = task["Require"][1].AsInt();
            if (!KnownData.Has(taskDataList.GetValueOrDefault(id), "ImmortalTask", id)
                || !KnownData.Has(heroType.GetValueOrDefault(type), "ImmortalTaskHeroType", type)) continue;
            var info = before.GetValueOrDefault(id) ?? new();
            info.Read(task.AsObject());
            taskInfoList.Add(info);
        }
        CheckNotify();
    }

    void AutoUpdateInfo()
    {
        CheckNotify();
        if (OnAutoRefresh is null || send || !IsAutoRefresh) return;
        send = true;
        UpdateInfo(isDone =>
        {
            send = false;
            if (isDone) OnAutoRefresh?.Invoke();
        });
    }
}
