using System.Buffers.Text;
using System.Diagnostics;
using Microsoft.Win32.SafeHandles;

namespace Engine;

/// <summary>
/// How much memory a program takes for itself, in bytes. Of the files that it consists of, the system keeps in memory what it has room for,
/// so those don't count where they can be told apart.
/// </summary>
public static class OwnMemory
{
    static readonly SafeFileHandle? status = OperatingSystem.IsLinux() ? Open("self") : null;

    /// <summary>The game's, told without leaving garbage.</summary>
    public static long Now => status is null ? Environment.WorkingSet : Read(status);

    /// <summary>Another program's.</summary>
    public static long Of(Process program)
    {
        if (!OperatingSystem.IsLinux()) return program.WorkingSet64;
        using var status = Open($"{program.Id}");
        return Read(status);
    }

    static SafeFileHandle Open(string process) => File.OpenHandle($"/proc/{process}/status");

    static long Read(SafeFileHandle status)
    {
        Span<byte> text = stackalloc byte[4096];
        ReadOnlySpan<byte> lines = text[..RandomAccess.Read(status, text, 0)];
        return Find("RssAnon:"u8, lines) + Find("RssShmem:"u8, lines); // the second is mostly code that the runtime has compiled
    }

    // "RssAnon:", a tab, "  203444 kB"
    static long Find(ReadOnlySpan<byte> name, ReadOnlySpan<byte> lines)
    {
        int start = lines.IndexOf(name);
        if (start < 0) return 0; // some sandboxes don't tell
        Utf8Parser.TryParse(lines[(start + name.Length)..].TrimStart("\t "u8), out long kilobytes, out _);
        return kilobytes * 1024;
    }
}
