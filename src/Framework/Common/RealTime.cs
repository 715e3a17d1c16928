using System.Diagnostics;

namespace OrvPlugin.Common;

/// <summary>The clock for waiting on others. A world's own clock may run faster, as it does in tests; servers don't.</summary>
public static class RealTime
{
    static readonly long start = Stopwatch.GetTimestamp();

    /// <summary>Seconds since the program began.</summary>
    public static float Now => (float)Stopwatch.GetElapsedTime(start).TotalSeconds;

    /// <summary>The current world's real time, and the length of its last frame: for what moves on while the game is stopped.</summary>
    public static float time => (float)Engine.World.Current.Time.RealNow;
    public static float deltaTime => Engine.World.Current.Time.RealDelta;
}
