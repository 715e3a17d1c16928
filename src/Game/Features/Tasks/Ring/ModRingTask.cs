using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModRingTask RingTask => Find<ModRingTask>();
}

/// <summary>Short errands against the clock, which the server deals out ring after ring.</summary>
public sealed class ModRingTask : ClientModule
{
    public const string TodayCounter = "RingTodayCount";
    public const float AutoGotoNextNPCInterval = 1;

    readonly Dictionary<string, RingTaskData> taskDataItems = [];
    bool autoPlay;

    /// <summary>Null until the server has dealt the week's first ring.</summary>
    [NotASetting] public RingTaskInfo? CurTaskInfo { get; private set; }

    public TaskTalkManager CurTalkManager { get; } = new(EventEnum.RingTask_Talk);

    /// <summary>Rewards by the number of their ring; 0 has those of all other rings.</summary>
    public OrderedDictionary<int, List<ItemAmount>> TaskRewards { get; } = [];

    /// <summary>The rings rewarded this week, and today.</summary>
    [NotASetting] public int RingCount { get; private set; }
    public int RingTodayCount => Client.System.DailyValue[TodayCounter].OptInt(0);

    public int TaskTime => Setting("TaskTime");
    public int MaxDailyCount => Setting("MaxDailyCount");
    public int MaxWeekCount => Setting("MaxWeekCount");
    public int StartTaskCost => Setting("StartTaskCost");
    public int LockCost => Setting("LockCost");

    public bool IsDayUsedUp => RingTodayCount >= MaxDailyCount;
    public bool IsWeekUsedUp => RingCount >= MaxWeekCount;
    public bool IsUsedUp => IsDayUsedUp || IsWeekUsedUp;
    public bool IsInRingTask => CurTaskInfo is { State: RingTaskState.Doing } && GetFunc() is { Unlocked: true };

    /// <summary>The player's locks, which freeze a ring's time.</summary>
    public BagItemInfo RingTaskLock => Client.Bag.AcquireItemInfo(Client.Item.FindItemByType(ItemType.RingTaskLock)!.ID)!;

    /// <summary>
    /// Whether the avatar goes from ring to ring by itself. The player is told when that ends, and the walk to the ring ends with it:
    /// whoever stands there would no longer know of the ring, and open a door of their own.
    /// </summary>
    [NotASetting]
    public bool AutoPlay
    {
        get => autoPlay;
        set
        {
            bool isInterrupted = autoPlay && !value;
            autoPlay = value;
            if (!isInterrupted) return;
            TextTip.Show("自动跑环中断");
            if (IsOnTheWay) Client.Scene.StopMoving();
        }
    }

    public RingTaskData? this[string id] => taskDataItems.GetValueOrDefault(id);
    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("RingTask");
    public List<ItemAmount> CheckRingReward(int ring) => TaskRewards.GetValueOrDefault(ring) ?? TaskRewards[0];

    /// <summary>Asks for the current ring.</summary>
    public void RefreshInfo(Action<bool>? onDone) => Client.DataPack.Ask("RingTask", "RefreshInfo", null, onDone, reply =>
    {
        if (reply[0] is JObject ring) Load(ring, new(), reply[1].AsInt());
    });

    /// <summary>The avatar has come to what only the player can do, which ends the round without a word.</summary>
    public void LeaveToPlayer() => autoPlay = false;

    /// <summary>Takes the next step of playing by itself in a moment, unless that has ended by then.</summary>
    public void DelayAct(Action action) => After(AutoGotoNextNPCInterval, () => { if (AutoPlay) action(); });

    public override void InitData(DbAccess db)
    {
        var talks = TaskTalkData.ReadAll(db, "RingTaskTalk", "TalkerID");
        for (var row = db.ReadFullTable("RingTask"); row.Read();) taskDataItems.Add(row.GetValue<string>("ID"), new(row, talks));
        db.ReadTable("RingTaskReward", "Ring", TaskRewards, static row => row.ItemAmounts("Reward{0}_ID", "Reward{0}_Amount", 1, 4));
    }

    public override void InitInfo(JObject json)
    {
        var kept = json["RingTask"].OptObject();
        if (kept["Info"] is JObject ring) Load(ring, kept["Stat"].OptObject(), kept["WeekCount"].OptInt(0));
    }

    /// <summary>A reward that was left lying, or whose reply was lost, is fetched now.</summary>
    public override void Sync()
    {
        if (CurTaskInfo is { State: RingTaskState.Completed } ring) ring.GetReward(null);
    }

    public override void OnNewWeek()
    {
        AutoPlay = false;
        DropRing();
        Client.EventMgr.Send(new RingTaskChanged(RingTaskState.Locked));
    }

    public override void ResetInfo()
    {
        autoPlay = false;
        DropRing();
    }

    public override void ResetData()
    {
        taskDataItems.Clear();
        TaskRewards.Clear();
    }

    /// <summary>Puts a ring that the server has sent in the place of the last one.</summary>
    internal void Load(JObject ring, JObject counters, int weekCount)
    {
        DropRing();
        RingCount = weekCount;
        if (this[ring["ID"].AsString()] is { } data)
        {
            CurTaskInfo = new(data, ring, counters);
            CurTaskInfo.Begin();
        }
        Client.EventMgr.Send(new RingTaskChanged(CurTaskInfo?.State ?? RingTaskState.Locked));
    }

    bool IsOnTheWay =>
        CurTaskInfo is { Data.TaskNPC: not ModScene.DefaultNpcId } ring && Client.Scene.TargetNPCId == ring.Data.TaskNPC;

    static int Setting(string name) => Client.System.GetMiscValue<int>($"RingTask.{name}");

    void DropRing()
    {
        CurTaskInfo?.End();
        CurTalkManager.ResetInfo();
        CurTaskInfo = null;
        RingCount = 0;
    }
}
