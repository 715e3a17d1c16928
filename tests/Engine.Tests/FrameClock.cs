namespace Engine.Tests;

/// <summary>Goes with the frames: how quickly somebody presses doesn't depend on how busy the computer is.</summary>
public sealed class FrameClock : TimeProvider
{
    long asked; // no two things are done at the same moment

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => (long)(World.Current.Time.RealNow * TimestampFrequency) + ++asked;
}
