namespace GameClient;

/// <summary>When the chests stand in the city.</summary>
public static class TreasureRules
{
    /// <summary>When they come and go on the day of a time, by the values of "Misc".</summary>
    public static (long Start, long End) HoursOn(long time, Func<string, int> setting)
    {
        long start = time.GetDayStart() + 3600L * setting("Treasure.StartTime");
        return (start, start + 3600L * setting("Treasure.StayTime"));
    }
}
