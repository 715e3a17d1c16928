using System.Diagnostics;
using App;

namespace Game.Tests.Core;

public sealed class RehearsingProcessTests : IDisposable
{
    readonly DirectoryInfo cache = Directory.CreateTempSubdirectory("rehearsal");

    public void Dispose() => cache.Delete(true);

    /// <summary>Without a display it would end by itself as soon as it has its turn.</summary>
    [Fact]
    public void ItWaitsForThatOfAnotherGameAndEndsWithItsOwn()
    {
        using var other = FileLock.Take(Path.Combine(cache.CreateSubdirectory("legend").FullName, "rehearsed.lock"));
        var start = new ProcessStartInfo(Environment.ProcessPath!, [typeof(LocalGame).Assembly.Location, Rehearsal.Argument])
        {
            RedirectStandardInput = true,
            Environment = { ["XDG_CACHE_HOME"] = cache.FullName, ["DISPLAY"] = "" },
        };
        using var process = Process.Start(start)!;
        Assert.False(process.WaitForExit(TimeSpan.FromSeconds(2)));
        process.StandardInput.Close();
        Assert.True(process.WaitForExit(TimeSpan.FromMinutes(1)));
    }
}
