namespace GameClient;

/// <summary>Between the server's time in seconds and dates as the server's clock on the wall shows them.</summary>
public static class DateTimeExt
{
    public static DateTime ToDateTime(this long timeStamp) => throw new NotImplementedException();
    public static long ToTimeStamp(this DateTime time) => throw new NotImplementedException();

    /// <summary>How many seconds ago it was.</summary>
    public static long GetTimeSpan(this long timeStamp) => throw new NotImplementedException();

    /// <summary>1 for Monday to 7 for Sunday.</summary>
    public static int GetDayOfWeek(this DateTime time) => throw new NotImplementedException();

    /// <summary>The beginning of its day.</summary>
    public static long GetDayStart(this long timeStamp) => throw new NotImplementedException();

    /// <summary>Today at a time such as "18:30".</summary>
    public static long GetTimestampFromString(string time) => throw new NotImplementedException();
}
