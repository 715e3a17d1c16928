/*
 * Checks a value that refills by one point per period, such as 40 of 100 with a point every 300
 * seconds. No timer runs here: a test moves the host's clock with Pass, and the value works out
 * its points from the stored start when it is asked. Make builds the value and records its
 * OnChange events in heard, which shows that set and spent points are reported while points gained
 * by waiting are not. xUnit builds a new instance for each test, so host, clock and list are not
 * shared.
 */
using Game.Tests.Core;

namespace Game.Tests.Player;

public sealed class AutoRestoreValueTests : IDisposable
{
    readonly TestHost host = new();
    readonly List<(int, int)> heard = [];
    /// <summary>
    /// Field initializers run in textual order, so the host has to stand above this reading of the
    /// clock.
    /// </summary>
    readonly long start = Client.System.NowTimeStamp;

    public void Dispose() => host.Dispose();

    AutoRestoreValue Make(bool canOverflow = true, int max = 100, int period = 300)
    {
        var value = new AutoRestoreValue(canOverflow, max, period);
        value.OnChange += (old, now) => heard.Add((old, now));
        return value;
    }

    void Pass(int seconds) => host.Clock.Time = host.Clock.Time.AddSeconds(seconds);

    [Fact]
    public void GainsAPointWithEachPeriodUntilItIsFull()
    {
        var value = Make();
        value.SetValue(40, start);
        // One second short of a period: 60 missing points take 60 * 300 = 18000 seconds, less the
        // 299 that have passed, which leaves 17701.
        Pass(299);
        Assert.Equal((40, 1, 17701, true), (value.NowValue, value.RestoreNextTime, value.RestoreAllTime, value.IsRestoring));
        Pass(1);
        Assert.Equal(41, value.NowValue);
        Pass(17700);
        Assert.Equal((100, 0, 0, false), (value.NowValue, value.RestoreNextTime, value.RestoreAllTime, value.IsRestoring));
    }

    [Fact]
    public void OneThatWasNeverUsedIsFull()
    {
        var value = Make();
        value.Init(new());
        Assert.Equal((100, false), (value.NowValue, value.IsRestoring));
    }

    [Fact]
    public void SpendingKeepsThePartOfThePeriodThatHasPassed()
    {
        var value = Make();
        value.SetValue(40, start);
        // 1000 seconds are three periods and 100 seconds: 40 grows to 43, spending leaves 33, and
        // the next point is still 300 - 100 = 200 seconds away.
        Pass(1000);
        Assert.True(value.ChangeValue(-10));
        Assert.Equal((33, 200), (value.NowValue, value.RestoreNextTime));
        // More than there is can't be spent: the call returns false, changes nothing and raises no
        // event.
        Assert.False(value.ChangeValue(-34));
        Assert.Equal([(0, 40), (43, 33)], heard);
    }

    [Fact]
    public void AFullOneBeginsToRestoreWhenItIsSpent()
    {
        var value = Make();
        value.SetValue(99, start);
        // The value was full after 300 seconds. The 700 beyond that don't count, so spending
        // starts a whole new period.
        Pass(1000);
        value.ChangeValue(-1);
        Assert.Equal((99, 300), (value.NowValue, value.RestoreNextTime));
    }

    [Fact]
    public void OnlySomeCanBeAboveTheirMaximum()
    {
        var value = Make();
        value.SetValue(120, 0);
        Pass(5000);
        Assert.Equal(120, value.NowValue);
        Assert.True(value.ChangeValue(-30));
        Assert.Equal((90, 300), (value.NowValue, value.RestoreNextTime));
        var limited = Make(canOverflow: false);
        limited.SetValue(120, 0);
        Assert.Equal(100, limited.NowValue);
    }

    [Fact]
    public void ANewMaximumCountsFromTheSameStart()
    {
        var value = Make();
        // The point is due 300 seconds after start. If the new maximum restarted the period, it
        // would still be missing after the 200 + 100 seconds here.
        value.SetValue(99, start);
        Pass(200);
        heard.Clear();
        value.SetMaxValue(200);
        Pass(100);
        Assert.Equal(100, value.NowValue);
        Assert.Empty(heard);
    }

    [Fact]
    public void WithoutAPeriodItIsFullAtOnce()
    {
        var value = Make(period: 0);
        value.SetValue(10, start + 5); // the server's clock runs ahead
        Assert.Equal((100, 0), (value.NowValue, value.RestoreNextTime));
        // Spending succeeds, but a value without a period refills at once, so it still reads 100.
        Assert.True(value.ChangeValue(-50));
        Assert.Equal((100, 0), (value.NowValue, value.RestoreNextTime));
    }
}
