using System.Runtime;
using Engine;
using Engine.Tests;
using Game.Tests.Ui;

namespace Bench;

/// <summary>
/// Something that players see, drawn whole at 1280 x 720 as it is without a graphics card, and as large as it is filmed here for its pace's
/// sake. What it costs is compared with a <see cref="BareScene"/> of as many triangles, since processors differ. Its last picture is
/// kept in artifacts/sheets, to see what was measured.
/// </summary>
abstract class DrawnRow(string what, DrawnRow.Goals goals) : Measurement
{
    const int Width = 1280, Height = 720, WarmingFrames = 40, MostWarmings = 10, Frames = 16, Rounds = 5;
    const double SteadySeconds = 4; // after which the film keeps its size

    const double MostWork = 1.3; // times the bare scene's

    /// <summary>Frames a second on eight idle cores; milliseconds of a frame on the thread that plays.</summary>
    public sealed record Goals(int FramesASecond, int MainThread);

    protected static readonly Goals Place = new(30, 20), Menu = new(60, 12);

    readonly record struct Result(double Rate, float FilmScale, Cost Ours, Cost Bare);

    /// <summary>For what is there only at certain hours.</summary>
    protected virtual TimeProvider Clock => TimeProvider.System;

    /// <summary>Brings it up; the interface is there, and the test account is signed in.</summary>
    protected abstract void Open(World world);

    /// <summary>What a player does meanwhile.</summary>
    protected virtual void Play(int frame) { }

    public override IEnumerable<Line> Measure()
    {
        var (rate, scale, ours, bare) = DrawnFrames.Run(Compare);
        string size = scale < 1 ? $", filmed at {scale:0%}" : "";
        yield return new($"{what}, frames a second{size}", $"{rate:0}", $"{1000 / bare.Elapsed:0}", rate, "", Goal.AtLeast,
            goals.FramesASecond);
        yield return new("  a whole frame on all threads", Timing.Text(ours.AllThreads), Timing.Text(bare.AllThreads),
            ours.AllThreads / bare.AllThreads, " x", Goal.AtMost, MostWork);
        yield return new("  on the main thread", Timing.Text(ours.MainThread), Timing.Text(bare.MainThread), ours.MainThread, " ms",
            Goal.AtMost, goals.MainThread);
    }

    Result Compare()
    {
        WindowSize.Set(Width, Height);
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world, Clock);
        var drawing = world.Get<Drawing>();
        drawing.Quality = Quality.Low;
        Open(world);
        stage.Run(1);

        int played = 0;
        void Frame()
        {
            Play(played++);
            world.Step(1f / goals.FramesASecond);
            Window.BeginFrame();
            drawing.Draw();
        }
        void ShownFrame()
        {
            Frame();
            Window.EndFrame();
        }
        WarmUp(ShownFrame);
        double rate = FindPace(drawing, ShownFrame);
        float scale = drawing.FilmScale;

        drawing.FilmScale = 1;
        Frame();
        using var bare = new BareScene(Window.Triangles);
        KeepPicture();
        Window.EndFrame();
        var (ours, direct) = Timing.CompareCosts(Rounds, Frames, ShownFrame, () =>
        {
            Window.BeginFrame();
            bare.Draw();
            Window.EndFrame();
        });
        return new(rate, scale, ours, direct);
    }

    /// <summary>Films smaller until that is quick enough, as the game does; gives the frames a second.</summary>
    static double FindPace(Drawing drawing, Action frame)
    {
        var pace = new FilmPace(byProcessor: true);
        double steady = 0;
        int frames = 0;
        while (steady < SteadySeconds)
        {
            double seconds = Timing.Elapsed(frame) / 1000;
            pace.Add(seconds);
            (steady, frames) = (steady + seconds, frames + 1);
            if (pace.Scale != drawing.FilmScale) (steady, frames) = (0, 0);
            drawing.FilmScale = pace.Scale;
        }
        return frames / steady;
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
}
