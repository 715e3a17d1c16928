using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Shell;

/// <summary>Times as the casual games reckon them: seconds since 1970, by the device's clock.</summary>
public static class TimeUtil
{
    const int FirstYear = 2024;

    /// <summary>The device's, unless a test has put another in its place.</summary>
    [AllowNull]
    public static TimeProvider Clock { get => field ?? Background.Clock; set; }

    public static long Timestamp => Clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>The date and time where the device stands.</summary>
    public static DateTime Now => Clock.GetLocalNow().DateTime;

    /// <summary>When today began, where the device stands.</summary>
    public static long TodayStamp => StampOf(Now.Date);

    /// <summary>The start of a day that was noted; 0 if that is yet to come, since the device's clock was wrong then.</summary>
    public static long UnlessAhead(long day) => day > StampOf(Now.Date.AddDays(1)) && !IsBeforeTheGames(Timestamp) ? 0 : day;

    /// <summary>Whether another day has begun since the one that was noted by its start.</summary>
    public static bool IsOver(long day) => UnlessAhead(day) < TodayStamp;

    /// <summary>Whether what lasts so many seconds at most can end when it was noted to. If not, the clock was wrong then.</summary>
    public static bool CanEndAt(long noted, long seconds) =>
        noted <= Timestamp + seconds && (!IsBeforeTheGames(noted) || IsBeforeTheGames(Timestamp));

    public static long StampOf(DateTime local) => new DateTimeOffset(local, Clock.LocalTimeZone.GetUtcOffset(local)).ToUnixTimeSeconds();

    public static DateTime TimeStampToDateTime(long timeStamp) =>
        TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(timeStamp), Clock.LocalTimeZone).DateTime;

    /// <summary>"01:00:00", and from a day on "1:01:00:00".</summary>
    public static string FormatCountDown(long seconds)
    {
        var span = TimeSpan.FromSeconds(seconds);
        return span.Days > 0 ? $@"{span:d\:hh\:mm\:ss}" : $@"{span:hh\:mm\:ss}";
    }

    public static string FormatTime(long timestamp, string? format = null) =>
        DateTimeOffset.FromUnixTimeSeconds(timestamp).ToString(format ?? "yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>Whether a clock that shows this time is wrong for certain.</summary>
    static bool IsBeforeTheGames(long time) => time < StampOf(new(FirstYear, 1, 1));
}
