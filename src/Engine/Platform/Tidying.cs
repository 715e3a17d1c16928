using System.Diagnostics;
using System.Runtime;

namespace Engine;

/// <summary>
/// Gives back twice a minute what nobody uses any more, mostly on other threads. Frames leave so little garbage that the runtime would wait
/// for ten minutes and longer to collect all of it, and the system's allocator keeps what drawing has freed.
/// </summary>
static class Tidying
{
    static readonly TimeSpan pause = TimeSpan.FromSeconds(30);
    static long last = Stopwatch.GetTimestamp();

    public static void RunWhenDue()
    {
        if (Stopwatch.GetElapsedTime(last) < pause) return;
        last = Stopwatch.GetTimestamp();
        if (!GraphicsCard.IsThere) Shader.EndRound();
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce; // when the game next has to stop for it
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        Task.Run(static () =>
        {
            NativeHeap.GiveBack();
            FilePages.LetGo();
        });
    }
}
