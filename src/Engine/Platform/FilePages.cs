using System.Globalization;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// What the system has read in of the files that the program consists of: its code, libraries and fonts. Most is needed once, while
/// something starts or is first seen, and would count as the game's memory until it ends.
/// </summary>
public static partial class FilePages
{
    const int DontNeed = 4, BytesOfEntry = 8, EntriesAtOnce = 4096;
    const ulong IsThere = 1UL << 63, IsSwapped = 1UL << 62, IsOfFile = 1UL << 61;

    static readonly TimeSpan mostLoading = TimeSpan.FromSeconds(1);

    /// <summary>
    /// Lets go of these pages a second later, but for those of files that came meanwhile: a library that is just being loaded may still be
    /// written to. Whoever looks into such a file again gets them from the system's own cache.
    /// </summary>
    public static async Task LetGo()
    {
        if (!OperatingSystem.IsLinux()) return;
        try
        {
            var before = FindMappings();
            await Task.Delay(mostLoading);
            using var pages = File.OpenHandle("/proc/self/pagemap");
            foreach (string mapping in FindMappings().Intersect(before)) Drop(mapping, pages);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // some sandboxes don't show them
    }

    static string[] FindMappings() => [.. File.ReadLines("/proc/self/maps").Where(IsReadOnlyFile)];

    // "7f8a1ae00000-7f8a1c120000 r--p 00000000 fe:00 827642   /usr/share/fonts/..."
    static bool IsReadOnlyFile(string mapping) =>
        mapping[mapping.IndexOf(' ') + 2] == '-' && mapping.Contains(" /") && !mapping.Contains(" /dev/") && !mapping.EndsWith("(deleted)");

    [SupportedOSPlatform("linux")]
    static void Drop(string mapping, SafeFileHandle pages)
    {
        int dash = mapping.IndexOf('-'), blank = mapping.IndexOf(' ');
        nint start = nint.Parse(mapping.AsSpan(0, dash), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        nint end = nint.Parse(mapping.AsSpan(dash + 1, blank - dash - 1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        int size = Environment.SystemPageSize;
        if (IsAsInFile(pages, start / size, end / size)) _ = Advise(start, end - start, DontNeed);
    }

    /// <summary>
    /// Whether nobody has written to any of these pages: what was, as where a library was fitted to its place, would be lost.
    /// </summary>
    static bool IsAsInFile(SafeFileHandle pages, nint first, nint end)
    {
        Span<ulong> entries = stackalloc ulong[EntriesAtOnce];
        for (nint page = first; page < end; page += EntriesAtOnce)
        {
            var some = entries[..(int)Math.Min(end - page, EntriesAtOnce)];
            if (RandomAccess.Read(pages, MemoryMarshal.AsBytes(some), page * BytesOfEntry) < some.Length * BytesOfEntry) return false;
            foreach (ulong entry in some)
                if ((entry & IsSwapped) != 0 || (entry & (IsThere | IsOfFile)) == IsThere) return false;
        }
        return true;
    }

    [SupportedOSPlatform("linux")]
    [LibraryImport("libc.so.6", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
