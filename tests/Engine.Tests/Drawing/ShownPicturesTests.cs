using System.Diagnostics;
using Engine.Tests.Platform;
using Raylib_cs;

namespace Engine.Tests;

/// <summary>What happens between two pictures.</summary>
public sealed class ShownPicturesTests
{
    [Fact]
    public void TheyComeNoOftenerThanAllowedAndWhatTheyTakeCountsAsWaiting()
    {
        const int PicturesASecond = 20, Pictures = 5, WorkMilliseconds = 25; // 0.25 seconds; 0.125 without a limit, 0.375 with full pauses
        const double Least = 0.19, Most = 0.31, PatienceSeconds = 20; // others may keep the processor busy
        double seconds = DrawnFrames.Run(static () =>
        {
            Window.LimitFrameRate(PicturesASecond);
            var watch = Stopwatch.StartNew();
            double seconds;
            do seconds = Show(Pictures, WorkMilliseconds);
            while (seconds > Most && watch.Elapsed.TotalSeconds < PatienceSeconds);
            Window.LimitFrameRate(0);
            return seconds;
        });
        Assert.InRange(seconds, Least, Most);
    }

    /// <summary>The window library's own end of a picture also hears F12: it saves the picture, or with Control films the game.</summary>
    [Fact]
    public void TheLibraryEndsNone()
    {
        string[] code = Directory.GetFiles(Path.Combine(DrawnFrames.RepositoryRoot(), "src"), "*.cs", SearchOption.AllDirectories);
        Assert.DoesNotContain(code, static file => File.ReadAllText(file).Contains("Raylib.EndDrawing("));
    }

    [Fact]
    public void AClickOnTheCrossIsHeardBehindALoadingScreen()
    {
        if (!OperatingSystem.IsLinux()) return;
        Assert.True(DrawnFrames.Run(static () =>
        {
            using var world = new World();
            Window.PlayFrame(world);
            Window.IsHurried = true;
            Thread.Sleep(100); // a picture is due
            Window.PlayFrame(world);
            PinyinServer.ClickCross();
            for (int frame = 0; frame < 3; frame++) Window.PlayFrame(world);
            Window.IsHurried = false;
            return Window.ShouldClose;
        }));
    }

    /// <summary>Gives the seconds from one picture to the last of those that follow it.</summary>
    static double Show(int pictures, int workMilliseconds)
    {
        Window.BeginFrame(); // which sets the pace: whatever was drawn before may be long ago
        Window.EndFrame();
        Window.BeginFrame();
        long begun = Stopwatch.GetTimestamp();
        for (int i = 0; i < pictures; i++)
        {
            Thread.Sleep(workMilliseconds);
            Window.EndFrame();
            Window.BeginFrame();
        }
        double seconds = Stopwatch.GetElapsedTime(begun).TotalSeconds;
        Window.EndFrame();
        return seconds;
    }
}
