using System.Globalization;
using OrvPlugin.Cache;
using OrvPlugin.Data.SQLite;
using OrvPlugin.Pack;

namespace GameClient;

public sealed partial class Client
{
    public static ModSystem System => Find<ModSystem>();
}

/// <summary>The server's clock, the change of day and week, and the table of small settings in the game data.</summary>
public sealed partial class ModSystem : ClientModule
{
    public const int OneDayTimeSeconds = 86400;
    const float DayCheckInterval = 2;
    const int LongestFrame = 60; // seconds

    readonly Dictionary<string, string> miscDict = [];
    long timeOffset, deviceTime, loginTime, daytimeLine, weektimeLine;
    bool isAskingTime; // until the server has answered, a wrong clock of this device could end the day
    bool hasLeapt; // this device's clock has, and the server hasn't said yet what time it is

    /// <summary>The device's clock.</summary>
    [NotASetting] public TimeProvider DeviceClock { get; set; } = Background.Clock;

    /// <summary>The server's time in seconds; <see cref="DateTimeExt"/> makes dates of it.</summary>
    public long NowTimeStamp => DeviceTimeStamp + timeOffset;

    /// <summary>Whether it is between two times. What begins at 0 hasn't been set, and what ends at 0 has no end.</summary>
    public bool IsNowWithin(long start, long end) => start != 0 && start <= NowTimeStamp && (end == 0 || NowTimeStamp < end);

    public DateTime NowTime => NowTimeStamp.ToDateTime();
    public int CurrentYear => NowTime.Year;
    public int CurrentMonth => NowTime.Month;
    public int CurrentDay => NowTime.Day;

    /// <summary>The game day that it is, with the time since it began.</summary>
    public DateTime GameDay => NowTime.AddHours(-DaytimeLineHour);

    /// <summary>The time of the last Monday at 00:00.</summary>
    public long WeekStart
    {
        get
        {
            var today = NowTime.Date;
            return today.AddDays(1 - today.GetDayOfWeek()).ToTimeStamp();
        }
    }

    /// <summary>How many seconds of this week are over.</summary>
    public int TicksSiceWeek
    {
        get
        {
            var now = NowTime;
            return (now.GetDayOfWeek() - 1) * OneDayTimeSeconds + (int)now.TimeOfDay.TotalSeconds;
        }
    }

    /// <summary>When the player first came in on this game day; the next day and week are counted from it.</summary>
    [NotASetting]
    public long LoginTime
    {
        get => loginTime;
        set
        {
            loginTime = value;
            var time = value.ToDateTime();
            var line = time.Date + new TimeOnly(DaytimeLineHour, 0).ToTimeSpan();
            daytimeLine = (time < line ? line : line.AddDays(1)).ToTimeStamp();
            weektimeLine = time.Date.AddDays(8 - time.GetDayOfWeek()).ToTimeStamp();
        }
    }

    /// <summary>What features count by the day; each keeps its own members here.</summary>
    public JObject DailyValue { get; private set; } = new();

    /// <summary>What features count by the week.</summary>
    public JObject WeeklyValue { get; private set; } = new();

    /// <summary>The hour at which a game day begins.</summary>
    public int DaytimeLineHour => GetMiscValue<int>("DaytimeLine");

    public int QueryActivityDelay => GetMiscValue<int>("QueryActivityDelay");

    /// <summary>How many seconds in the background end the player's session; 0 for never.</summary>
    public int PauseTimeToLogout => GetMiscValue<int>("PauseTimeToLogout");

    public string FeedBackUrl => Client.Config.FeedbackURL;

    /// <summary>The red dots of the main screen, under which features hang their own.</summary>
    public NotifyMark NotifyMarkRoot { get; private set; } = new();
    public NotifyMark NotifyMarkRightToolBar { get; private set; } = new();
    public NotifyMark NotifyMarkTopToolBar { get; private set; } = new();

    /// <summary>A small setting of the game data, such as "Stamina.LimitValue"; empty when there is none.</summary>
    public string GetMiscValue(string key) => miscDict.GetValueOrDefault(key, "");

    /// <summary>The same as a number or text; 0 when it can't be read.</summary>
    public T GetMiscValue<T>(string key) where T : IParsable<T>
    {
        if (T.TryParse(GetMiscValue(key), CultureInfo.InvariantCulture, out var value)) return value;
        Log.Error($"MiscValue: {key} not found!");
        return default!;
    }

    public SystemFunc? GetFeedBackFunc() => Client.FuncMgr.GetFunc("FeedBack");
    public SystemFunc? GetRewardCodeFunc() => Client.FuncMgr.GetFunc("RewardCode");
    public SystemFunc? GetUserCenterFunc() => Client.FuncMgr.GetFunc("UserCenter");

