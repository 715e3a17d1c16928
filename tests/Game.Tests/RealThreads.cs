namespace Game.Tests;

/// <summary>While this is held, games begin that work on real threads and in real time, as players have them.</summary>
sealed class RealThreads : IDisposable
{
    public RealThreads() => (Background.Scheduler, Background.Clock) = (TaskScheduler.Default, TimeProvider.System);

    public void Dispose() => SameFrames.BeginAnew();
}
