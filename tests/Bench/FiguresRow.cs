using Engine;
using Engine.Tests;

namespace Bench;

/// <summary>
/// Whole frames with animation, walking, trails, shadows and outlines, beside the drawing alone with the library's own calls.
/// </summary>
sealed class FiguresRow : Measurement
{
    const int Frames = 150;
    const int Some = 30; // which take less than the second after which the engine looks whether to tidy

    public override IEnumerable<Line> Measure()
    {
        var (ours, bare, allocated) = DrawnFrames.Run(Compare);
        yield return new("60 figures of 15 parts, shadows, agents and trails", Timing.Text(ours), Timing.Text(bare), ours / bare, " x",
            Goal.AtMost, 1.3);
        yield return new("  allocated in a steady frame", $"{allocated} bytes", "", allocated, "", Goal.AtMost, 0);
    }

    static (double, double, long) Compare()
    {
        using var world = new World();
        var figures = new Figures(world);
        WindowSize.SetTiny();
        var drawing = world.Get<Drawing>();
        drawing.Quality = new(BareFigures.ShadowSize, 1, Finish: false, Sparing: false);
        void Frame()
        {
            figures.Step();
            Window.BeginFrame();
            drawing.Draw();
            Window.EndFrame();
        }
        for (int i = 0; i < 200; i++) Frame(); // lists have their size, and everybody has struck
        using var bare = new BareFigures(figures.Drawers);
        var (ours, direct) = Timing.CompareWork(Frames, Frame, () =>
        {
            Window.BeginFrame();
            bare.Draw();
            Window.EndFrame();
        });
        return (ours, direct, Allocations.Of(() => { for (int i = 0; i < Some; i++) Frame(); }) / Some);
    }
}

/// <summary>How much faster than real time the same figures are played where nobody looks, as tests do.</summary>
sealed class SteppingRow : Measurement
{
    public override IEnumerable<Line> Measure()
    {
        using var world = new World();
        var figures = new Figures(world);
        for (int i = 0; i < 1200; i++) figures.Step();
        double second =
            Timing.Median(Enumerable.Range(0, 31).Select(_ => Timing.Work(() => { for (int i = 0; i < 60; i++) figures.Step(); })));
        yield return new("  a second of theirs without a window", Timing.Text(second), "", 1000 / second, " x real time", Goal.AtLeast, 50);
    }
}