    public override void InitData(DbAccess db)
    {
        UseServersCache();
        NotifyMarkRightToolBar.SetParentNotify(NotifyMarkRoot);
        NotifyMarkTopToolBar.SetParentNotify(NotifyMarkRoot);
        for (var row = db.ReadFullTable("Misc"); row.Read();) miscDict.Add(row.GetValue<string>("Key"), row.GetValue<string>("Value"));
        Log.Info($"[Client] Use Data Version = {GetMiscValue<int>("Version")}");
    }

    /// <summary>Has what is kept on this device from now on belong to the player on the chosen server.</summary>
    public void UseServersCache()
    {
        if (Client.Network?.NowServer is { } server) CacheFile.RootDir = CommonInfo.CachePathOn(server);
    }

    public override void InitInfo(JObject json)
    {
        InitDailyInfo(json);
        InitWeeklyInfo(json);
        Client.Timer.AddUpdateTimer(DayCheckInterval, CheckDaytime);
    }

    public override void ResetInfo()
    {
        DailyValue = new();
        WeeklyValue = new();
        loginTime = daytimeLine = timeOffset = 0;
        isAskingTime = false;
        hasLeapt = false;
        UsedRewardCodes.Clear();
    }

    public override void ResetData()
    {
        NotifyMarkRoot = new();
        NotifyMarkRightToolBar = new();
        NotifyMarkTopToolBar = new();
        miscDict.Clear();
    }

    // A clock that leaps was put right, or wrong, or the device has slept. Until the server has said which, time goes on as before.
    protected override void OnFrame()
    {
        long leap = deviceTime == 0 ? 0 : DeviceTimeStamp - deviceTime;
        deviceTime = DeviceTimeStamp;
        if (Math.Abs(leap) <= LongestFrame || !Client.IsInited || Client.DataPack == null) return;
        timeOffset -= leap;
        hasLeapt = true;
        SyncTime();
    }

    long DeviceTimeStamp => DeviceClock.GetUtcNow().ToUnixTimeSeconds();

    void InitDailyInfo(JObject json)
    {
        DailyValue = json.OpenObject("Today");
        long saved = DailyValue["LoginTime"].OptLong(0);
        LoginTime = saved == 0 ? NowTimeStamp : saved;
        AddTaskProgress(DailyValue, "DailyTask");
    }

    void InitWeeklyInfo(JObject json)
    {
        WeeklyValue = json.OpenObject("Week");
        AddTaskProgress(WeeklyValue, "WeekTask");
    }

    /// <summary>Before a reply is used: it counts by the day on which the server has done it, so that day begins here first.</summary>
    internal void CatchUp(long serverTime)
    {
        if (serverTime > NowTimeStamp) timeOffset = serverTime - DeviceTimeStamp;
        if (serverTime >= daytimeLine) BeginDay();
    }

    /// <summary>Forgets what waits to be told of a day or week that is over for the server.</summary>
    internal void DropOldReports(long serverTime)
    {
        if (serverTime < daytimeLine) return;
        Client.DataPack.RemovePack(IsReportOfDay);
        if (serverTime >= weektimeLine) Client.DataPack.RemovePack(IsReportOfWeek);
    }

    // What is on its way may still count by the old day.
    void CheckDaytime()
    {
        if (hasLeapt && !isAskingTime) SyncTime();
        if (!isAskingTime && NowTimeStamp >= daytimeLine && Client.DataPack is not { IsBehind: true }) BeginDay();
    }

    void BeginDay()
    {
        if (loginTime == 0) return;
        long weekEnd = weektimeLine;
        Log.Info("OverDay, refresh daily value!");
        Client.DataPack?.RemovePack(IsReportOfDay);
        InitDailyInfo(new());
        Client.Ins.BeginDay();
        Client.EventMgr.SendEvent(EventEnum.System_OverDay, []);
        if (NowTimeStamp < weekEnd) return;
        Log.Info("OverWeek, refresh weekly value!");
        Client.DataPack?.RemovePack(IsReportOfWeek);
        InitWeeklyInfo(new());
        Client.Ins.BeginWeek();
        Client.EventMgr.SendEvent(EventEnum.System_OverWeek, []);
    }

    static bool IsReportOfDay(PackItem pack) => pack is { M: "Task" or "Activity" or "GodOrder", A: "SetDailyTaskStat" };

    static bool IsReportOfWeek(PackItem pack) =>
        pack is { M: "Task", A: "SetWeekTaskStat" } or { M: "GodOrder", A: "SetWeeklyTaskStat" };

    static void AddTaskProgress(JObject document, string name)
    {
        var progress = document.OpenObject(name);
        progress.OpenObject("Stat");
        progress.OpenObject("Reward");
    }
}
