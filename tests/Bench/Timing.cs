using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Milliseconds on the clock, of work on all threads, and of work on the calling one.</summary>
readonly record struct Cost(double Elapsed, double AllThreads, double MainThread);

/// <summary>Times on a machine that has other work too: each piece of work is done many times, and the middle one counts.</summary>
static partial class Timing
{
    const int ProcessClock = 2, ThreadClock = 3;

    /// <summary>The middle of several values.</summary>
    public static double Median(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        return sorted[sorted.Length / 2];
    }

    /// <summary>How many milliseconds something takes on the clock, waits included.</summary>
    public static double Elapsed(Action action)
    {
        long start = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// How many milliseconds the processor works on something in this thread; what other programs do meanwhile doesn't count.
    /// </summary>
    public static double Work(Action action)
    {
        double start = ThreadTime();
        action();
        return ThreadTime() - start;
    }

    /// <summary>The middle of the times that the same work takes when it is done again and again.</summary>
    public static double UsualWork(int times, Action action) => Median(Enumerable.Range(0, times).Select(_ => Work(action)));

    /// <summary>Does two pieces of work in turn, so that both meet the same machine, and gives the milliseconds of each.</summary>
    public static (double Ours, double Bare) CompareWork(int times, Action ours, Action bare)
    {
        var (first, second) = (new double[times], new double[times]);
        for (int i = 0; i < times; i++) (first[i], second[i]) = (Work(ours), Work(bare));
        return (Median(first), Median(second));
    }

    /// <summary>What a piece of work costs on average, so that what is done only now and then counts as well.</summary>
    public static Cost CostOf(int times, Action action)
    {
        double all = ProcessorTime(ProcessClock), main = ThreadTime();
        double elapsed = Elapsed(() => { for (int i = 0; i < times; i++) action(); });
        return new(elapsed / times, (ProcessorTime(ProcessClock) - all) / times, (ThreadTime() - main) / times);
    }

    /// <summary>What a piece of work and another cost, done in turn; the middle of some rounds.</summary>
    public static (Cost Ours, Cost Bare) CompareCosts(int rounds, int times, Action ours, Action bare)
    {
        var all = Enumerable.Range(0, rounds).Select(_ => (Ours: CostOf(times, ours), Bare: CostOf(times, bare))).ToList();
        return (Middle(all.Select(static both => both.Ours)), Middle(all.Select(static both => both.Bare)));

        static Cost Middle(IEnumerable<Cost> costs) => new(
            Median(costs.Select(static cost => cost.Elapsed)),
            Median(costs.Select(static cost => cost.AllThreads)),
            Median(costs.Select(static cost => cost.MainThread)));
    }

    public static string Text(double milliseconds) => milliseconds < 10 ? $"{milliseconds:0.00} ms" : $"{milliseconds:0} ms";

    static double ThreadTime() => ProcessorTime(ThreadClock);

    static double ProcessorTime(int clock)
    {
        _ = GetTime(clock, out var time);
        return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
    }

    struct ClockTime { public long Seconds, Nanoseconds; }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out ClockTime time);
}
