using System.Globalization;

namespace GameClient;

/// <summary>Between the server's time in seconds and dates as the server's clock on the wall shows them.</summary>
public static class DateTimeExt
{
    const int ClockSlack = 5; // seconds; the game's clock and the realm's differ by less

    /// <summary>The time 0 on the wall of the servers, eight hours ahead of Greenwich.</summary>
    public static readonly DateTime BaseDataTime = new(1970, 1, 1, 8, 0, 0);

    public static DateTime ToDateTime(this long timeStamp) => BaseDataTime.AddSeconds(timeStamp);
    public static long ToTimeStamp(this DateTime time) => (time - BaseDataTime).Ticks / TimeSpan.TicksPerSecond;

    /// <summary>How many seconds ago it was.</summary>
    public static long GetTimeSpan(this long timeStamp) => Client.System.NowTimeStamp - timeStamp;

    /// <summary>
    /// The seconds that are left of a wait that began at this time. One that begins later than now was before the clock was put back, and
    /// is over.
    /// </summary>
    public static int WaitLeft(this long since, long length, long now) =>
        since > now + ClockSlack ? 0 : (int)Math.Max(0, since + length - now);

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public static int GetDayOfWeek(this DateTime time) => time.DayOfWeek == DayOfWeek.Sunday ? 7 : (int)time.DayOfWeek;

    /// <summary>The beginning of its day.</summary>
    public static long GetDayStart(this long timeStamp) => timeStamp.ToDateTime().Date.ToTimeStamp();

    /// <summary>The hours of a day that a text such as "5|12|20" names, in rising order.</summary>
    public static int[] HoursOfDay(this string text)
    {
        int[] hours = text.Numbers<int>();
        if (hours.SequenceEqual(Enumerable.Range(0, 24).Intersect(hours))) return hours;
        throw new FormatException($"\"{text}\" has to be hours from 0 to 23 in rising order");
    }

    /// <summary>Today at a time such as "18:30".</summary>
    public static long GetTimestampFromString(string time)
    {
        string[] parts = time.Split(':');
        if (parts.Length < 2) throw new FormatException($"\"{time}\" is no time of day");
        return Client.System.NowTimeStamp.GetDayStart() + Number(parts[0]) * 3600 + Number(parts[1]) * 60;

        static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
    }
}
