/*
 * Plays the effects in content/effects and checks that they show something, end when they should
 * and leave nothing behind, and that twenty together run without allocating memory. The first test
 * steps each effect in a world of its own and gathers the mistakes, so that one run names them
 * all. The second has Measure time whole frames on the window's thread.
 */
using System.Diagnostics;
using System.Numerics;
using Xunit.Abstractions;

namespace Engine.Tests;

/// <summary>The ready-made effects under content/effects.</summary>
public sealed class EffectFilesTests(ITestOutputHelper output)
{
    /// <summary>
    /// These go on until they are stopped. An effect that isn't over after about 4 seconds must be
    /// named here, or the first test reports it.
    /// </summary>
    static readonly string[] staying =
    [
        "Arrow", "BuffDown", "BuffUp", "ChimneySmoke", "FireBall", "Fireflies", "Fireworks", "Lanterns", "Petals", "PoisonCloud",
        "Portal", "Rain", "Shield", "Snow", "StunStars", "TreasureGlow", "WaterfallMist", "WindBlade",
    ];

    [Fact]
    public void EachLivesAndEndsWithoutMistakes()
    {
        Resources.AddFolder(Path.Combine(DrawnFrames.RepositoryRoot(), "content"));
        var mistakes = new List<string>();
        void Hear(LogLevel level, string line) { if (level != LogLevel.Info) mistakes.Add(line); }
        Log.Written += Hear;
        string[] all = [.. Resources.All<Template>().Where(p => p.StartsWith("effects/"))];
        // If the folder weren't found, an empty list would pass unnoticed.
        Assert.True(all.Length >= 28);
        foreach (string path in all)
        {
            using var world = new World();
            var effect = Effect.Show(path, new(1, 0, 2))!;
            bool over = false;
            effect.Over.Add(() => over = true);
            world.Run(0.1f);
            if (!effect.IsAlive) mistakes.Add($"{path} shows nothing");
            world.Run(4);
            // It is a mistake either way: listed and yet over (true == true), or not listed and
            // still going (false == false).
            if (over == staying.Contains(path["effects/".Length..])) mistakes.Add($"{path} {(over ? "ends" : "stays")}");
            if (!over) { effect.Stop(); world.Run(21); }
            if (!effect.IsDestroyed) mistakes.Add($"{path} doesn't end after its stop");
            if (world.Scene.Children.Any(n => n.Active)) mistakes.Add($"{path} leaves something behind");
        }
        Log.Written -= Hear;
        Assert.Empty(mistakes);
    }

    [Fact]
    public void TwentyAtOnceAllocateNothing()
    {
        // Allocations are counted for the current thread, so building, stepping and drawing all
        // happen on the window's one.
        var (step, draw, allocated, particles) = DrawnFrames.Run(Measure);
        output.WriteLine($"{particles} particles: {step:0.000} ms to step, {draw:0.000} ms to draw, {allocated} bytes allocated");
        Assert.Equal(0, allocated);
        Assert.True(step < 2, $"a step takes {step:0.00} ms");
    }

    static (double Step, double Draw, long Allocated, int Particles) Measure()
    {
        using var world = new World();
        var eye = new Node("Camera") { Position = new(0, 8, -16) };
        eye.LookAt(new(0, 1, 0));
        eye.Add<Camera>();
        var sources = new List<Particles>();
        for (int i = 0; i < 20; i++)
        {
            // There are 18 names for 20 places, so the first two come twice. The places form 5
            // columns from x = -6 to 6 and 4 rows from z = -4 to 5. As these effects don't end by
            // themselves, they last through the measuring.
            var node = Template.Build($"effects/{staying[i % staying.Length]}", null, n => n.Position += new Vector3(i % 5 * 3 - 6, 0, i / 5 * 3 - 4))!;
            Collect(node, sources);
        }
        Window.Resize(64, 36);
        var drawing = world.Get<Drawing>();
        void Frame(ref double step, ref double draw)
        {
            long start = Stopwatch.GetTimestamp();
            world.Step(1 / 60f);
            long middle = Stopwatch.GetTimestamp();
            Window.BeginFrame();
            drawing.Draw();
            Window.EndFrame();
            step += Stopwatch.GetElapsedTime(start, middle).TotalMilliseconds;
            draw += Stopwatch.GetElapsedTime(middle).TotalMilliseconds;
        }
        const int Frames = 60;
        double bestStep = double.MaxValue, bestDraw = double.MaxValue, warmUp = 0;
        // Ten seconds of game time let buffers grow and code be compiled before anything counts.
        // Both times go into one number, which is dropped.
        for (int i = 0; i < 600; i++) Frame(ref warmUp, ref warmUp);
        long allocated = long.MaxValue;
        for (int round = 0; round < 4; round++)
        {
            double step = 0, draw = 0;
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < Frames; i++) Frame(ref step, ref draw);
            // The least of the four rounds counts: a single allocation in one of them is forgiven,
            // while one that recurs in every round is found.
            allocated = Math.Min(allocated, GC.GetAllocatedBytesForCurrentThread() - before);
            (bestStep, bestDraw) = (Math.Min(bestStep, step / Frames), Math.Min(bestDraw, draw / Frames));
        }
        return (bestStep, bestDraw, allocated, sources.Sum(s => s.Count));
    }

    static void Collect(Node node, List<Particles> into)
    {
        if (node.Get<Particles>() is { } found) into.Add(found);
        foreach (var child in node.Children) Collect(child, into);
    }
}
