/*
 * Keeps the activities on offer: the server's, which come with versions and change with its
 * replies, and the newcomers', built from table rows and the time at which the player came.
 * InitData must have read the rows before InitInfo builds from them. A reply goes to
 * TakeCatalogue, which gives each entry without progress its own and hangs its red dot under a
 * mark. From then on a timer, level-ups and new days keep tasks and dots current, until ResetInfo
 * empties everything but the rows.
 */
using OrvPlugin.Cache;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModActivity Activity => Find<ModActivity>();
}

/// <summary>All activities: those that the server defines, and the newcomers' of the game data.</summary>
public sealed partial class ModActivity : ClientModule
{
    public const string Folder = "Activity";
    const string ReadList = Folder + "/LocalActivity";

    readonly Catalogue<ActivityInfo> activityDict = new(Folder, static json => new(json));
    readonly OrderedDictionary<int, LocalActivityData> localActivityDataDic = [];
    readonly OrderedDictionary<int, LocalActivityInfo> localActivityDic = [];
    readonly HashSet<string> readLocals = [];

    /// <summary>The red dots of the board and its tabs, of the festivals and of the picture notices.</summary>
    public NotifyMark NormalNotifyMark { get; } = new();
    public NotifyMark NewbieNotifyMark { get; } = new();
    public NotifyMark TimeLimitNotifyMark { get; } = new();
    public NotifyMark DailyNotifyMark { get; } = new();
    public NotifyMark FestivalNotifyMark { get; } = new();
    public NotifyMark NoticeNotifyMark { get; } = new();

    /// <summary>Whether the board had something for the player when activities last arrived, so that it opens by itself.</summary>
    [NotASetting] public bool NeedShowNormal { get; private set; }

    /// <summary>The server's activity of this number, or null.</summary>
    public ActivityInfo? this[int id] => activityDict[id];

    /// <summary>
    /// Goes by the time of running alone, so a festival that is listed but hasn't started doesn't
    /// count.
    /// </summary>
    public bool IsFestival => activityDict.Any(static activity => activity is { Type: ActivityType.Festival, IsBegin: true });

    /// <summary>The offer for the first recharge, or null.</summary>
    public ActivityTaskInfo? FirstPayTask => GetActivityByType(ActivityType.FirstPay)?.TaskList.Values.FirstOrDefault();

    public IEnumerable<ActivityInfo> All => activityDict.Concat(localActivityDic.Values);

    public LocalActivityInfo? GetLocalActivityInfo(int id) => localActivityDic.GetValueOrDefault(id);
    /// <summary>
    /// The key holds the enum member's name, such as "Activity.Festival", so renaming a member
    /// changes what is looked up.
    /// </summary>
    public SystemFunc? GetFunc(ActivityType type) => Client.FuncMgr.GetFunc($"Activity.{type}");

    /// <summary>The server's first of a kind, listed or not.</summary>
    public ActivityInfo? GetActivityByType(ActivityType type) => activityDict.FirstOrDefault(activity => activity.Type == type);

    /// <summary>Those of a kind that are listed now, in the board's order.</summary>
    public List<ActivityInfo> GetActivityList(ActivityType type) =>
    [
        .. All.Where(activity => IsOfKind(activity, type) && activity.IsShow).OrderBy(static activity => activity.Index)
            .ThenByDescending(static activity => activity.StartTime).ThenByDescending(static activity => activity.ID),
    ];

    /// <summary>
    /// The tab is cast unchecked from a number in the description, hence the null for one that is
    /// none of these; HangUp then passes on no parent.
    /// </summary>
    public NotifyMark? GetTabMark(ActivityShowTab tab) => tab switch
    {
        ActivityShowTab.Newbie => NewbieNotifyMark,
        ActivityShowTab.TimeLimit => TimeLimitNotifyMark,
        ActivityShowTab.Daily => DailyNotifyMark,
        _ => null,
    };

    /// <summary>Asks what has changed, and for the player's progress in each activity that lacks it.</summary>
    public void QueryActivity(Action<bool>? onDone) => Client.DataPack.Ask("Activity", "QueryActivity", [Held], onDone, TakeCatalogue);

    /// <summary>Takes the reply: the changes, and the progress by the activities' numbers.</summary>
    public void TakeCatalogue(JArray reply)
    {
        // Taken before Update, since an entry made anew from a changed description starts without
        // progress. If the reply brings none for it either, its old counters and claims are
        // carried over from here.
        var before = activityDict.Where(static old => old.InfoInited).ToDictionary(static old => old.ID, static old => old.DumpState());
        var changes = reply[0].OptObject();
        var states = reply.Count > 1 ? reply[1].OptObject() : new();
        activityDict.Update(changes);
        foreach (var activity in activityDict)
        {
            if (activity.InfoInited) continue;
            activity.UpdateState(states[activity.ID].GetObject() ?? before.GetValueOrDefault(activity.ID));
            HangUp(activity);
            // Read after HangUp, so that the newcomer's dot is counted. A reply that brings no
            // entry in need of progress leaves the former value.
            NeedShowNormal = NormalNotifyMark;
        }
        AsynDownloadImage(ActivityType.Loading);
        Client.EventMgr.SendEvent(EventEnum.System_ActivityInited, []);
    }

