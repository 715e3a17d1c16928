/*
 * Runs the effect templates of the content and gathers what goes wrong in a list, so that one run
 * names all faulty paths instead of stopping at the first. One test watches each effect's life and
 * end, one its second use at a distant place, and one the memory that twenty of them take while
 * they are drawn. The first two make a new world for each path, so nothing left by one effect can
 * count against the next. The list of staying effects serves both as the expectation for the first
 * test and as the choice for the last.
 */
using System.Numerics;
using Engine.Tests;

namespace Game.Tests.Effects;

/// <summary>The ready-made effects under content/effects. Those in its folders may stay or end, as they like.</summary>
public sealed class EffectFilesTests
{
    /// <summary>
    /// Names are relative to effects/, and an effect counts as staying if it isn't over after 4.1
    /// s. The order matters too: the first twenty, Gather to StunStars, are those drawn in the
    /// allocation test.
    /// </summary>
    static readonly string[] staying =
    [
        "Gather", "Arrow", "BlownSand", "Bubbles", "BuffUp", "ChimneySmoke", "Embers", "FallingLeaves", "FireBall", "Fireflies",
        "Fireworks", "Lanterns", "Letters", "Petals", "PoisonCloud", "Portal", "Rain", "Shield", "Snow", "StunStars", "TreasureGlow",
        "WaterfallMist", "WindBlade", "ArtifactGlints", "ArtifactRays",
        "Homecoming", // for 40 seconds
        "Downpour", "FullMoon", "Meteor", "Orbit", "Rush", "Whirlwind", "Wildfire", // for as long as their skills
    ];

    [Fact]
    public void EachLivesAndEndsWithoutMistakes()
    {
        Stage.OpenContent();
        using var logged = new LoggedMistakes();
        var mistakes = new List<string>();
        string[] all = [.. Resources.All<Template>().Where(p => p.StartsWith("effects/"))];
        // Without a lower bound, an empty or badly opened content folder would pass, as the loop
        // would have nothing to check.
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
            string name = path["effects/".Length..];
            // Equal values mean a mistake: it is over though listed, or goes on though not listed.
            if (!name.Contains('/') && over == staying.Contains(name)) mistakes.Add($"{path} {(over ? "ends" : "stays")}");
            if (!over)
            {
                effect.Stop();
                // A stopped effect may let its last particles die out, but has to be destroyed
                // within 21 s.
                world.Run(21);
            }
            if (!effect.IsDestroyed) mistakes.Add($"{path} doesn't end after its stop");
            if (world.Scene.Children.Any(n => n.Active)) mistakes.Add($"{path} leaves something behind");
        }
        mistakes.AddRange(logged.All);
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    /// <summary>A pool switches it off, and on again at another place.</summary>
    [Fact]
    public void WhatIsUsedAgainIsSeenOnlyWhereItIs()
    {
        const float far = 200;
        // Thirty frames leave a trail of 3 units before the jump of 200. Only three frames follow,
        // so old shapes have no time to fade by themselves.
        const int frames = 30, framesSince = 3;
        Stage.OpenContent();
        var mistakes = new List<string>();
        foreach (string path in Resources.All<Template>().Where(static path => path.StartsWith("effects/")))
        {
            using var world = new World();
            var effect = Template.Build(path)!;
            for (int i = 0; i < frames; i++)
            {
                effect.Position += Vector3.UnitX / 10;
                world.Step(1 / 60f);
            }
            effect.Active = false;
            effect.Position += Vector3.UnitX * far;
            effect.Active = true;
            for (int i = 0; i < framesSince; i++) world.Step(1 / 60f);
            mistakes.AddRange(Studio.Find<LiveShape>(effect).Where(ReachesBack).Select(shape => $"{path}: {shape} reaches back"));

            // A ribbon is judged by its rows: more than three after three frames means that some
            // are from before the jump. Other shapes reach back if their far edge is over 100 away
            // from the effect.
            bool ReachesBack(LiveShape shape) => shape is RowTrail ribbon ? ribbon.Rows > framesSince
                : Vector3.Distance(shape.Center, effect.Position) + shape.Radius > far / 2;
        }
        Assert.True(mistakes.Count == 0, string.Join("\n", mistakes));
    }

    [Fact]
    public void TwentyAtOnceAllocateNothing() => Assert.Equal(0, DrawnFrames.Run(static () =>
    {
        Stage.OpenContent();
        using var world = new World();
        var eye = new Node("Camera") { Position = new(0, 8, -16) };
        eye.LookAt(new(0, 1, 0));
        eye.Add<Camera>();
        // The twenty stand in five columns from x -6 to 6 and four rows from z -4 to 5; i / 5 is a
        // whole-number division.
        for (int i = 0; i < 20; i++)
            Template.Build($"effects/{staying[i % staying.Length]}", null, n => n.Position += new Vector3(i % 5 * 3 - 6, 0, i / 5 * 3 - 4));
        DrawnFrames.Resize(new(64, 36));
        var drawing = world.Get<Drawing>();
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                world.Step(1 / 60f);
                Window.BeginFrame();
                drawing.Draw();
                Window.EndFrame();
            }
        }
        // Ten seconds run first, so that what is allocated once at the start is not counted; the
        // 60 frames after them must allocate nothing.
        Frames(600);
        return Allocations.Of(() => Frames(60));
    }));
}
