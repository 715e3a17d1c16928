using System.Diagnostics;
using Engine;
using Engine.Tests;
using Raylib_cs;

namespace Bench;

/// <summary>
/// From the start of the game's process to its first picture, beside a program that only opens a window. The runtime's own start counts
/// too.
/// </summary>
sealed class StartRow : Measurement
{
    const int Times = 5;
    const string Told = "The first picture came after ";

    public override IEnumerable<Line> Measure()
    {
        string game = Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts/play/App.dll"); // as ./play compiles it
        Start(game); // packs the game's data, once
        ScreensRow.Rehearse(); // or each of the next would begin to
        var ours = Enumerable.Range(0, Times).Select(_ => Start(game)).ToArray();
        var bare = Enumerable.Range(0, Times).Select(_ => Start(typeof(StartRow).Assembly.Location, "--bare-window")).ToArray();
        double seconds = Timing.Median(ours.Select(o => o.Seconds)), bareSeconds = Timing.Median(bare.Select(b => b.Seconds));
        double megabytes = Timing.Median(ours.Select(o => o.Megabytes)), bareMegabytes = Timing.Median(bare.Select(b => b.Megabytes));
        yield return new("from the start to the first picture", $"{seconds:0.00} s", $"{bareSeconds:0.00} s", seconds, " s",
            Goal.AtMost, 1.5);
        yield return new("  its own memory then", $"{megabytes:0} MB", $"{bareMegabytes:0} MB", megabytes, " MB", Goal.AtMost, 170);
    }

    /// <summary>Starts a program, waits until it tells of its first picture, and ends it.</summary>
    static (double Seconds, double Megabytes) Start(params string[] arguments)
    {
        var start = new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true, RedirectStandardError = true };
        using var program = Process.Start(start)!;
        program.ErrorDataReceived += static (_, _) => { };
        program.BeginErrorReadLine();
        string? line;
        do line = program.StandardOutput.ReadLine() ?? throw new InvalidOperationException($"{arguments[0]} ended without a picture");
        while (!line.Contains(Told));
        double megabytes = OwnMemory.Of(program) / 1e6;
        program.Kill();
        program.WaitForExit();
        return (double.Parse(line[(line.IndexOf(Told) + Told.Length)..].Split(' ')[0]), megabytes);
    }
}

/// <summary>The same as directly as can be: a window with a picture in it.</summary>
static class BareWindow
{
    public static int Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitWindow(1280, 720, "bare");
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Blue);
        Raylib.EndDrawing();
        Console.WriteLine($"The first picture came after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.00} s");
        Thread.Sleep(Timeout.Infinite);
        return 0;
    }
}
