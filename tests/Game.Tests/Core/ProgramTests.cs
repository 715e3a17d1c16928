/*
 * Starts the real game without a window, from a folder that is deleted before the game begins, and
 * reads its output until the data are loaded. It must also have moved to a folder that stays. The
 * process gets its own data and cache folders inside `home`, so it doesn't touch those of the
 * user.
 */
using System.Diagnostics;
using App;

namespace Game.Tests.Core;

public sealed class ProgramTests : IDisposable
{
    readonly DirectoryInfo home = Directory.CreateTempSubdirectory("home");

    public void Dispose() => home.Delete(true);

    [Fact]
    public void TheFolderThatItWasStartedInMayBeGone()
    {
        if (OperatingSystem.IsWindows()) return; // there it can't go
        PackedTables.CopyTo(Path.Combine(home.FullName, "legend/packed"));
        // `sh -c` passes what follows as $0, the folder, and $1, the assembly. `exec` keeps the
        // process ID, so `game` is the game itself and not the shell, and 2>&1 brings errors into
        // the one stream that is read.
        const string start = "cd $0; rmdir $0; exec dotnet $1 --headless 2>&1";
        string gone = home.CreateSubdirectory("gone").FullName;
        using var game = Process.Start(new ProcessStartInfo("sh", ["-c", start, gone, typeof(LocalGame).Assembly.Location])
        {
            RedirectStandardOutput = true,
            Environment = { ["XDG_DATA_HOME"] = home.FullName, ["XDG_CACHE_HOME"] = home.FullName },
        })!;
        string told = "";
        // Ends at success, at a reported failure or when the output closes, so a failed start
        // leads to the assertion below with all that was told.
        while (!told.Contains("Data inited") && !told.Contains("can't be started") && game.StandardOutput.ReadLine() is { } line)
            told += line + '\n';
        // Must be read before `Kill`, as the entry under /proc goes with the process.
        string? stands = new FileInfo($"/proc/{game.Id}/cwd").LinkTarget;
        game.Kill();
        game.WaitForExit();
        Assert.Contains("Data inited", told);
        if (OperatingSystem.IsLinux()) Assert.Equal("/", stands); // which nobody can delete meanwhile
    }
}
