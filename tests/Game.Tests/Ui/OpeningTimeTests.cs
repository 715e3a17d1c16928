using System.Diagnostics;
using Engine;
using Engine.Tests;
using GameUI;
using Xunit.Abstractions;

namespace Game.Tests.Ui;

/// <summary>How long a usual dialog takes from the call until its picture is handed to the graphics card.</summary>
public sealed class OpeningTimeTests(ITestOutputHelper output)
{
    [Fact]
    public void DialogsOpenAtOnce()
    {
        double first = 0, again = 0;
        DrawnFrames.Run(() =>
        {
            Stage.OpenContent();
            using var world = new World();
            _ = new Stage(world);
            Open(world); // the program's own code is ready from now on
            first = Median(5, () => { Resources.Refresh(); return Open(world); });
            again = Median(15, () => Open(world));
            return true;
        });
        output.WriteLine($"first time {first:0.0} ms, again {again:0.0} ms");
        Assert.True(first < 30 && again < 5, $"first time {first:0.0} ms, again {again:0.0} ms");
    }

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

    static double Median(int times, Func<double> measure) => Enumerable.Range(0, times).Select(_ => measure()).Order().ElementAt(times / 2);
}
