namespace Game.Tests.Wander;

/// <summary>Looks every second how much memory the program takes, and tells of each ten minutes in the log.</summary>
sealed class MemoryCurve : IDisposable
{
    const int Seconds = 600;

    readonly List<(double Megabytes, string Done)> looks = [];
    readonly Func<string> lastDone;
    readonly Timer timer;

    /// <param name="lastDone">Says what was done last, from any thread: the peak is told with it.</param>
    public MemoryCurve(Func<string> lastDone)
    {
        this.lastDone = lastDone;
        timer = new(_ => Look(), null, TimeSpan.Zero, TimeSpan.FromSeconds(1));
    }

    public void Dispose()
    {
        timer.Dispose();
        Tell();
    }

    void Look()
    {
        lock (looks) looks.Add((Environment.WorkingSet / 1e6, lastDone()));
        if (looks.Count >= Seconds) Tell();
    }

    void Tell()
    {
        lock (looks)
        {
            if (looks.Count == 0) return;
            var sorted = looks.OrderBy(static look => look.Megabytes).ToArray();
            var (peak, done) = sorted[^1];
            Console.Error.WriteLine($"[Wanderer] {looks.Count} seconds: {looks.Average(static look => look.Megabytes):0} MB on average, "
                + $"{sorted[sorted.Length * 95 / 100].Megabytes:0} MB in all but the worst twentieth, {peak:0} MB at most, after: {done}");
            looks.Clear();
        }
    }
}
