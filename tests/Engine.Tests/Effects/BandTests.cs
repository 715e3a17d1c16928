/*
 * Checks the life of trails and beams by stepping a world, without drawing it. Trails are judged
 * by their Count and by whether they emit, beams by their center and by when they end.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class BandTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ATrailFollowsItsNodeAndFades()
    {
        var trail = new Node("Blade").Add<Trail>(t => (t.Life, t.Across) = (0.5f, new(0, 1, 0)));
        void Fly(float seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
            {
                trail.Node.Position += new Vector3(0.1f, 0, 0);
                world.Step(1 / 60f);
            }
        }
        world.Run(1);
        Assert.InRange(trail.Count, 0, 1); // a resting node draws nothing
        Fly(2);
        // With 60 steps a second and a life of 0.5 seconds, about 30 are kept at a time.
        Assert.InRange(trail.Count, 29, 32);
        trail.Stop();
        Fly(0.25f);
        // Nothing was added for 0.25 seconds, so the older half of the 30 has run out.
        Assert.InRange(trail.Count, 13, 17);
        Fly(0.5f);
        Assert.Equal((0, false), (trail.Count, trail.IsAlive));
        trail.Play();
        Fly(0.2f);
        trail.Clear();
        Assert.Equal(0, trail.Count);
        for (int i = 0; i < 10; i++) // a blade that only turns draws too
        {
            trail.Node.Angles += new Vector3(0, 0, 10);
            world.Step(1 / 60f);
        }
        Assert.InRange(trail.Count, 9, 11);
    }

    /// <summary>
    /// Stop lasts until the node is switched on again, even when called twice. Emitting = false
    /// outlasts that, whether it was set before the stop or after it.
    /// </summary>
    [Fact]
    public void AStoppedTrailDrawsInItsNextUseUnlessItRests()
    {
        var trail = new Node("Blade").Add<Trail>();
        trail.Stop();
        trail.Stop();
        Assert.True(DrawsInNextUse());
        trail.Emitting = false;
        trail.Stop();
        Assert.False(DrawsInNextUse());
        trail.Play();
        trail.Stop();
        trail.Emitting = false; // as by the end of a blow
        Assert.False(DrawsInNextUse());

        bool DrawsInNextUse()
        {
            trail.Node.Active = false;
            trail.Node.Active = true;
            return trail.Emitting;
        }
    }

    [Fact]
    public void ABeamReachesItsTargetForItsTime()
    {
        var target = new Node("Target") { Position = new(0, 0, 8) };
        var beam = new Node("Caster").Add<Beam>(b => (b.Target, b.Seconds) = (target, 0.5f));
        // No step comes between these checks, so the center must be right as soon as the target
        // has moved: half of 8, then half of 20.
        Assert.Equal(4, beam.Center.Z);
        target.Position = new(0, 0, 20);
        Assert.Equal(10, beam.Center.Z);
        target.Destroy();
        Assert.Equal(2.5f, beam.Center.Z); // without a target it reaches ahead
        world.Run(0.4f);
        Assert.True(beam.IsAlive);
        world.Run(0.2f);
        Assert.False(beam.IsAlive);
    }
}
