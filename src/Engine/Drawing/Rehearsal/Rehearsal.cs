using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

namespace Engine;

/// <summary>
/// The software driver compiles a shader when it first draws with it, which holds up that frame for 20 to 250 ms, and keeps the outcome on
/// disk. So at a player's first start a process of its own draws all there is once (<see cref="RehearsalStage"/>) while they sign in.
/// </summary>
public static class Rehearsal
{
    /// <summary>What the program is started with to rehearse.</summary>
    public const string Argument = "--rehearse";

    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(40); // on a computer slower still, the game rather stutters

    static readonly Queue<Shader> outdated = new();
    static volatile bool isUnderWay, hasEnded;
    static long begun;

    /// <summary>Whether the game had better wait for its end before it shows a world, which would stutter.</summary>
    public static bool IsAwaited => isUnderWay && Stopwatch.GetElapsedTime(begun) < longestWait;

    static string Mark => Path.Combine(DataFolder.Cache, "rehearsed");

    /// <summary>Begins unless these shaders and this driver have been through it. To be called with the window open.</summary>
    /// <param name="program">The file of the program, which calls <see cref="Play"/> when it is started with the argument.</param>
    public static void Begin(string program)
    {
        if (GraphicsCard.IsThere) return;
        string driver = GraphicsDriver.Version;
        begun = Stopwatch.GetTimestamp();
        isUnderWay = true;
        Task.Run(async () =>
        {
            try { if (!IsDone(driver)) await Hold(program); }
            catch (Exception fault) { Log.Exception("[Drawing] The rehearsal can't begin", fault); } // the game is none the worse for it
            finally { isUnderWay = false; }
        });
    }

    /// <summary>
    /// Does the rehearsing process's whole work, after that of any other. What one has drawn whose game was closed is quickly drawn again.
    /// </summary>
    public static void Play()
    {
        Task.Run(EndWithGame);
        using var turn = FileLock.Take(Mark + ".lock", longestWait);
        Window.Open(RehearsalStage.Width, RehearsalStage.Height, "", smoothEdges: false, isHidden: true);
        string driver = GraphicsDriver.Version;
        if (!IsDone(driver))
        {
            RehearsalStage.DrawAll();
            File.WriteAllText(Mark, Fingerprint(driver));
        }
        Window.Close();
    }

    /// <summary>
    /// Once the rehearsal is over, has one shader a frame made anew. To the driver, one that it has compiled for one way of drawing isn't
    /// the same any more, so it wouldn't find the others that wait on disk.
    /// </summary>
    internal static void RenewNext()
    {
        if (hasEnded)
        {
            hasEnded = false;
            foreach (var shader in Shader.Compiled) outdated.Enqueue(shader);
        }
        if (outdated.TryDequeue(out var next)) next.Unload();
    }

    // The input comes from the game and ends with it, however that ends.
    static void EndWithGame()
    {
        Console.OpenStandardInput().ReadByte();
        Process.GetCurrentProcess().Kill(); // an orderly end would wait for the driver
    }

    static async Task Hold(string program)
    {
        using var process = Process.Start(StartOf(program))!;
        process.PriorityClass = ProcessPriorityClass.BelowNormal;
        process.BeginOutputReadLine(); // or it would wait for a reader once it has much to log
        process.BeginErrorReadLine();
        await process.WaitForExitAsync();
        hasEnded = process.ExitCode == 0;
    }

    /// <summary>How the game starts it.</summary>
    public static ProcessStartInfo StartOf(string program) => new(Environment.ProcessPath!, ArgumentsFor(Environment.ProcessPath!, program))
    {
        RedirectStandardInput = true,
        RedirectStandardOutput = true,
        RedirectStandardError = true,
        Environment =
        {
            ["LP_NUM_THREADS"] = "0", // the driver's; any other difference from the game's and its notes wouldn't be found
            ["DOTNET_EnableDiagnostics"] = "0", // or the files by which a debugger could reach it would stay when it is ended
        },
    };

    /// <summary>
    /// What a game that this executable runs starts it with to rehearse. File managers and "dotnet run" start the program's own, which
    /// isn't named once more: it would open a whole game instead, which begins to rehearse in its turn.
    /// </summary>
    public static string[] ArgumentsFor(string executable, string program) =>
        Path.GetFileNameWithoutExtension(executable) == "dotnet" ? [program, Argument] : [Argument];

    static bool IsDone(string driver) => File.Exists(Mark) && File.ReadAllText(Mark) == Fingerprint(driver);

    static string Fingerprint(string driver)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(Encoding.UTF8.GetBytes(driver));
        hash.AppendData(typeof(RehearsalStage).Module.ModuleVersionId.ToByteArray()); // it may draw more than before
        var shaders = Directory.GetFiles(Path.Combine(DataFolder.Content, "shaders"), "*", SearchOption.AllDirectories);
        foreach (string file in shaders.Order()) hash.AppendData(File.ReadAllBytes(file));
        return Convert.ToHexString(hash.GetHashAndReset());
    }
}
