using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>How the system's own allocator deals with what libraries give back.</summary>
public static partial class NativeHeap
{
    const int TrimThreshold = -1, TopPadding = -2, MappingThreshold = -3, MostHeaps = -8;
    const int Megabyte = 1 << 20;
    static readonly TimeSpan momentOfTrimming = TimeSpan.FromMilliseconds(100);
    [SupportedOSPlatformGuard("linux")] static bool keepsFreedMemory;

    /// <summary>
    /// Has threads share a few heaps. Else each of some forty would have one of its own, and none ever gives back all that it has freed.
    /// To be called first of all: whoever has a heap already keeps it, as some of the runtime's threads do. So only the environment can
    /// have all share one, and where it says how many there are, that holds.
    /// </summary>
    public static void Share()
    {
        if (Environment.GetEnvironmentVariable("MALLOC_ARENA_MAX") is not null) return;
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out _)) SetOption(MostHeaps, 8);
    }

    /// <summary>
    /// Has it keep what is freed. Drawing in software takes and frees megabytes in every frame, and fetching them from the system anew
    /// each time costs a third of the main thread's work.
    /// </summary>
    internal static void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out _)) return;
        KeepEnds();
        SetOption(TopPadding, Megabyte);
        SetOption(MappingThreshold, 32 * Megabyte); // the most that it takes
        keepsFreedMemory = true;
    }

    /// <summary>
    /// Has memory fetched on another thread for something large that a library will ask for later; null where that doesn't help.
    /// Memory that nobody has touched yet comes slowly: a texture of 16 MB would hold up its frame for 40 ms.
    /// </summary>
    internal static unsafe Action? Fetch(int bytes)
    {
        if (!keepsFreedMemory) return null;
        nint block = (nint)NativeMemory.Alloc((nuint)bytes);
        var touching = Task.Run(() => { for (int at = 0; at < bytes; at += Environment.SystemPageSize) ((byte*)block)[at] = 0; });
        return () =>
        {
            touching.Wait();
            KeepEnds(); // or it might go back to the system at once
            NativeMemory.Free((void*)block); // the library's next request finds it
        };
    }

    /// <summary>Has it give back what it kept, some 40 MB after a while of play. The next frames fetch anew what they need.</summary>
    public static void GiveBack()
    {
        if (!keepsFreedMemory) return;
        SetOption(TrimThreshold, Megabyte); // trimming leaves the ends of heaps, which go back with the next thing that is freed there
        _ = Trim(0);
        Task.Delay(momentOfTrimming).ContinueWith(static _ => KeepEnds());
    }

    static void KeepEnds()
    {
        if (OperatingSystem.IsLinux()) SetOption(TrimThreshold, 128 * Megabyte);
    }

    [SupportedOSPlatform("linux")]
    [LibraryImport("libc.so.6", EntryPoint = "malloc_trim")]
    private static partial int Trim(nuint rest);

    [SupportedOSPlatform("linux")]
    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
