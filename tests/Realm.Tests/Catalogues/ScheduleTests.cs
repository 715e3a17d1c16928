/*
 * Checks how written schedules turn into runs with a start, an end and a round number. Parse reads
 * the text, At finds the run that holds a moment, and Latest and Next step from run to run.
 */
using GameClient;
using Realm.Catalogues;

namespace Realm.Tests;

public class ScheduleTests
{
    /// <summary>
    /// The start belongs to a run and the end doesn't: 19:00 is in, midnight is out. A run may have
    /// begun the day or year before. Weeks begin on Monday, so +5d is Saturday. Without a length, a
    /// run lasts until the next begins.
    /// </summary>
    [Theory]
    [InlineData("daily +19h for 5h", "2027-03-04 19:00", "2027-03-04 19:00", "2027-03-05 00:00")]
    [InlineData("daily +19h for 5h", "2027-03-05 00:00", null, null)]
    [InlineData("daily +22h for 4h", "2027-03-05 01:00", "2027-03-04 22:00", "2027-03-05 02:00")]
    [InlineData("weekly +5d for 2d", "2027-03-07 23:59", "2027-03-06 00:00", "2027-03-08 00:00")]
    [InlineData("weekly +5h", "2027-03-08 04:00", "2027-03-01 05:00", "2027-03-08 05:00")]
    [InlineData("monthly", "2028-02-29 12:00", "2028-02-01 00:00", "2028-03-01 00:00")]
    [InlineData("yearly 12-30 for 5d", "2031-01-02 12:00", "2030-12-30 00:00", "2031-01-04 00:00")]
    [InlineData("lunar 1-1 -2d for 9d", "2027-02-06 12:00", "2027-02-04 00:00", "2027-02-13 00:00")]
    [InlineData("lunar 8-15 for 1d", "2025-10-06 12:00", "2025-10-06 00:00", "2025-10-07 00:00")] // after a leap month
    [InlineData("lunar 8-15 for 1d", "2025-09-07 12:00", null, null)]
    public void TheRunOfAMoment(string schedule, string moment, string? start, string? end)
    {
        var run = Schedule.Parse(schedule).At(DateTime.Parse(moment).ToTimeStamp());
        Assert.Equal((start, end), (Written(run?.Start), Written(run?.End)));

        static string? Written(long? time) => time?.ToDateTime().ToString("yyyy-MM-dd HH:mm");
    }

    [Fact]
    public void AFestivalComesOnceAYearAlsoBeyondTheKnownMoon()
    {
        var feast = Schedule.Parse("lunar 5-5 for 3d");
        // In December the feast of 2026 is over, so the first Next must fall in 2027. Each step
        // may neither skip a year nor repeat one.
        var run = feast.Latest(new DateTime(2026, 12, 1).ToTimeStamp());
        for (int year = 2027; year < 2300; year++)
        {
            var next = feast.Next(run.End);
            Assert.Equal((run.Round + 1, year), (next.Round, next.Start.ToDateTime().Year));
            run = next;
        }
    }

    /// <summary>
    /// Among them are a period of nothing, one too long to count, a day that not every year has,
    /// and a length without its unit.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("every 0d")]
    [InlineData("every 99999999999d")]
    [InlineData("yearly 5 for 2d")]
    [InlineData("yearly 2-29")]
    [InlineData("lunar 13-1")]
    [InlineData("lunar 1-0")]
    [InlineData("daily for 2")]
    public void AMistakeIsNamed(string text) => Assert.Throws<FormatException>(() => Schedule.Parse(text));
}
