/*
 * Builds a carnival from its JSON as a tree of days, entries and tasks, and works out how much of
 * it is claimed. Each day turns its entries into activities that end with the carnival, and gives
 * their tasks one shared set of counters. The notify marks hang in the same tree, entry below day
 * and day below carnival. Progress isn't stored but counted from the tasks' states, while the main
 * reward has a flag that a claim or the server's progress sets.
 */
using OrvPlugin.Pack;

namespace GameClient;

/// <summary>A run of days, each of which opens tasks. After the end a main reward waits, which grows with the tasks claimed.</summary>
public sealed class CarnivalActivity : ActivityInfoBase
{
    readonly NotifyMark rewardMark;

    public CarnivalActivity(JObject json) : base(json)
    {
        ItemReward = new(json["ItemID"].AsInt(), 0);
        // The days read the carnival's times, version and mark while they are built, so the base
        // constructor must have filled these from the same JSON.
        DayActivites = [.. json["List"].AsObject().Select(day => new CarnivalDayActivity(this, day.AsObject()))];
        ExecLua();
        rewardMark = NotifyMark.Below(NotifyMark);
    }

    public List<CarnivalDayActivity> DayActivites { get; }

    /// <summary>The main reward; its amount is the server's to say.</summary>
    public ItemAmount ItemReward { get; }
    public bool HasGetReward { get; set; }

    public IEnumerable<ActivityInfo> Entries => DayActivites.SelectMany(static day => day.ActivityInfos);
    public int taskGoal => Entries.Sum(static entry => entry.TaskList.Count);
    /// <summary>
    /// Counts claimed tasks, not finished ones: of ten tasks with four completed and three more
    /// rewarded, the progress is 3.
    /// </summary>
    public int TaskProgress => Entries.Sum(static entry => entry.TaskList.Values.Count(static task => task.State == TaskState.Rewarded));

    /// <summary>The day that has begun last; the first while the carnival doesn't run.</summary>
    public CarnivalDayActivity LastDayActivity => DayActivites.LastOrDefault(day => IsBegin && day.IsBegin) ?? DayActivites[0];

    /// <summary>
    /// The main reward needs the end to have passed, no earlier claim and at least one claimed
    /// task; without any there is nothing to get.
    /// </summary>
    public bool CanGetReward => Now > EndTime && !HasGetReward && TaskProgress > 0;

    public void CheckNotify() => rewardMark.ChangeNotify(CanGetReward && IsShow);

    /// <summary>Claims the main reward.</summary>
    public void GetReward(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        // The reply's handler fills this and the other callback hands it on, so the reply has to
        // be taken first. It stays null when the request fails.
        List<RewardItemInfo>? rewards = null;
        if (!CanGetReward) onDone?.Invoke(false, null);
        else Client.DataPack.Ask("Carnival", "GetMainReward", [ID], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            HasGetReward = true;
            rewards = Client.Bag.Receive(reply[1].GetArray(), reply[0]);
        });
    }

    public override void Drop()
    {
        // Entries and days are let go before the carnival itself, so that no mark below it stays
        // lit for a carnival that is gone.
        foreach (var entry in Entries) entry.Drop();
        foreach (var day in DayActivites) day.NotifyMark.Reset();
        base.Drop();
    }
}

/// <summary>A day of a carnival; its entries are activities that run from its midnight to the carnival's end.</summary>
public sealed class CarnivalDayActivity
{
    public CarnivalDayActivity(CarnivalActivity carnival, JObject json)
    {
        Day = json["ListID"].AsInt();
        Name = json["ListName"].AsString();
        // Must be set before the entries are built, since Complete copies it into each. Day 1
        // starts at the midnight of the carnival's first day, day 3 two days after that.
        StartTime = StartOf(Day, carnival.StartTime);
        NotifyMark = NotifyMark.Below(carnival.NotifyMark);
        var counters = new CarnivalTaskInfoStat(carnival, Day);
        ActivityInfos = [.. json["Task"].OptObject().Select(entry => new ActivityInfo(Complete(entry.AsObject(), carnival), counters))];
        foreach (var entry in ActivityInfos) entry.NotifyMark.SetParentNotify(NotifyMark);
    }

    /// <summary>Counted from 1.</summary>
    public int Day { get; }
    public string Name { get; }
    public long StartTime { get; }
    public NotifyMark NotifyMark { get; }
    public List<ActivityInfo> ActivityInfos { get; }

    public bool IsBegin => Client.System.NowTimeStamp > StartTime;

    /// <summary>The realm reckons in the same way.</summary>
    public static long StartOf(int day, long carnivalStart) => carnivalStart.GetDayStart() + (day - 1L) * ModSystem.OneDayTimeSeconds;

    /// <summary>
    /// Gives an entry the fields of an activity, working on a copy of it. Times and version come
    /// from the day and the carnival; Name, ID and TaskList are carried over as Title, Index and
    /// Task.
    /// </summary>
    JObject Complete(JObject entry, CarnivalActivity carnival) => entry.Copy().AsObject().Merge(new()
    {
        ["StartTime"] = StartTime, ["EndTime"] = carnival.EndTime, ["ShowTimeBegin"] = carnival.ShowTimeBegin,
        ["ShowTimeEnd"] = carnival.ShowTimeEnd, ["Version"] = carnival.Version, ["Type"] = (int)ActivityType.OpenServer,
        ["Title"] = entry["Name"].AsString(), ["Detail"] = "狂欢活动无描述", ["Index"] = entry["ID"].AsInt(),
        ["Task"] = entry["TaskList"].OptObject().Copy(),
    });
}

public sealed class CarnivalTaskInfo(ActivityInfo entry, TaskData data, CarnivalTaskInfoStat day) : ActivityTaskInfo(entry, data)
{
    public override PackItem Request(string action) =>
        new() { M = "Carnival", A = action, P = [day.CarnivalID, day.Day, Activity.ID, Data.ID] };
}

/// <summary>The counters that all tasks of a carnival's day share.</summary>
public sealed class CarnivalTaskInfoStat(CarnivalActivity carnival, int day) : ReportedTaskStat
{
    public int CarnivalID => carnival.ID;
    public int Day => day;
    /// <summary>
    /// Looked up at each use, because the module replaces StatValue when another carnival is held
    /// or new counters come; a kept object would go stale.
    /// </summary>
    public override JObject Root => Client.Carnival.StatValue.OpenObject(day);

    public override void SetStat(string key, object value)
    {
        // Before the carnival begins nothing is counted. The day's own start isn't asked here.
        if (carnival.IsBegin) base.SetStat(key, value);
    }

    protected override PackItem Report(string key, JToken value) =>
        new() { M = "Carnival", A = "SetTaskStat", P = [carnival.ID, day, key, value] };
}
