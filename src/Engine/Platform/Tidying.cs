using System.Runtime;

namespace Engine;

/// <summary>
/// Gives back twice a minute what nobody uses any more, and sooner the more has gathered, mostly on other threads. Frames leave so little
/// garbage that the runtime would wait for ten minutes and longer to collect all of it, and the system's allocator keeps what drawing has
/// freed.
/// </summary>
public static class Tidying
{
    const int MostWaits = 30;
    const long Much = 1 << 20, YoungPortion = 5 << 20; // bytes

    static readonly TimeSpan moment = TimeSpan.FromMilliseconds(100);
    static readonly Rhythm looks = new(TimeSpan.FromSeconds(1)), forgetting = new(TimeSpan.FromMinutes(3));
    static readonly Gathering gathering = new();
    static long made, collected;

    /// <summary>Whether it collects anything. Where nobody sees how long a frame takes, the runtime does so less often by itself.</summary>
    public static bool IsOn { get; set; } = true;

    internal static void RunWhenDue()
    {
        if (IsBusyFrame()) return;
        CollectYoung(YoungPortion); // or the runtime would do so in a busy frame, since those make most of it
        if (!looks.Comes()) return;
        if (!GraphicsCard.IsThere) Shader.EndRoundWhenDue();
        if (forgetting.Comes())
        {
            KnownShapes.Forget();
            Clip.Forget();
        }
        if (Window.IsHurried) return; // a loading screen has enough to do, and ends with a tidying of its own
        if (gathering.IsWorthIt(OwnMemory.Now)) Run();
    }

    /// <summary>Whether much was made since the last frame, as when a screen opens: that takes long enough by itself.</summary>
    static bool IsBusyFrame()
    {
        long before = made;
        made = GC.GetTotalAllocatedBytes();
        return made - before > Much;
    }

    /// <summary>Collects what was made lately, once it is so many bytes; to be called between frames.</summary>
    public static void CollectYoung(long portion)
    {
        long now = GC.GetTotalAllocatedBytes();
        if (!IsOn || now - collected < portion) return;
        collected = now;
        GC.Collect(0, GCCollectionMode.Forced, blocking: true);
    }

    /// <summary>
    /// Collects what was made lately and what outlived the last collection, for when much was made that stays: later it would have to be
    /// moved in a busy frame.
    /// </summary>
    public static void Settle(bool compacting = false)
    {
        if (IsOn) GC.Collect(1, GCCollectionMode.Forced, blocking: true, compacting);
    }

    /// <summary>Does so now, for when much has just become useless.</summary>
    /// <param name="atOnce">
    /// Whether the game may stand still for it, some 50 ms, as behind a loading screen. Then no holes remain, which take 10 to 20 MB.
    /// </param>
    public static void Run(bool atOnce = false)
    {
        if (!IsOn) return;
        gathering.Begin();
        collected = GC.GetTotalAllocatedBytes(); // along with all else
        GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce; // when the game next has to stop for it
        long before = Collections;
        if (atOnce) GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        else GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        Task.Run(async () =>
        {
            for (int waits = 0; !atOnce && Collections == before && waits < MostWaits; waits++) await Task.Delay(moment);
            await GiveBack();
        });
    }

    // Pictures and meshes that nobody uses free their native memory only once they are collected, and some a frame later.
    static async Task GiveBack()
    {
        GC.WaitForPendingFinalizers();
        await Task.Delay(moment);
        NativeHeap.GiveBack();
        gathering.Remains(OwnMemory.Now);
    }

    static long Collections => GC.GetGCMemoryInfo(GCKind.Background).Index;
}
