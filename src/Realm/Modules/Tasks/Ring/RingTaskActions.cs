namespace Realm.Modules;

/// <summary>Deals out rings and keeps their time. The fee is paid once for a run: a rewarded ring is followed by a running one.</summary>
[Feature("RingTask")]
sealed class RingTaskActions : ModuleActions
{
    /// <summary>By how many seconds the game's idea of the time may be off.</summary>
    const int ClockSlack = 30;

    /// <summary>Gives the ring and the week's count.</summary>
    public JArray RefreshInfo()
    {
        if (Tables.Find<RingTask>(Current.ID) is not { } task) Deal();
        else if (IsRunning(Current) && IsMet(task)) Current.State = RingTaskState.Completed;
        return [Current.Json.Copy(), WeekCount];
    }

    /// <summary>Gives the player's gold and the time at which the ring runs out.</summary>
    public JArray StartTask(string id)
    {
        var (ring, _) = Find(id);
        Check(ring.State is RingTaskState.Locked or RingTaskState.Fail
            || ring.State == RingTaskState.Doing && Now + ClockSlack >= ring.EndTime,
            "这一环已经领取");
        Check(!IsUsedUp, "环任务次数已达上限");
        Bag.Take(ItemType.Gold, Setting("StartTaskCost"));
        Start(ring);
        return [Bag.AmountOf(ItemType.Gold), ring.EndTime];
    }

    /// <summary>Gives the time and the player's locks.</summary>
    public JArray PauseTask(string id)
    {
        var (ring, _) = Find(id);
        Check(IsRunning(ring), "当前没有进行中的任务");
        Bag.Take(ItemType.RingTaskLock, Setting("LockCost"));
        ring.State = RingTaskState.Pause;
        ring.PauseTime = Math.Min(Now, ring.EndTime - 1);
        return [ring.PauseTime, Bag.AmountOf(ItemType.RingTaskLock)];
    }

    /// <summary>Gives the new time at which the ring runs out.</summary>
    public JArray ContinueTask(string id)
    {
        var (ring, _) = Find(id);
        Check(ring.State == RingTaskState.Pause, "任务没有冻结");
        ring.State = RingTaskState.Doing;
        ring.EndTime += Now - ring.PauseTime;
        ring.PauseTime = 0;
        return [ring.EndTime];
    }

    public void GiveUpTask(string id)
    {
        var (ring, _) = FindTaken(id);
        ring.State = RingTaskState.Fail;
        ring.EndTime = 0;
        ring.PauseTime = 0;
        Kept["Stat"] = new JObject();
    }

    /// <summary>Gives what is left of the currency.</summary>
    public JArray FinishNow(string id, int currency)
    {
        var (ring, task) = FindTaken(id);
        var (money, price) = (RingCurrency)currency switch
        {
            RingCurrency.Gem => (ItemType.Gem, task.Gem),
            RingCurrency.Gold => (ItemType.Gold, task.Coin),
            _ => throw Refusal.WrongRequest("No such currency"),
        };
        Bag.Take(money, price);
        ring.State = RingTaskState.Completed;
        return [Bag.AmountOf(money)];
    }

    /// <summary>Gives what is left of the item.</summary>
    public JArray DevoteItem(string id, int item)
    {
        var (ring, task) = Find(id);
        Check(IsRunning(ring), "当前没有进行中的任务");
        Check(task.TaskType == "DevoteItem" && task.TaskParam == $"{item}", "这一环不要这件物品");
        Bag.Take(item, task.TaskGoal);
        ring.State = RingTaskState.Completed;
        return [Bag.AmountOf(item)];
    }

    /// <summary>A count that comes too late is dropped without a word.</summary>
    public void SetTaskStat(string id, string key, JToken value)
    {
        if (Current.ID == id && IsRunning(Current)) Kept.OpenObject("Stat").Keep(key, value);
    }

