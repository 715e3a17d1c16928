/*
 * Starts the published Windows program under Wine and reads its output until it reports that its
 * data is ready. The startup hook in this assembly is handed to it through the environment.
 */
using System.Diagnostics;
using Engine.Tests;

namespace Game.Tests.Windows;

public sealed class WineTests
{
    static readonly string artifacts = Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts");
    static readonly string program = Path.Combine(artifacts, "win-x64/publish/App/release/App.exe");

    /// <summary>
    /// Of the game as it was last published for Windows. That isn't done here, since it takes minutes; and not every computer has Wine.
    /// </summary>
    [Fact]
    public async Task ThePublishedGameGetsItsDataReady()
    {
        // Passes without checking anything where Wine or the published program is absent.
        if (!File.Exists("/usr/bin/wine") || !File.Exists(program)) return;
        using var game = Start("wine", program, "--headless");
        // When the time is up, reading is cancelled and the assertion below fails, showing the
        // lines told so far.
        using var patience = new CancellationTokenSource(TimeSpan.FromMinutes(3));
        var told = new List<string>();
        try
        {
            while (!told.Contains("[Client] Data inited !") && await game.StandardOutput.ReadLineAsync(patience.Token) is { } line)
                told.Add(line);
        }
        catch (OperationCanceledException) { }
        finally
        {
            game.Kill();
            // Ends whatever still runs in this Wine prefix.
            Start("wineserver", "-k").WaitForExit();
        }
        Assert.Contains("[Client] Data inited !", told);
    }

    /// <summary>
    /// Wine shows the root of the Unix file system as drive Z, hence the prefix before the
    /// assembly's path.
    /// </summary>
    static Process Start(string name, params string[] arguments) => Process.Start(new ProcessStartInfo(name, arguments)
    {
        RedirectStandardOutput = true,
        Environment =
        {
            ["WINEPREFIX"] = Path.Combine(artifacts, "wine"), ["WINEDEBUG"] = "-all", ["DISPLAY"] = "",
            ["DOTNET_STARTUP_HOOKS"] = "Z:" + typeof(WineTests).Assembly.Location,
        },
    })!;
}
