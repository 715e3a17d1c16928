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
        const int PicturesASecond = 20, Pictures = 5, WorkMilliseconds = 40; // with a pause of 50 besides it would be 0.45 seconds
        const double Least = 0.245, Most = 0.35, PatienceSeconds = 20; // others may keep the processor busy
        double fastest = DrawnFrames.Run(static () =>
        {
            Window.LimitFrameRate(PicturesASecond);
            double seconds = double.MaxValue;
            var watch = Stopwatch.StartNew();
            while (seconds > Most && watch.Elapsed.TotalSeconds < PatienceSeconds)
                seconds = Math.Min(seconds, Show(Pictures, WorkMilliseconds));
            Window.LimitFrameRate(0);
            return seconds;
        });
        Assert.InRange(fastest, Least, Most);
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

    /// <summary>Gives the seconds that they take.</summary>
    static double Show(int pictures, int workMilliseconds)
    {
        long begun = Stopwatch.GetTimestamp();
        for (int i = 0; i < pictures; i++)
        {
            Window.BeginFrame();
            Thread.Sleep(workMilliseconds);
            Window.EndFrame();
        }
        return Stopwatch.GetElapsedTime(begun).TotalSeconds;
    }
}
