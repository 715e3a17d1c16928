using System.Buffers.Text;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// How much memory the whole program takes, told without leaving garbage. What the system has read in of files is counted for itself, where
/// it can be told apart.
/// </summary>
static class ResidentMemory
{
    static readonly SafeFileHandle? pages = OperatingSystem.IsLinux() ? File.OpenHandle("/proc/self/statm") : null;

    /// <summary>In bytes.</summary>
    public static (long Own, long OfFiles) Now
    {
        get
        {
            if (pages is null) return (Environment.WorkingSet, 0);
            Span<byte> text = stackalloc byte[64]; // "12851 9302 4410 ...": all pages, then those in memory, then those of files among them
            ReadOnlySpan<byte> rest = text[..RandomAccess.Read(pages, text, 0)];
            TakeNumber(ref rest);
            long resident = TakeNumber(ref rest);
            long ofFiles = TakeNumber(ref rest);
            return ((resident - ofFiles) * Environment.SystemPageSize, ofFiles * Environment.SystemPageSize);
        }
    }

    static long TakeNumber(ref ReadOnlySpan<byte> text)
    {
        Utf8Parser.TryParse(text, out long number, out int length);
        text = text[(length + 1)..];
        return number;
    }
}
