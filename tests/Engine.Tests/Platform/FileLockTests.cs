/*
 * Checks that a lock file has one holder at a time, and that time is spent waiting only for a lock
 * somebody holds, not for a path that can't be made.
 */
using System.Diagnostics;

namespace Engine.Tests.Platform;

public sealed class FileLockTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("lock");
    string File => Path.Combine(folder.FullName, "lock");
    public void Dispose() => folder.Delete(true);

    [Fact]
    public void OneAtATimeHoldsIt()
    {
        using (FileLock.Take(File))
        {
            Assert.Null(FileLock.TryTake(File, TimeSpan.FromMilliseconds(50)));
            Assert.Throws<IOException>(() => FileLock.Take(File));
        }
        FileLock.Take(File).Dispose();
    }

    /// <summary>As on a disk that can only be read. Saving would otherwise hold up the game each time.</summary>
    [Fact]
    public void NobodyWaitsForAFileThatCantBeMade()
    {
        long begun = Stopwatch.GetTimestamp();
        // Nothing has created `File` in this test, so `below` lacks its folder; failing within 30
        // seconds shows that the minute wasn't waited out.
        Assert.Throws<DirectoryNotFoundException>(() => FileLock.TryTake(Path.Combine(File, "below"), TimeSpan.FromMinutes(1)));
        Assert.InRange(Stopwatch.GetElapsedTime(begun).TotalSeconds, 0, 30);
    }
}
