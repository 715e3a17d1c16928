using System.Runtime.InteropServices;

namespace Game.Tests.Wander;

/// <summary>
/// Looks every second how much memory the program takes, and tells of each ten minutes in the log, together with what was done before the
/// peak. Ten minutes with too much of it are a fault.
/// </summary>
sealed partial class MemoryCurve : IDisposable
{
    const int Seconds = 600, Most = 650;

    readonly List<(double Megabytes, string Done)> looks = [];
    readonly Diary diary;
    readonly Timer timer;

    public MemoryCurve(Diary diary)
    {
        this.diary = diary;
        timer = new(_ => Look(), null, TimeSpan.Zero, TimeSpan.FromSeconds(1));
    }

    public void Dispose()
    {
        timer.Dispose();
        Tell();
    }

    void Look()
    {
        lock (looks) looks.Add((Environment.WorkingSet / 1e6, diary.Last));
        if (looks.Count >= Seconds) Tell();
    }

    void Tell()
    {
        lock (looks)
        {
            if (looks.Count == 0) return;
            var sorted = looks.OrderBy(static look => look.Megabytes).ToArray();
            var (peak, done) = sorted[^1];
            double usual = sorted[sorted.Length * 95 / 100].Megabytes;
            Console.Error.WriteLine($"[Wanderer] {looks.Count} seconds: {looks.Average(static look => look.Megabytes):0} MB on average, "
                + $"{usual:0} MB in all but the worst twentieth, {peak:0} MB at most, after: {done}; now {Parts()}");
            if (usual > Most) diary.NoteFault($"The game takes {usual:0} MB of memory");
            looks.Clear();
        }
    }

    /// <summary>What the memory consists of. The rest is code, what was read of files, and holes.</summary>
    static string Parts()
    {
        double managed = GC.GetGCMemoryInfo().TotalCommittedBytes / 1e6;
        return $"{managed:0} MB of the runtime's, {GetHeapInfo().Used / 1e6:0} MB of libraries, with textures, meshes and shaders";
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallinfo2")] private static partial HeapInfo GetHeapInfo();

    /// <summary>What the system's allocator tells of all its heaps, in bytes but for the counts.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly struct HeapInfo
    {
        readonly nuint taken, holes, smallHoles, mappings, mapped, mostSmall, inSmallHoles;
        public readonly nuint Used;
        readonly nuint inHoles, atTheEnd;
    }
}
