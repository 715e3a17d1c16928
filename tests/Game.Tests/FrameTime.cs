namespace Game.Tests;

/// <summary>
/// The clock of the tests' computer. It goes on with the frames, and each look at it takes a moment, so that what is done in portions
/// takes as many of them each time. In frames without a length, in which a game only waits for others, the date stands still as well.
/// </summary>
sealed class FrameTime : TimeProvider
{
    const long Moment = TimeSpan.TicksPerMicrosecond * 10, Standstill = TimeSpan.TicksPerSecond / 60;

    [ThreadStatic] static long looks;
    long passed, waited;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => Volatile.Read(ref passed) + Volatile.Read(ref waited) + ++looks * Moment;
    public override DateTimeOffset GetUtcNow() => Clocks.Beginning.AddTicks(Volatile.Read(ref passed)).ToUniversalTime();

    public void BeginAnew()
    {
        Volatile.Write(ref passed, 0);
        Volatile.Write(ref waited, 0);
    }

    /// <summary>Lets a frame pass.</summary>
    public void Pass(TimeSpan time)
    {
        if (time == default) Interlocked.Add(ref waited, Standstill);
        else Interlocked.Add(ref passed, time.Ticks);
    }
}
