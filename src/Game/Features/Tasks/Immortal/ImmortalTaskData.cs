using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A journey on which heroes can be sent: a row of the table "ImmortalTask".</summary>
public sealed class ImmortalTaskData(SqlReader row) : DispatchData(row);

/// <summary>Which heroes a task takes, and the honour that it adds for being so particular.</summary>
public sealed record ImmortalHeroType(int ID, string Description, int Honour) : DispatchHeroType(ID, Description);

/// <summary>What tasks cost and bring, and when they are replaced. The realm reckons with the same.</summary>
/// <param name="misc">Reads the table "Misc".</param>
public sealed class ImmortalRules(Func<string, string> misc) : DispatchRules("Immortal", misc)
{
    const int Hour = 3600;

    readonly int[] refreshHours = misc("Immortal.AutoRefresh").HoursOfDay();

    /// <summary>How many times a task pays its rewards: once for each hour that is begun.</summary>
    public static int HoursOf(int minutes) => Up(minutes / (float)Minute);

    public int Honour(int minutes, int heroLevel, int typeHonour, int heroCount) =>
        Up(Rate("HonourPerMin") * minutes + Rate("HeroLevelHonour") * heroLevel + typeHonour + heroCount * Rate("HeroCountHonour"));

    /// <summary>The last of the hours at which waiting tasks are replaced, as a time.</summary>
    public long LastRefresh(long now) => RefreshesAround(now).Last(time => time <= now);
    public long NextRefresh(long now) => RefreshesAround(now).First(time => time > now);

    IEnumerable<long> RefreshesAround(long now) =>
        from day in Enumerable.Range(-1, 3) from hour in refreshHours select now.GetDayStart() + (24 * day + hour) * Hour;
}

/// <summary>A player's place among those with the most honour.</summary>
public sealed class ImmortalRankInfo : LeaderInfo
{
    public override string RankingText => $"侠义值：{ImmortalHonour:#,0}";
}
