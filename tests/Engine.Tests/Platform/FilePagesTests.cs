using System.IO.MemoryMappedFiles;

namespace Engine.Tests.Platform;

public sealed class FilePagesTests
{
    const int Megabyte = 1 << 20;

    [Fact]
    public void AFontThatWasReadIsLetGoAndCanBeReadAgain()
    {
        if (!OperatingSystem.IsLinux()) return;
        string font = Path.Combine(Path.GetTempPath(), $"{Guid.NewGuid():N}.ttf");
        File.WriteAllBytes(font, [.. Enumerable.Repeat((byte)7, 4 * Megabyte)]);
        using var file = MemoryMappedFile.CreateFromFile(font, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        using var content = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        try
        {
            Assert.Equal(7 * 1024, Sum(content));
            Assert.Equal(4096, ResidentKilobytes(font));
            FilePages.LetGo();
            Assert.Equal(0, ResidentKilobytes(font));
            Assert.Equal(7 * 1024, Sum(content));
        }
        finally { File.Delete(font); }
    }

    static int Sum(MemoryMappedViewAccessor content) =>
        Enumerable.Range(0, 1024).Sum(page => content.ReadByte(page * 4096L));

    static int ResidentKilobytes(string path) => int.Parse(File.ReadLines("/proc/self/smaps")
        .SkipWhile(line => !line.EndsWith(path)).First(line => line.StartsWith("Rss:"))
        .Split(' ', StringSplitOptions.RemoveEmptyEntries)[1]);
}
