using System.Diagnostics;

namespace OrvPlugin.Common;

/// <summary>The clock for waiting on others. A world's own clock may run faster, as it does in tests; servers don't.</summary>
public static class RealTime
{
    static readonly long start = Stopwatch.GetTimestamp();

    /// <summary>Seconds since the program began.</summary>
    public static float Now => (float)Stopwatch.GetElapsedTime(start).TotalSeconds;
}
