/*
 * Checks the scripts that clean up a node between two uses, delay its start or end its life. Most
 * tests build a node from a text, run it for a while, use it again and look at what is left of the
 * first use. Build, Run, Reuse and Shown come from the base class. The times are chosen on both
 * sides of a script's delay, so a changed delay needs new times too.
 */
namespace Game.Tests.Effects;

/// <summary>The scripts that make an effect fit for its next use, or look after a node's life.</summary>
public sealed class PooledLifeTests : ScriptScene
{
    /// <summary>
    /// The flag tells whether the trail draws again by 0.1 s after reuse. With hold=0.2 it is still
    /// waiting then, and draws by 0.3 s.
    /// </summary>
    [Theory]
    [InlineData("ResetTrail hold=0.2", false)]
    [InlineData("TrailReset", true)]
    [InlineData("ResetSmokeTrail", true)]
    public void AStoppedTrailDrawsAgainInItsNextUse(string script, bool atOnce)
    {
        var node = Build($"Trail\n  + {script}");
        var trail = node.Get<Trail>()!;
        Run(0.3f);
        trail.Emitting = false;
        Reuse(node);
        Run(0.1f);
        Assert.Equal(atOnce, trail.Emitting);
        Run(0.2f);
        Assert.True(trail.Emitting);
    }

    [Fact]
    public void ATrailShowsItsFramesRowByRow()
    {
        var trail = Build("Trail\n  + TrailSpriteSheetAnim sheetsize=2,2 fps=10").Get<Trail>()!;
        Run(0.25f);
        // At 10 fps, 0.25 s gives the third of four frames. It is expected at x 0 and y 0.5, so
        // the rows are counted upwards from y 0.
        Assert.Equal(new(0.5f, 0.5f, 0, 0.5f), trail.Frame);
    }

    [Fact]
    public void WhatHasMovedIsPutBack()
    {
        var node = Build("MoveDontResetPosition speed=0,0,2\n  + ResetLocalTransWhenDisabled");
        Run(1);
        AssertNear("0,0,2", node.Position);
        Reuse(node);
        // The mover itself keeps its place, so it is the second script that has to bring the node
        // back.
        AssertNear("0,0,0", node.Position);
    }

    [Fact]
    public void ParticlesGoOnInAPauseOnlyWhileTheirScriptWorks()
    {
        var node = Build("Particles\n  + ParticleIgnoreTimeScale");
        Assert.True(node.Get<Particles>()!.RealTime);
        node.Get<ParticleIgnoreTimeScale>()!.Enabled = false;
        // The change has to come with the switch itself, for no frame runs in between.
        Assert.False(node.Get<Particles>()!.RealTime);
    }

    [Fact]
    public void ComponentsWaitAnewInEveryUse()
    {
        var node = Build("ComponentDelay delaytime=0.5 comneeddelay=Runner\n  Move Runner speed=0,0,2");
        Run(1);
        Reuse(node);
        Run(1);
        // Each use moves for 0.5 of its 1 s, which is 1 unit, and Move goes on from where it was.
        // Without a second wait the place would be 0,0,3.
        AssertNear("0,0,2", node.Find("Runner")!.Position);
    }

    [Fact]
    public void GroupsOfAnimatorsTakeTurns()
    {
        var node = Build("""
            AnimationDelay timebefore=0.5 disablewhenend
              - animations animations=A time=0.5
              - animations animations=B time=0.5
              Animator A
              Animator B
            """);
        Run(1.25f);
        // A plays from 0.5 to 1 s and B from 1 to 1.5 s. At 1.25 s A is off again because of
        // disablewhenend.
        Assert.Equal(("B", true), (Shown(node), node.Find("B")!.Get<Animator>()!.Enabled));
    }

    [Theory]
    [InlineData("DestroyOnAwake", 0.02f)]
    [InlineData("AutoDestroySelfForAMoment gameobjectduration=1", 1.05f)]
    public void ANodeEndsByItself(string script, float seconds)
    {
        var node = Build(script);
        Run(seconds - 0.1f);
        // DestroyOnAwake leaves no time to see the node alive, so this check counts only for the
        // longer life, at 0.95 s.
        Assert.True(seconds < 0.1f || !node.IsDestroyed);
        Run(0.1f);
        Assert.True(node.IsDestroyed);
    }

    [Fact]
    [Logs("Can not load effects/Nothing")]
    public void AMissingTemplateDoesNotKeepTheOthersAway()
    {
        var node = Build("LoadPrefabOnAwake _asparent=yes prefabsinres=\"effects/Nothing effects/HitSpark\"");
        Assert.Single(node.Children);
    }

    [Fact]
    public void AMarkFlashesWhereItWasLastPut()
    {
        var mark = Build("HitPoint").Get<HitPoint>()!;
        mark.ShowAt(new(1, 0, 0));
        Run(0.2f);
        mark.ShowAt(new(2, 0, 0));
        Run(0.2f);
        // At 0.4 s the mark is still on, because the second call started its time anew; the first
        // one alone would not keep it there for the 0.2 s that follow.
        Assert.Equal((true, 2f), (mark.Node.Active, mark.Node.WorldPosition.X));
        Run(0.2f);
        Assert.False(mark.Node.Active);
    }

    [Fact]
    public void AnEffectOfAScreenThatIsHiddenStaysOffWhenItComesBack()
    {
        var screen = Build("Node\n  Node Shine\n    + UIEffectAutoPlay");
        Reuse(screen);
        // Reusing the screen must not show Shine again; its own switch is off, not just its
        // parent's.
        Assert.Equal("", Shown(screen));
    }
}
