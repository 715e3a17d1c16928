using System.Runtime.InteropServices;

namespace Game.Tests.Wander;

/// <summary>
/// Looks every second how much memory the program takes for itself, and tells of each ten minutes in the log, together with what lay in it
/// at the peak and what was done before. Ten minutes with too much of it are a fault.
/// </summary>
sealed partial class MemoryCurve : IDisposable
{
    const int Seconds = 600, Most = 450;

    readonly List<double> looks = [];
    readonly Diary diary;
    readonly Timer timer;
    string atPeak = "";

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
        double megabytes = OwnMemory.Now / 1e6;
        lock (looks)
        {
            if (looks.All(look => look < megabytes)) atPeak = $"{Parts()}, after: {diary.Last}";
            looks.Add(megabytes);
        }
        if (looks.Count >= Seconds) Tell();
    }

    void Tell()
    {
        lock (looks)
        {
            if (looks.Count == 0) return;
            double[] sorted = [.. looks.Order()];
            double usual = sorted[sorted.Length * 95 / 100];
            Console.Error.WriteLine($"[Wanderer] {looks.Count} seconds: {looks.Average():0} MB on average, "
                + $"{usual:0} MB in all but the worst twentieth, {sorted[^1]:0} MB at most: {atPeak}");
            if (usual > Most) diary.NoteFault($"The game takes {usual:0} MB of memory");
            looks.Clear();
        }
    }

    /// <summary>What the memory consists of now. The rest is compiled code and holes in what libraries have taken.</summary>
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
