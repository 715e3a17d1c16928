using System.Buffers.Text;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>How much memory the whole program takes, told without leaving garbage.</summary>
static class ResidentMemory
{
    static readonly SafeFileHandle? pages = OperatingSystem.IsLinux() ? File.OpenHandle("/proc/self/statm") : null;

    /// <summary>In bytes.</summary>
    public static long Now
    {
        get
        {
            if (pages is null) return Environment.WorkingSet;
            Span<byte> text = stackalloc byte[64]; // "12851 9302 4410 ...": all pages, then those in memory
            text = text[..RandomAccess.Read(pages, text, 0)];
            Utf8Parser.TryParse(text[(text.IndexOf((byte)' ') + 1)..], out long resident, out _);
            return resident * Environment.SystemPageSize;
        }
    }
}
