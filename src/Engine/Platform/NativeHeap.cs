using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How the system's own allocator deals with what libraries give back.</summary>
static partial class NativeHeap
{
    const int TrimThreshold = -1, TopPadding = -2, MappingThreshold = -3, Megabyte = 1 << 20;

    /// <summary>
    /// Has it keep what is freed. Drawing in software takes and frees megabytes in every frame, and fetching them from the system anew
    /// each time costs a third of the main thread's work.
    /// </summary>
    public static void KeepFreedMemory()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out _)) return;
        SetOption(TrimThreshold, 128 * Megabyte);
        SetOption(TopPadding, 64 * Megabyte);
        SetOption(MappingThreshold, 16 * Megabyte);
    }

    [LibraryImport("libc.so.6", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
