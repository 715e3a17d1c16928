using System.Runtime;
using Engine;
using Engine.Tests;
using Game.Tests.Ui;
using Raylib_cs;

namespace Bench;

/// <summary>
/// Something that players see, drawn whole at 1280 x 720 as it is without a graphics card, beside the bare library filling the
/// same window. Its last picture is kept in artifacts/sheets, to see what was measured.
/// </summary>
abstract class DrawnRow(string what, DrawnRow.Goals goals) : Measurement
{
    const int Width = 1280, Height = 720, WarmingFrames = 40, MostWarmings = 10, Frames = 80;

    /// <summary>Frames a second on eight idle cores; milliseconds of a frame on all threads, and on the one that plays.</summary>
    public sealed record Goals(int FramesASecond, int AllThreads, int MainThread);

    protected static readonly Goals Place = new(30, 90, 20), Menu = new(60, 50, 12);

    /// <summary>For what is there only at certain hours.</summary>
    protected virtual TimeProvider Clock => TimeProvider.System;

    /// <summary>Brings it up; the interface is there, and the test account is signed in.</summary>
    protected abstract void Open(World world);

    /// <summary>What a player does meanwhile.</summary>
    protected virtual void Play(int frame) { }

    public override IEnumerable<Line> Measure()
    {
        var (ours, bare) = DrawnFrames.Run(Compare);
        double rate = 1000 / ours.Elapsed;
        yield return new($"{what}, frames a second", $"{rate:0}", $"{1000 / bare.Elapsed:0}", rate, "", Goal.AtLeast, goals.FramesASecond);
        yield return Work("  a frame on all threads", ours.AllThreads, bare.AllThreads, goals.AllThreads);
        yield return Work("  on the main thread", ours.MainThread, bare.MainThread, goals.MainThread);
    }

    static Line Work(string what, double ours, double bare, int most) =>
        new(what, Timing.Text(ours), Timing.Text(bare), ours, " ms", Goal.AtMost, most);

    (Cost Ours, Cost Bare) Compare()
    {
        WindowSize.Set(Width, Height);
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world, Clock);
        var drawing = world.Get<Drawing>();
        drawing.Quality = Quality.Low;
        Open(world);
        stage.Run(1);

        int played = 0;
        void Frame(Action? beforeShowing = null)
        {
            Play(played++);
            world.Step(1f / goals.FramesASecond);
            Window.BeginFrame();
            drawing.Draw();
            beforeShowing?.Invoke();
            Window.EndFrame();
        }
        WarmUp(() => Frame());
        var ours = Timing.CostOf(Frames, () => Frame());
        Frame(KeepPicture);
        return (ours, Timing.CostOf(Frames, BareFrame));
    }

    /// <summary>In its first seconds the runtime compiles busy code anew, on a thread whose work would count as the frames'.</summary>
    static void WarmUp(Action frame)
    {
        for (int round = 0; round < MostWarmings; round++)
        {
            var before = JitInfo.GetCompilationTime();
            for (int i = 0; i < WarmingFrames; i++) frame();
            if (round > 0 && (JitInfo.GetCompilationTime() - before).TotalMilliseconds < WarmingFrames) return;
        }
    }

    void KeepPicture()
    {
        var folder = Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "sheets"));
        Window.SavePicture(Path.Combine(folder.FullName, $"bench-{GetType().Name}.png"));
    }

    static void BareFrame()
    {
        Window.BeginFrame();
        Raylib.DrawRectangleGradientV(0, 0, Width, Height, Raylib_cs.Color.DarkBlue, Raylib_cs.Color.Orange);
        Window.EndFrame();
    }
}
