namespace Game.Tests;

/// <summary>
/// The clock of the tests' computer. It goes on with the frames, and each look at it takes a moment, so that what is done in portions
/// takes as many of them each time.
/// </summary>
sealed class FrameTime : TimeProvider
{
    const long Moment = TimeSpan.TicksPerMicrosecond * 10;

    [ThreadStatic] static long looks;
    long passed;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => Volatile.Read(ref passed) + ++looks * Moment;
    public override DateTimeOffset GetUtcNow() => Clocks.Beginning.AddTicks(Volatile.Read(ref passed)).ToUniversalTime();

    public void BeginAnew() => Volatile.Write(ref passed, 0);

    public void Pass(TimeSpan time) => Interlocked.Add(ref passed, time.Ticks);
}
