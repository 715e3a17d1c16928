using System.Diagnostics;
using Engine;
using Engine.Tests;
using Game.Tests.Ui;
using GameUI;

namespace Bench;

/// <summary>How long a usual dialog takes from the call until its picture is handed to the graphics card.</summary>
sealed class DialogRow : Measurement
{
    public override IEnumerable<Line> Measure()
    {
        var (first, again) = DrawnFrames.Run(static () =>
        {
            Stage.OpenContent();
            using var world = new World();
            _ = new Stage(world);
            Open(world); // the program's own code is ready from now on
            return (Median(9, () => { Resources.Refresh(); return Open(world); }), Median(25, () => Open(world)));
        });
        yield return new("opening a usual dialog for the first time", Timing.Text(first), "", first, " ms", Goal.AtMost, 30);
        yield return new("  again", Timing.Text(again), "", again, " ms", Goal.AtMost, 5);
    }

    static double Median(int times, Func<double> measure) => Timing.Median(Enumerable.Range(0, times).Select(_ => measure()));

    static double Open(World world)
    {
        var watch = Stopwatch.StartNew();
        ConquestRuleDialog.Show();
        Frame(world, watch);
        UI.Dialog.CloseUI();
        Frame(world, new());
        return watch.Elapsed.TotalMilliseconds;
    }

    /// <summary>Stops the watch before the graphics card has its turn, which is slow where there is none.</summary>
    static void Frame(World world, Stopwatch watch)
    {
        world.Step(1 / 60f);
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        watch.Stop();
        Window.EndFrame();
    }
}
