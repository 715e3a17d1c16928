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
        const int PicturesASecond = 100, Pictures = 10, WorkMilliseconds = 7;
        double fastest = DrawnFrames.Run(static () =>
        {
            Window.LimitFrameRate(PicturesASecond);
            try { return Enumerable.Range(0, 9).Min(static _ => Show(Pictures, WorkMilliseconds)); } // others may keep the processor busy
            finally { Window.LimitFrameRate(0); }
        });
        Assert.InRange(fastest, 0.095, 0.13);
    }

    [Fact]
    public void F12LeavesNoFileBehind()
    {
        const int F12 = 96;
        if (!OperatingSystem.IsLinux()) return; // the tests have no keyboard there
        bool isHeard = DrawnFrames.Run(static () =>
        {
            PinyinServer.Press(F12, isDown: true);
            var watch = Stopwatch.StartNew();
            while (!Raylib.IsKeyDown(KeyboardKey.F12) && watch.Elapsed.TotalSeconds < 20) Show(1, workMilliseconds: 1);
            PinyinServer.Press(F12, isDown: false);
            return Raylib.IsKeyDown(KeyboardKey.F12);
        });
        string[] files = Directory.GetFiles(Environment.CurrentDirectory, "screenshot*.png"); // where the window was opened
        foreach (string file in files) File.Delete(file);
        Assert.True(isHeard);
        Assert.Empty(files);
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
