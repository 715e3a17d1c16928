using System.Globalization;
using System.Text.RegularExpressions;

namespace Realm.Catalogues;

/// <summary>One of the times that something is on. <paramref name="Round"/> grows by 1 from each to the next.</summary>
/// <param name="End">0 when it never ends.</param>
readonly record struct Run(int Round, long Start, long End)
{
    public bool IsOn(long time) => Start <= time && (End == 0 || time < End);
}

/// <summary>
/// When something comes round, as a table's cell says it: "always", "daily +19h for 5h", "weekly +5d for 2d", "monthly for 7d",
/// "every 14d +7d for 3d", "yearly 12-21 for 3d", "lunar 8-15 -2d for 5d". Days begin at midnight and weeks on Monday; without "for"
/// each run lasts until the next.
/// </summary>
sealed partial class Schedule
{
    const int Hour = 3600, MoonCycleYears = 19, LastKnownLunarYear = 2099;
    const int UsualYear = 2001; // what comes every year can't fall on a leap day

    static readonly long firstMonday = new DateTime(1970, 1, 5).ToTimeStamp();
    static readonly ChineseLunisolarCalendar moon = new();

    readonly Func<int, long>? dateOf;
    readonly long usualGap, shift, length;

    Schedule(Func<int, long>? dateOf, long usualGap, long shift, long length)
    {
        this.dateOf = dateOf;
        this.usualGap = usualGap;
        this.shift = shift;
        this.length = length;
    }

    public static Schedule Parse(string text)
    {
        if (text == "always") return new(null, 0, 0, 0);
        var parts = Form().Match(text).Groups;
        if (!parts[0].Success || parts["kind"].Value == "yearly" && Number("day") > DateTime.DaysInMonth(UsualYear, Number("month")))
            throw new FormatException($"\"{text}\" is no schedule");
        const long Day = GameCalendar.Day, Year = 365 * Day + 6 * Hour;
        return parts["kind"].Value switch
        {
            "daily" => Every(Day),
            "weekly" => Every(GameCalendar.Week),
            "every" => Every(Seconds("gap")),
            "monthly" => With(static round => new DateTime(1970, 1, 1).AddMonths(round).ToTimeStamp(), Year / 12),
            "yearly" => With(round => new DateTime(1970 + round, Number("month"), Number("day")).ToTimeStamp(), Year),
            _ => With(round => LunarDate(1970 + round, Number("month"), Number("day")).ToTimeStamp(), Year),
        };

        Schedule Every(long gap) => With(round => firstMonday + round * gap, gap);
        Schedule With(Func<int, long> dateOf, long gap) => new(dateOf, gap, Seconds("shift"), Seconds("length"));
        int Number(string part) => int.Parse(parts[part].Value);
        long Seconds(string part) => parts[part].Value is [.. var number, var unit] ? int.Parse(number) * (unit == 'd' ? Day : Hour) : 0;
    }

    /// <summary>The run that is on, or null.</summary>
    public Run? At(long time)
    {
        var run = Latest(time);
        return run.IsOn(time) ? run : null;
    }

    /// <summary>The run that is on, else the next if it begins within so many seconds, else null.</summary>
    public Run? AtOrWithin(long time, long seconds)
    {
        if (At(time) is { } run) return run;
        var next = Next(time);
        return next.Start - time <= seconds ? next : null;
    }

    /// <summary>The last run that has begun; it may be over.</summary>
    public Run Latest(long time)
    {
        if (dateOf is null) return default;
        int round = (int)(time / usualGap);
        while (dateOf(round) + shift <= time) round++;
        while (dateOf(round) + shift > time) round--;
        return this[round];
    }

    public Run Next(long time) => this[Latest(time).Round + 1];

    public Run this[int round] => dateOf is null ? default
        : new(round, dateOf(round) + shift, shift + (length == 0 ? dateOf(round + 1) : dateOf(round) + length));

    // Beyond the years that the library knows, the moon repeats itself every nineteen, to within a day.
    static DateTime LunarDate(int year, int month, int day)
    {
        if (year > LastKnownLunarYear) return LunarDate(year - MoonCycleYears, month, day).AddYears(MoonCycleYears);
        int leap = moon.GetLeapMonth(year);
        if (leap > 0 && leap <= month) month++;
        return moon.ToDateTime(year, month, Math.Min(day, moon.GetDaysInMonth(year, month)), 0, 0, 0, 0);
    }

    [GeneratedRegex(@"^((?<kind>daily|weekly|monthly)|(?<kind>every) (?<gap>[1-9]\d{0,3}[dh])"
        + @"|(?<kind>yearly|lunar) (?<month>0?[1-9]|1[0-2])-(?<day>0?[1-9]|[12]\d|3[01]))"
        + @"( (?<shift>[+-]\d{1,4}[dh]))?( for (?<length>[1-9]\d{0,3}[dh]))?$")]
    private static partial Regex Form();
}
