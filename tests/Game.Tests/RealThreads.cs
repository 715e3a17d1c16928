namespace Game.Tests;

/// <summary>While this is held, games begin that work on real threads and in real time, as players have them, but from noon on.</summary>
sealed class RealThreads : IDisposable
{
    public RealThreads() => (Background.Scheduler, Background.Clock) = (TaskScheduler.Default, new SinceBeginning());

    public static bool AreHeld => Background.Clock is SinceBeginning;

    public void Dispose() => SameFrames.BeginAnew();

    sealed class SinceBeginning : TimeProvider
    {
        readonly TimeSpan ahead = Clocks.Beginning - DateTimeOffset.UtcNow;

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + ahead;
    }
}
