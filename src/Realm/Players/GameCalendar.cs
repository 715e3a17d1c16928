namespace Realm.Players;

/// <summary>When game days and weeks begin, in the server's time. A day begins at a set hour, a week with its Monday.</summary>
readonly record struct GameCalendar(int DayHour)
{
    /// <summary>In seconds.</summary>
    public const int Day = 86400, Week = 7 * Day;

    /// <summary>Who comes back finds what so many days have brought without them at most, however long they were away.</summary>
    public const int MostDaysMadeUp = 30;

    /// <summary>The beginning of the game day after the one in which the time lies.</summary>
    public long NextDay(long time)
    {
        long line = time.GetDayStart() + DayHour * 3600;
        return time < line ? line : line + Day;
    }

    /// <summary>The date of the game day in which the time lies.</summary>
    public DateTime DateOf(long time) => time.ToDateTime().AddHours(-DayHour).Date;

    /// <summary>The Monday after the time. The week's counters go with the first day that begins after it.</summary>
    public static long NextWeek(long time) => time.GetDayStart() + (8 - time.ToDateTime().GetDayOfWeek()) * Day;
}