    public RingRewardReply GetReward(string id)
    {
        var (ring, task) = Find(id);
        Check(ring.State == RingTaskState.Completed || IsRunning(ring) && IsMet(task), "任务尚未完成");
        int today = CountToday(ModRingTask.TodayCounter, Setting("MaxDailyCount"));
        Kept["WeekCount"] = WeekCount + 1;
        Bag.Give((Tables.Find<RingTaskReward>(WeekCount) ?? Tables.Find<RingTaskReward>(0)!).Reward);
        Me.Deeds.Add("FinishRingTask");
        Deal();
        if (!IsUsedUp) Start(Current);
        return new(today, WeekCount, Bag.Rows, Current.Json.Copy().AsObject());
    }

    // The player empties it when the week turns.
    JObject Kept => Me["RingTask"];

    Ring Current => new(Kept.OpenObject("Info"));
    int WeekCount => Kept["WeekCount"].OptInt(0);
    int Wins => Me.Deeds.Of(Period.Ever)["PlayCampaign"].OptInt(0);
    bool IsUsedUp => Me.Today[ModRingTask.TodayCounter].OptInt(0) >= Setting("MaxDailyCount") || WeekCount >= Setting("MaxWeekCount");

    int Setting(string name) => Tables.Number($"RingTask.{name}");
    bool IsRunning(Ring ring) => ring.State == RingTaskState.Doing && Now < ring.EndTime + ClockSlack;

    (Ring, RingTask) Find(string id) =>
        Current.ID == id && Tables.Find<RingTask>(id) is { } task ? (Current, task) : throw Refusal.Because("这不是当前的一环");

    (Ring, RingTask) FindTaken(string id)
    {
        Check(Current.State == RingTaskState.Pause || IsRunning(Current), "当前没有进行中的任务");
        return Find(id);
    }

    // Talks and digging are believed; goods have to have been handed over, and wins seen.
    bool IsMet(RingTask task) => task.TaskType != "DevoteItem"
        && (!task.AsksForWins || Wins - Me["_RingTask"]["WinsBefore"].OptInt(0) >= task.TaskGoal)
        && new Condition(Me, Tables, Now).Progress(task.TaskType, task.TaskParam, task.TaskGoal,
            new(Kept.OpenObject("Stat"), Me.Deeds.Of(Period.Ever))) >= task.TaskGoal;

    // No level for somebody who has won none that can be played again, and none of the last day's errands while there are others.
    void Deal()
    {
        bool canReplay = new CampaignProgress(Me, Tables).TotalRank > 0;
        var latest = Me.List("_LatestRings");
        var task = DrawAnother(Array.FindAll(Tables.All<RingTask>(), task => task.ID != Current.ID && (canReplay || !task.AsksForWins)),
            static task => task.Probability, task => latest.Any(id => id.AsString() == task.ID));
        latest.Add(task.ID);
        latest.KeepLatest(Setting("MaxDailyCount"));
        Kept["Info"] = new JObject { ["ID"] = task.ID, ["State"] = (int)RingTaskState.Locked };
        Kept["Stat"] = new JObject();
    }

    void Start(Ring ring)
    {
        ring.State = RingTaskState.Doing;
        ring.StartTime = Now;
        ring.EndTime = Now + Setting("TaskTime");
        Kept["Stat"] = new JObject();
        Me["_RingTask"]["WinsBefore"] = Wins;
    }

    sealed class Ring(JObject json) : Record(json)
    {
        public string ID => Get("");
        public RingTaskState State { get => (RingTaskState)Get(0); set => Set((int)value); }

        /// <summary>Has it end when it was to, whatever the clock shows in between (<see cref="Players.KeptTimes"/>).</summary>
        public long StartTime { get => Get(0L); set => Set(value); }
        public long EndTime { get => Get(0L); set => Set(value); }
        public long PauseTime { get => Get(0L); set => Set(value); }
    }

    sealed record RingTask(string ID, string TaskType, string TaskParam, int TaskGoal, int Probability, int Coin, int Gem)
    {
        public bool AsksForWins => TaskType is "PlayCampaign" or "RandomCampaign";
    }

    sealed record RingTaskReward(int Ring, Goods[] Reward);
}
