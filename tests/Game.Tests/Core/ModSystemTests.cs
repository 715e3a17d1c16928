/*
 * Checks when a day and a week end, how small settings are read from the Misc table and how
 * timestamps relate to dates. The table sets the start of a day to five o'clock, the test clock
 * sets the present, and running the host lets the module notice that a border was crossed. A
 * listener of all events keeps what it hears in `heard`.
 */
namespace Game.Tests.Core;

public sealed class ModSystemTests : IDisposable
{
    readonly TestHost host = new();
    readonly List<string> heard = [];

    public ModSystemTests()
    {
        host.ReadData(Client.System, ("Misc", "Key:text key | Value:text\n\nDaytimeLine | 5\nVersion | 1\nA.Half | 1.5\nA.Name | 木剑\n"));
        // Keeps the last four letters of an event's name, so `System_OverDay` becomes "rDay".
        // Since it hears all events, an unexpected one would break the comparisons too.
        Client.EventMgr.AddListener(EventEnum.AllEvent, (type, _) => heard.Add(type.ToString()[^4..]));
    }

    public void Dispose() => host.Dispose();

    // The first of January 2024 was a Monday.
    [Theory]
    [InlineData("2024-01-06 04:59", "2024-01-06 04:59:59", "")]
    [InlineData("2024-01-06 04:59", "2024-01-06 05:00", "rDay")]
    [InlineData("2024-01-06 05:00", "2024-01-07 04:59:59", "")]
    [InlineData("2024-01-07 05:00", "2024-01-08 04:59:59", "")]
    [InlineData("2024-01-07 05:00", "2024-01-08 05:00", "rDay Week")]
    [InlineData("2024-01-08 05:30", "2024-01-09 05:00", "rDay")]
    [InlineData("2024-01-08 02:00", "2024-01-08 05:00", "rDay")]
    [InlineData("2024-01-07 20:00", "2024-01-08 05:00", "rDay Week", "2024-01-08 02:00")]
    public void ADayBeginsAtItsHourAndAWeekWithTheDayAfterSunday(string login, string now, string expected, string? again = null)
    {
        // `again` is when the game starts if that is later than the login in the document. A login
        // on Sunday at 20:00 and a start on Monday at 02:00 still belong to Sunday, so at five
        // both day and week end. A login on Monday at 02:00 ends only a day.
        host.Clock.Time = DateTime.Parse(again ?? login);
        long time = DateTime.Parse(login).ToTimeStamp();
        Client.System.InitInfo(new() { ["Today"] = new JObject { ["LoginTime"] = time, ["Arena_Played"] = 3 } });
        // Nothing may be due right after the start; only the move of the clock below may bring an
        // event.
        host.Run(3);
        Assert.Empty(heard);
        host.Clock.Time = DateTime.Parse(now);
        host.Run(4);
        Assert.Equal(expected, string.Join(' ', heard));
        // A new day empties the daily values, so the 3 from the document becomes 0.
        // `DailyTask.Stat` must be an object either way, though the document has none.
        Assert.Equal(expected == "" ? 3 : 0, Client.System.DailyValue["Arena_Played"].OptInt(0));
        Assert.True(Client.System.DailyValue["DailyTask"]["Stat"].IsObject);
    }

    [Fact]
    public void YesterdaysDocumentRollsOverAndTheCheckOutlivesANewDocument()
    {
        Client.Timer.ResetInfo();
        Client.System.ResetInfo();
        Client.System.InitInfo(new() { ["Today"] = new JObject { ["LoginTime"] = host.Clock.Time.AddDays(-1).ToTimeStamp() } });
        // A second logout and login before any time passes. The rollover must then be heard once,
        // neither lost with the timers nor doubled by the two documents.
        Client.Timer.ResetInfo();
        Client.System.ResetInfo();
        Client.System.InitInfo(new() { ["Today"] = new JObject { ["LoginTime"] = host.Clock.Time.AddDays(-1).ToTimeStamp() } });
        host.Run(4);
        Assert.Equal(["rDay", "Week"], heard); // the clock stands on a Monday
        // The rollover also moves the login to the present; otherwise the same day would end
        // again.
        Assert.Equal(Client.System.NowTimeStamp, Client.System.LoginTime);
    }

    [Fact]
    [Logs("A.Half not found", "Missing not found")]
    public void SmallSettingsAreReadAsTheyAreAskedFor()
    {
        Assert.Equal(5, Client.System.DaytimeLineHour);
        // "1.5" can't be read as an int, which gives 0 and a log, while the same entry works as a
        // float. A missing text comes back empty, not null.
        Assert.Equal((0, 1.5f, "木剑"),
            (Client.System.GetMiscValue<int>("A.Half"), Client.System.GetMiscValue<float>("A.Half"), Client.System.GetMiscValue("A.Name")));
        Assert.Equal((0, ""), (Client.System.GetMiscValue<int>("Missing"), Client.System.GetMiscValue<string>("Missing")));
    }

    [Fact]
    public void DatesAreThoseOnTheServersWall()
    {
        host.Clock.Time = new(2024, 1, 7, 23, 59, 59);
        // Midnight UTC of that Sunday is 1704585600, and 23:59:59 would be 1704671999. The
        // expected number is 28800 less, so the wall clock is eight hours ahead of UTC.
        Assert.Equal(1704643199, Client.System.NowTimeStamp);
        // Sunday is day 7, and 604799 is 7 * 86400 - 1: the last second of a week that starts on
        // Monday at midnight, not at five.
        Assert.Equal((7, 604799), (Client.System.NowTime.GetDayOfWeek(), Client.System.TicksSiceWeek));
        Assert.Equal(new DateTime(2024, 1, 1), Client.System.WeekStart.ToDateTime());
        // A time without a date falls on the present day. The minutes are required.
        Assert.Equal(new DateTime(2024, 1, 7, 18, 30, 0), DateTimeExt.GetTimestampFromString("18:30").ToDateTime());
        Assert.Throws<FormatException>(() => DateTimeExt.GetTimestampFromString("18"));
    }
}
