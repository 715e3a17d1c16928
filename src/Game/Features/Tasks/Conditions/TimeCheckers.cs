namespace GameClient;

/// <summary>Days that change at midnight in UTC+8, whatever the hour at which game days begin.</summary>
public static class NumberedDay
{
    const long FirstMidnight = 1420041600;

    public static long Today => Of(Client.System.NowTimeStamp);
    public static long Of(long timeStamp) => (timeStamp - FirstMidnight) / ModSystem.OneDayTimeSeconds;
}

/// <summary>Met on one date of the year: "month,day".</summary>
public sealed class AtDateChecker : TaskChecker
{
    (int Month, int Day) date;

    public override int TaskProgress => Client.System.NowTime is var now && (now.Month, now.Day) == date ? 1 : 0;
    public override string ProgressStr => TaskProgress < TaskGoal ? "未签到" : "已签到";
    public override void SetTaskParam(string paramStr) => date = ReadPair(paramStr, ',');
}

/// <summary>Met between two hours of the day: "listed from|met from|until".</summary>
public sealed class DailyTimeChecker : TaskChecker
{
    const float LookEvery = 2;
    int showTime, startTime, endTime;

    public override int TaskProgress => startTime <= Hour && Hour < endTime ? 1 : 0;
    public override string ProgressStr => Hour >= endTime ? "时间已过" : TaskProgress < TaskGoal ? "时间未到" : "可领取";
    public override bool IsShow(TaskInfo taskInfo) => base.IsShow(taskInfo) && showTime <= Hour && Hour < endTime;

    public override void SetTaskParam(string paramStr)
    {
        int[] hours = paramStr.Numbers<int>();
        if (hours.Length != 3) throw new FormatException($"\"{paramStr}\" aren't three hours");
        showTime = hours[0];
        startTime = hours[1];
        endTime = hours[2];
    }

    protected override void OnEnable() => Client.Timer.AddUpdateTimer(LookEvery, Update);
    protected override void OnDisable() => Client.Timer.RemoveUpdateTimer(LookEvery, Update);

    static int Hour => Client.System.NowTime.Hour;

    void Update() => Check();
}

/// <summary>Met by coming on one day, counted from the first look at any such task of its family. Who misses it has failed.</summary>
public sealed class DaySinceEnterChecker : TaskChecker
{
    int day;
    TaskInfo? info;

    public override int TaskProgress
    {
        get
        {
            int reached = GetStat<int>(KeyOf(day));
            if (reached != 0) return reached;
            if (GetStat<long>("EnterTime") == 0) SetStat("EnterTime", Client.System.NowTimeStamp);
            long today = NumberedDay.Today - NumberedDay.Of(GetStat<long>("EnterTime")) + 1;
            if (today == day) SetStat(KeyOf(day), 1);
            else if (today > day && info is { State: TaskState.Doing }) info.SetState(TaskState.Fail);
            return today == day ? 1 : 0;
        }
    }

    public override string ProgressStr => TaskProgress < TaskGoal ? "未签到" : "已签到";

    public static string KeyOf(int day) => $"DaySinceEnter_{day}";

    public override void SetTaskParam(string paramStr) => day = int.Parse(paramStr);
    public override void OnInitTaskInfo(TaskInfo info, JObject json) => this.info = info;
}

/// <summary>On how many of the first days a <see cref="DaySinceEnterChecker"/> of its family was met.</summary>
public sealed class TotalDayChecker : TaskChecker
{
    int days;

    public override int TaskProgress => Enumerable.Range(1, days).Count(day => GetStat<int>(DaySinceEnterChecker.KeyOf(day)) > 0);
    public override void SetTaskParam(string paramStr) => days = int.Parse(paramStr);
}

/// <summary>The days on which the player has come, or on which they were here as the day began; it keeps the time of each.</summary>
public sealed class TotalLoginChecker : TaskChecker
{
    const float LookEvery = 2;
    const int ClockSlack = 60;

    public override int TaskProgress => CountDays(Noted, Client.Me.CreateAt, Client.System.NowTimeStamp);

    public static string KeyOf(int index) => $"LoginTime_{index}";

    /// <summary>
    /// How many days they are; the realm asks this too. Two can have become one when a wrong clock was put right, and it may have shown
    /// times that the player can't have seen.
    /// </summary>
    public static int CountDays(IEnumerable<long> times, long cameAt, long now) =>
        times.Where(time => time >= cameAt - ClockSlack && time <= now + ClockSlack).Select(NumberedDay.Of).Distinct().Count();

    protected override void OnEnable()
    {
        NoteToday();
        Client.Timer.AddUpdateTimer(LookEvery, Update);
    }

    protected override void OnDisable() => Client.Timer.RemoveUpdateTimer(LookEvery, Update);

    IEnumerable<long> Noted
    {
        get
        {
            for (int index = 0; ; index++)
            {
                long time = GetStat<long>(KeyOf(index));
                if (time <= 0) yield break;
                yield return time;
            }
        }
    }

    // Another task of the same family may have noted the day.
    void Update()
    {
        NoteToday();
        Check();
    }

    void NoteToday()
    {
        if (NumberedDay.Of(Noted.LastOrDefault()) < NumberedDay.Today) SetStat(KeyOf(Noted.Count()), Client.System.NowTimeStamp);
    }
}
