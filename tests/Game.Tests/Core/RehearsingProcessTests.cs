/*
 * Starts a rehearsal as a process of its own while the test holds the lock it needs. It must wait,
 * end when its input closes and leave no temporary files.
 */
using System.Diagnostics;
using App;

namespace Game.Tests.Core;

public sealed class RehearsingProcessTests : IDisposable
{
    readonly DirectoryInfo cache = Directory.CreateTempSubdirectory("rehearsal");

    public void Dispose() => cache.Delete(true);

    /// <summary>Without a display it would end by itself as soon as it has its turn.</summary>
    [Fact]
    public void ItWaitsForThatOfAnotherGameAndEndsWithItsOwnWithoutATrace()
    {
        // The same path that the process derives from its cache folder below. The lock is held to
        // the end of the test, so the process never gets its turn.
        using var other = FileLock.Take(Path.Combine(cache.CreateSubdirectory("legend").FullName, "rehearsed.lock"));
        var temporary = cache.CreateSubdirectory("tmp");
        var start = Rehearsal.StartOf(typeof(LocalGame).Assembly.Location);
        start.Environment["XDG_CACHE_HOME"] = cache.FullName;
        start.Environment["TMPDIR"] = temporary.FullName;
        start.Environment["DISPLAY"] = "";
        using var process = Process.Start(start)!;
        // With an empty DISPLAY it would end as soon as it had the lock, so still running after
        // two seconds means that it waits.
        Assert.False(process.WaitForExit(TimeSpan.FromSeconds(2)));
        // The closed input is how it learns that its own game has ended, and it must notice that
        // even while waiting.
        process.StandardInput.Close();
        Assert.True(process.WaitForExit(TimeSpan.FromMinutes(1)));
        Assert.Empty(temporary.EnumerateFileSystemInfos());
    }
}
