using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What the system has read in of large files that are seldom looked into: fonts, and the compiler of a driver that draws in software.
/// Around each glyph and each step of that compiler it reads in 64 KB, which would count as the game's memory until it ends.
/// </summary>
public static partial class FilePages
{
    const int DontNeed = 4;

    /// <summary>Lets go of these pages. Whoever looks into such a file again gets them from the system's own cache.</summary>
    public static void LetGo()
    {
        if (!OperatingSystem.IsLinux()) return;
        foreach (string mapping in File.ReadLines("/proc/self/maps"))
            if (IsSeldomRead(mapping))
                Drop(mapping);
    }

    // Only what can't have been written to: letting go of anything else would lose it.
    static bool IsSeldomRead(string mapping) =>
        mapping.Contains(" r--") && Path.GetExtension(mapping) is ".ttc" or ".ttf" or ".otf"
        || mapping.Contains(" r-xp ") && mapping.Contains("/libLLVM");

    // "7f8a1ae00000-7f8a1c120000 r--p 00000000 fe:00 827642   /usr/share/fonts/..."
    static void Drop(string mapping)
    {
        int dash = mapping.IndexOf('-'), blank = mapping.IndexOf(' ');
        nint start = nint.Parse(mapping.AsSpan(0, dash), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        nint end = nint.Parse(mapping.AsSpan(dash + 1, blank - dash - 1), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        _ = Advise(start, end - start, DontNeed);
    }

    [LibraryImport("libc.so.6", EntryPoint = "madvise")]
    private static partial int Advise(nint start, nint length, int advice);
}
