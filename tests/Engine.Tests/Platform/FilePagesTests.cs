/*
 * Checks, on Linux only, that `FilePages.LetGo` gives back the memory of file pages that were only
 * read, but keeps those loaded while it runs and those written to. Each test maps a file of sevens
 * and touches it, then asks the kernel how much is resident or reads the bytes again. The file's
 * unique path is what finds its mapping among the others of the process.
 */
using System.IO.MemoryMappedFiles;
using System.Runtime.InteropServices;

namespace Engine.Tests.Platform;

public sealed partial class FilePagesTests : IDisposable
{
    const int Size = 4 << 20, Read = 1;

    readonly string path = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.bin");

    public void Dispose() => File.Delete(path);

    [Fact]
    public async Task WhatWasReadIsLetGoAndCanBeReadAgain()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var file = Open(MemoryMappedFileAccess.Read);
        using var content = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        Assert.Equal(7 * 1024, Sum(content));
        Assert.Equal(Size / 1024, ResidentKilobytes());
        await FilePages.LetGo();
        Assert.Equal(0, ResidentKilobytes());
        Assert.Equal(7 * 1024, Sum(content));
    }

    [Fact]
    public async Task WhatIsJustBeingLoadedStays()
    {
        if (!OperatingSystem.IsLinux()) return;
        // Begun before the file is mapped and awaited after it was read, so the pages turn up
        // while the call is under way.
        var letGo = FilePages.LetGo();
        using var file = Open(MemoryMappedFileAccess.Read);
        using var content = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        Sum(content);
        await letGo;
        Assert.Equal(Size / 1024, ResidentKilobytes());
    }

    [Fact]
    public async Task WhatWasWrittenToStays()
    {
        if (!OperatingSystem.IsLinux()) return;
        using var file = Open(MemoryMappedFileAccess.CopyOnWrite);
        using var content = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.CopyOnWrite);
        content.Write(Size / 2, (byte)9);
        nint start = content.SafeMemoryMappedViewHandle.DangerousGetHandle();
        // Now the mapping can only be read, yet the 9 lies in a private copy and not in the file:
        // dropping that page would bring back the 7.
        Assert.Equal(0, Protect(start, Size, Read)); // as a library is once it has been fitted to its place
        await FilePages.LetGo();
        Assert.Equal(9, content.ReadByte(Size / 2));
    }

    MemoryMappedFile Open(MemoryMappedFileAccess access)
    {
        File.WriteAllBytes(path, [.. Enumerable.Repeat((byte)7, Size)]);
        return MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, access);
    }

    /// <summary>
    /// One byte of each 4096-byte page brings all 1024 pages into memory; 1024 sevens make 7168.
    /// </summary>
    static int Sum(MemoryMappedViewAccessor content) =>
        Enumerable.Range(0, 1024).Sum(page => content.ReadByte(page * 4096L));

    /// <summary>
    /// The mapping's first line ends with the path, and the next `Rss:` line has the kilobytes as
    /// its second word, 4096 when all is resident. Without such a mapping `First` throws.
    /// </summary>
    int ResidentKilobytes() => int.Parse(File.ReadLines("/proc/self/smaps")
        .SkipWhile(line => !line.EndsWith(path)).First(line => line.StartsWith("Rss:"))
        .Split(' ', StringSplitOptions.RemoveEmptyEntries)[1]);

    [LibraryImport("libc.so.6", EntryPoint = "mprotect")]
    private static partial int Protect(nint start, nint length, int rights);
}
