namespace Shell;

/// <summary>
/// How many days a player has signed in, and the start of the last one. The count lasts from Monday to Sunday, whatever days are missed.
/// </summary>
public readonly record struct SignCard(int Count, long Stamp)
{
    public bool IsSigned => !TimeUtil.IsOver(Stamp);

    /// <summary>The days that count in this week; also the place of the next reward.</summary>
    public int Days => TimeUtil.UnlessAhead(Stamp) >= MondayStamp ? Math.Max(Count, 0) : 0;

    /// <summary>The card after today's signing; the last day of a cycle leaves it empty.</summary>
    public SignCard Signed(int cycle) => new((Days + 1) % cycle, TimeUtil.TodayStamp);

    static long MondayStamp
    {
        get
        {
            var today = TimeUtil.Now.Date;
            return TimeUtil.StampOf(today.AddDays(-((int)today.DayOfWeek + 6) % 7));
        }
    }
}
