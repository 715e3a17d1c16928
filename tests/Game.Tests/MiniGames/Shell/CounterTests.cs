/*
 * Drives the rolling number and the countdown on a bare stage and judges them by the text of one
 * label, which the constructor adds before either component. Time passes only where a test runs
 * the stage or moves the clock.
 */
using Shell;

namespace Game.Tests.MiniGames;

public sealed class CounterTests : IDisposable
{
    readonly Stage stage = new();
    readonly Node node = new();

    public CounterTests() => node.Add<Label>();

    string Text => node.Get<Label>()!.Text;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ANumberRollsOnFromWhereItIsAndOnlyTheLastRollCallsBack()
    {
        var number = node.Add<NumberChangeAni>(static ani => ani.changeTime = 1);
        List<string> ended = [];
        number.SetEndNumber(1000, () => ended.Add("first"));
        stage.Run(0.5f);
        // The second goal exceeds the int range. Until the stage runs again the label still shows
        // about 500, halfway through the first roll.
        number.SetEndNumber(9_999_999_999, () => ended.Add("second"));
        Assert.InRange(int.Parse(Text), 400, 600);
        stage.Run(1.1f);
        Assert.Equal(("9999999999", "second"), (Text, Assert.Single(ended)));
    }

    [Fact]
    public void SecondsCanBeHeldButATimeOfTheClockCannot()
    {
        var clock = new TestClock();
        TimeUtil.Clock = clock;
        var down = node.Add<CountDown>();
        int ends = 0;
        down.Ended.Add(() => ends++);
        (string, int) After(Action step, float seconds)
        {
            step();
            clock.Time += TimeSpan.FromSeconds(seconds);
            stage.Run(Math.Min(seconds, 5));
            return (Text, ends);
        }
        // With 2.5 seconds left the label shows 3, so seconds are rounded up; a second Continue at
        // zero doesn't end it again.
        Assert.Equal([("00:00:03", 0), ("00:00:03", 0), ("00:00:00", 1), ("00:00:00", 1)],
            [After(() => down.SetCountDown(3.5f), 1), After(down.Pause, 5), After(down.Continue, 5), After(down.Continue, 1)]);
        // 90062 less one second is a day, an hour, a minute and a second. Pause has no hold on an
        // end time.
        Assert.Equal([("1:01:01:01", 1), ("00:00:00", 2)],
            [After(() => down.SetEndTime(TimeUtil.Timestamp + 90062), 1), After(down.Pause, 90062)]);
    }
}