    public void AsynDownloadImage(ActivityType type)
    {
        // Fetches only what is listed at this moment; a picture whose time comes later waits for
        // another call.
        foreach (var activity in GetActivityList(type)) activity.LoadingPic.LoadAsync();
    }

    public void SaveIndex() => activityDict.SaveIndex();

    public void AddIsReadLocalActivity(int id)
    {
        // Add is false for a number already noted, which spares the write. 3 and 12 are kept as
        // "3|12|"; the empty piece after the last bar is dropped on reading.
        if (readLocals.Add($"{id}")) CacheFile.Save(ReadList, string.Concat(readLocals.Select(static read => read + "|")));
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("LocalActivity", "ID", localActivityDataDic, static row => new(row));
        // Needs the activities' rows in place, as each task joins its activity's list; one whose
        // activity is unknown is passed over.
        for (var row = db.ReadFullTable("LocalActivityTask"); row.Read();)
            localActivityDataDic.GetValueOrDefault(row.GetValue<int>("ActivityID"))?.TaskList.Add(new(row));
        OpenRoads();
    }

    public override void InitInfo(JObject json)
    {
        NotifyMark[] onTheBar = [NormalNotifyMark, FestivalNotifyMark], tabs = [NewbieNotifyMark, TimeLimitNotifyMark, DailyNotifyMark];
        foreach (var mark in onTheBar) mark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        foreach (var mark in tabs) mark.SetParentNotify(NormalNotifyMark);
        // These entries have no progress yet and their tasks stay locked until TakeCatalogue calls
        // UpdateState.
        activityDict.Load();
        MakeLocalActivities(json["LocalActivity"].OptObject());
        Client.DataPack.RegisterRPC("Activity.RefreshAllVipStatInfo", TakeVipStat);
        Hear(CheckTasks, EventEnum.Player_LevelUp);
        Client.Timer.AddUpdateTimer(1, FollowClock);
    }

    public override void Sync() => Client.DataPack.AskQuietly("Activity", "QueryActivity", [Held], null, TakeCatalogue);

    public override void OnNewDay()
    {
        foreach (var activity in All) activity.BeginDay();
    }

    public override void ResetInfo()
    {
        activityDict.Clear();
        // Dropping disables the tasks, destroys the script's component and resets the mark, so it
        // must come before the list is emptied.
        foreach (var activity in localActivityDic.Values) activity.Drop();
        localActivityDic.Clear();
        readLocals.Clear();
        NeedShowNormal = false;
        hasAskedForVips = false;
        AllVipStat = new();
        LastRewards = [];
    }

    /// <summary>
    /// Apart from ResetInfo, so that the rows survive it and InitInfo can build from them again.
    /// </summary>
    public override void ResetData() => localActivityDataDic.Clear();

    /// <summary>
    /// [[12, 3], [15, 1, 1]] says that 12 is held in version 3 with its progress, and 15 in version
    /// 1 without; the third value asks for it.
    /// </summary>
    JArray Held => JArray.From(activityDict, static activity =>
        activity.InfoInited ? new JArray { activity.ID, activity.Version } : new JArray { activity.ID, activity.Version, 1 });

    static bool IsOfKind(ActivityInfo activity, ActivityType type) => type switch
    {
        ActivityType.Notice => activity.NoticePic.URL != "",
        ActivityType.Loading => activity.LoadingPic.URL != "",
        _ => activity.Type == type,
    };

    void MakeLocalActivities(JObject states)
    {
        if (CacheFile.Read(ReadList, out string? list)) readLocals.UnionWith(list!.Split('|', StringSplitOptions.RemoveEmptyEntries));
        foreach (var (id, data) in localActivityDataDic)
        {
            var activity = localActivityDic[id] = new(data, readLocals.Contains($"{id}"));
            activity.UpdateState(states[id].GetObject());
            // One withheld from reviewers still exists and has progress, but its mark gets no
            // parent, or its tasks could light the board for something that isn't listed.
            if (activity.IsAllowed) HangUp(activity);
        }
    }

    void HangUp(ActivityInfo activity)
    {
        activity.CheckNotify();
        // The notice picture goes first: a festival that has one lights the notices' mark and not
        // the festivals'.
        activity.NotifyMark.SetParentNotify(IsOfKind(activity, ActivityType.Notice) ? NoticeNotifyMark : activity.Type switch
        {
            ActivityType.Festival => FestivalNotifyMark,
            ActivityType.Normal => GetTabMark(activity.Tab),
            _ => null,
        });
    }

    void FollowClock()
    {
        foreach (var activity in All)
        {
            // Update comes first, as it rechecks the tasks when the activity starts or stops
            // running, and their states help decide whether it is still shown.
            activity.Update();
            activity.CheckNotify();
        }
        Client.IAP.FirstRechargeNotifyMark.ChangeNotify(FirstPayTask is { State: TaskState.Completed });
    }

    void CheckTasks()
    {
        foreach (var activity in All) activity.CheckAllTask();
    }
}
