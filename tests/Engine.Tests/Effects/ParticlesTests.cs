/*
 * Runs particle sources in a small world for set times and compares what is alive with what rate,
 * bursts, life and limits should give. xUnit makes a new instance for each test, so each starts
 * with a fresh world, which Dispose ends. The tests build their sources through Add, move time on
 * with Run or Step and then read counts, centre and radius. The picture test goes through
 * DrawnFrames instead and judges the colour of one pixel.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ParticlesTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The seed is set before the caller's settings, so chance falls alike in every run, and a test
    /// may still give its own seed.
    /// </summary>
    static Particles Add(Action<Particles> set) => new Node("Source").Add<Particles>(p => { p.Seed = 5; set(p); });

    [Fact]
    public void AsManyComeAndGoAsTheirSettingsSay()
    {
        // Rate times life gives the steady number: 20 a second living 0.5 seconds are about 10 at
        // once.
        var steady = Add(p => (p.Rate, p.Life) = (20, new(0.5f)));
        var bursts = Add(p => (p.Bursts, p.Life) = ([new(0, 5), new(0.4f, 7)], new(1)));
        var limited = Add(p => (p.Rate, p.Duration, p.Life) = (10, 1, new(3)));
        // Two more come every 0.5 seconds and live 10, so by 2.1 seconds the bursts at 0, 0.5, 1,
        // 1.5 and 2 have left 10.
        var repeated = Add(p => (p.Bursts, p.Duration, p.Repeat, p.Life) = ([new(0, 2)], 0.5f, true, new(10)));
        // By 2.1 seconds 500 a second would make over 1000, so only Most can hold the count at 60.
        var full = Add(p => (p.Rate, p.Life, p.Most) = (500, new(10), 60));
        world.Run(0.3f);
        Assert.Equal(5, bursts.Count);
        world.Run(0.5f);
        Assert.Equal(12, bursts.Count);
        world.Run(1.3f); // 2.1 seconds in all
        Assert.InRange(steady.Count, 9, 11);
        Assert.Equal((0, false), (bursts.Count, bursts.IsAlive));
        Assert.InRange(limited.Count, 10, 11);
        Assert.False(limited.IsEmitting);
        Assert.Equal(10, repeated.Count);
        Assert.Equal(60, full.Count);

        steady.Stop();
        world.Run(0.6f);
        Assert.Equal((0, false), (steady.Count, steady.IsAlive));
        bursts.Replay();
        world.Run(0.1f);
        Assert.Equal(5, bursts.Count);
    }

    [Fact]
    public void OthersAreBornWhereParticlesEnd()
    {
        var flower = Add(p => p.Life = new(1));
        var rocket = Add(p =>
            (p.Shape, p.Angle, p.Speed, p.Bursts, p.Life, p.AtEnd, p.AtEndCount) = (BirthPlace.Cone, 0, new(10), [new(0, 2)],
                new(0.5f), flower, 8));
        // The rockets live 0.5 seconds: at 0.4 both still fly, at 0.6 each has left 8 others. With
        // an angle of 0 and a speed of 10 they end 5 units up, where the flowers' centre must be.
        world.Run(0.4f);
        Assert.Equal((2, 0), (rocket.Count, flower.Count));
        world.Run(0.2f);
        Assert.Equal((0, 16), (rocket.Count, flower.Count));
        Assert.Equal(5, flower.Center.Y, 0.3);
    }

    [Fact]
    public void WhatIsSustainedWaitsForItsStop()
    {
        // Sustain is a share of the life: the particle is held at half of its 0.6 seconds. After
        // Stop the other 0.3 seconds run, so it still lives at 0.2 and is gone at 0.4.
        var shield = Add(p => (p.Bursts, p.Life, p.Sustain) = ([new(0, 1)], new(0.6f), 0.5f));
        world.Run(5);
        Assert.Equal(1, shield.Count);
        shield.Stop();
        world.Run(0.2f);
        Assert.Equal(1, shield.Count);
        world.Run(0.2f);
        Assert.False(shield.IsAlive);
    }

    [Fact]
    public void ASeedRepeatsAndAnyMomentCanBeShown()
    {
        var first = Add(p => (p.Rate, p.Speed, p.Life, p.Turbulence) = (40, new(1, 5), new(0.5f, 2), 3));
        var second = first.Node.Copy().Get<Particles>()!;
        first.ShowAt(1.5f);
        second.ShowAt(1.5f);
        Assert.Equal((first.Count, first.Center, first.Radius), (second.Count, second.Center, second.Radius));
        // ShowAt holds the moment it shows: a second of world time must not change the count.
        int shown = first.Count;
        world.Run(1);
        Assert.Equal(shown, first.Count);
        first.ShowAt(0.2f);
        // At 0.2 seconds about 40 * 0.2 = 8 are born, and none can have ended, as the shortest
        // life is 0.5.
        Assert.InRange(first.Count, 1, 10);
    }

    [Fact]
    public void FramesOfAPicturePassOnceInALife()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Directory.CreateDirectory(Path.Combine(folder, "art"));
        File.WriteAllText(Path.Combine(folder, "art", "frames.svg"),
            """
            <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20"><path fill="#f00" d="M0 0h10v10H0z"/>
            <path fill="#0f0" d="M0 10h10v10H0z"/></svg>
            """);
        // Draws anew up to the given second and takes the middle pixel. The sheet of 2 by 2 has
        // four frames for a life of 1 second, 0.25 seconds each, so 0.1, 0.35 and 0.6 fall into
        // the first, second and third.
        Color At(float seconds) => DrawnFrames.Draw(64, 64, _ =>
        {
            Resources.AddFolder(folder);
            new Node("Camera") { Position = new(0, 0, -5) }.Add<Camera>(c => c.Backdrop = Backdrop.Color);
            Add(p => (p.Bursts, p.Life, p.Size, p.Picture, p.Sheet) = ([new(0, 1)], new(1), new(new CurveKey(0, 3)), "frames", new(2, 2)));
        }, null, seconds)[32, 32];
        Color first = At(0.1f), second = At(0.35f), third = At(0.6f); // upper left, upper right (empty), lower left
        Directory.Delete(folder, true);
        Resources.Refresh();
        Assert.True(first.R > 0.9f && first.G < 0.1f, $"{first}");
        Assert.True(second.R < 0.2f && second.G < 0.2f, $"{second}");
        Assert.True(third.G > 0.9f && third.R < 0.1f, $"{third}");
    }

    [Fact]
    public void RealTimeGoesOnWhileTheGameStands()
    {
        var (usual, real) = (Add(p => p.Rate = 10), Add(p => (p.Rate, p.RealTime) = (10, true)));
        world.Time.Scale = 0;
        world.Run(0.5f);
        Assert.Equal(0, usual.Count);
        Assert.InRange(real.Count, 5, 6);
    }

    [Fact]
    public void AFastNodeLeavesAnEvenRow()
    {
        // A step of 0.1 seconds bears 10 particles while the node moves 2 units. If they were born
        // only where the node stands at each step, they would lie in heaps and not in a row. The
        // life of 5 outlasts the 3 seconds, so the whole row of 60 units is still there to be
        // measured.
        var source = Add(p => (p.Rate, p.Life, p.AtEnd) = (100, new(5), Add(_ => { }))); // one that isn't put off
        for (int i = 0; i < 30; i++)
        {
            source.Node.Position += new Vector3(2, 0, 0);
            world.Step(0.1f);
        }
        Assert.Equal(60, source.Radius * 2, 2.5); // from end to end
        Assert.Equal(30, source.Center.X, 1);
    }
}
