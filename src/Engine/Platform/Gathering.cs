using System.Diagnostics;

namespace Engine;

/// <summary>Memory that grows until somebody tidies up, and says when that is worth it: the longer it is ago, the less is enough.</summary>
sealed class Gathering
{
    const long Much = 16 << 20;

    static readonly TimeSpan pause = TimeSpan.FromSeconds(30), shortestPause = TimeSpan.FromSeconds(2);

    long last = Stopwatch.GetTimestamp(), least = long.MaxValue;

    /// <summary>Hears how much there is now.</summary>
    public bool IsWorthIt(long memory)
    {
        least = Math.Min(least, memory);
        var since = Stopwatch.GetElapsedTime(last);
        return since > shortestPause && memory >= least + Much * (1 - since / pause);
    }

    /// <summary>Begins anew, from what the next look finds.</summary>
    public void Begin()
    {
        last = Stopwatch.GetTimestamp();
        least = long.MaxValue;
    }

    /// <summary>Begins from this instead, so that what gathers before the next look counts, too; any thread may say so.</summary>
    public void Remains(long memory) => Volatile.Write(ref least, memory);
}
