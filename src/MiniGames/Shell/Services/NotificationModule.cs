namespace Shell;

/// <summary>When a message is due: in so many seconds, or else today at a time of the device's clock, even one that has passed.</summary>
public sealed class NotificationTime
{
    public const int Unset = -1;

    public int Hour = Unset, Minute = Unset, Second = Unset, AddSecond;

    /// <summary>Parts that aren't set become the present hour, or 0, and stay so.</summary>
    public DateTime ToDateTime()
    {
        var now = TimeUtil.Now;
        if (AddSecond != 0) return now.AddSeconds(AddSecond);
        if (Hour == Unset) Hour = now.Hour;
        Minute = Math.Max(Minute, 0);
        Second = Math.Max(Second, 0);
        return now.Date + new TimeSpan(Hour, Minute, Second);
    }

    public long ToTimeMillis() => new DateTimeOffset(ToDateTime()).ToUnixTimeMilliseconds();
}

public sealed class NotificationInfo(string title, string message, NotificationTime time)
{
    public string Title => title;
    public string Message => message;
    public NotificationTime Time => time;
}

/// <summary>Hands the device messages for the player: single ones at once, daily ones whenever the game is set aside.</summary>
public sealed class NotificationModule : BaseModule
{
    readonly List<NotificationInfo> RepeatDayMessage = [];

    public void Send(NotificationInfo info) => Schedule(info, false);

    public void AddRepeat(NotificationInfo info)
    {
        if (!RepeatDayMessage.Contains(info)) RepeatDayMessage.Add(info);
    }

    public override void OnAppPause(bool isPaused)
    {
        if (isPaused) foreach (var info in RepeatDayMessage) Schedule(info, true);
    }

    static void Schedule(NotificationInfo info, bool isRepeatDay) =>
        Host.Native.LocalNotification(info.Title, info.Message, info.Time.ToTimeMillis(), isRepeatDay);
}
