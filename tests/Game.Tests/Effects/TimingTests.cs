/*
 * Checks scripts that wait, repeat or rest, among them delays, pools, visibility and cooldowns.
 * The tests build nodes from text, let the world run to just before or just past a limit and look
 * at what is switched on or alive. Some then call Reuse, which switches a node off and on with no
 * frame between, to see what a second use takes over from the first.
 */
using Vexa;

namespace Game.Tests.Effects;

public sealed class TimingTests : ScriptScene
{
    /// <summary>What is on after a quarter of a second and then after each further half, in the first use and in the second.</summary>
    [Theory]
    [InlineData("EffectDelay delaytime=0.5 effectneeddelay=A", "B AB AB", "B AB AB")]
    [InlineData("EffectsDelay\n  - effectsNeedDelay effectneeddelay=A\n  - effectsNeedDelay delaytime=1 effectneeddelay=B",
        "A A AB", "A A AB")]
    [InlineData("ObjectDelay timebefore=0.5\n  - effectNeedDelay gameobject=A time=0.5\n  - effectNeedDelay gameobject=B !disablewhenend",
        " A B", "B B B")]
    public void NodesComeInTheirOrder(string script, string first, string second)
    {
        // The looks come at 0.25, 0.75 and 1.25 s. In the third case nothing is on at first, hence
        // the leading space; A comes at 0.5 and goes at 1, when B follows. B isn't switched off at
        // its end, so the second use shows it from the start.
        var node = Build($"{script}\n  Node A\n  Node B");
        string Watch() => string.Join(' ', ((float[])[0.25f, 0.5f, 0.5f]).Select(seconds => { Run(seconds); return Shown(node); }));
        Assert.Equal(first, Watch());
        Reuse(node);
        Assert.Equal(second, Watch());
    }

    [Fact]
    public void ASequenceEndsWithItsUseEvenIfTheNextBeginsInTheSameFrame()
    {
        var node = Build("EnableGameObjectDelay time=1 gameobjects=A\n  Node A off");
        Run(0.5f);
        // The first use still has half a second to wait. If that wait lived on, A would come on
        // within the next 2 s; it stays off, so the second use brings it on no more than the
        // first.
        Reuse(node);
        Run(2);
        Assert.Equal("", Shown(node));
    }

    [Fact]
    public void AnEffectIsNotOverWhileSomeOfItWaits()
    {
        var effect = Build("Effect whenover=destroy\n  + EffectDelay delaytime=1 effectneeddelay=Late\n  effects/HitSpark Late");
        Run(1.1f);
        Assert.True(effect.Find("Late")!.IsActive);
        Run(1);
        Assert.True(effect.IsDestroyed);
    }

    [Fact]
    public void EveryClipIsPlayedOnceAndThenPutAway()
    {
        var node = Build("""
            AnimatorPlayer mintime=1 maxtime=2
              - aaaobjects animatonobject=A
              - aaaobjects animatonobject=B
              Animator A clip=clips/human/hit
              Animator B clip=clips/human/hit
            """);
        Run(0.9f);
        Assert.DoesNotContain(node.AllBelow<Animator>(), static animator => animator.Enabled);
        Run(5);
        Assert.Equal("", Shown(node));
    }

    [Fact]
    public void ParticlesHeldBackKeepTheirRateThroughAnInterruption()
    {
        var node = Build("Particles rate=20\n  + DelayDistanceParticle");
        Run(0.3f);
        Reuse(node);
        // The wait of 0.5 s begins anew with the second use: 0.45 s in there is nothing, and at 1
        // s half a second at a rate of 20 has given about 10.
        Run(0.45f);
        Assert.Equal(0, node.Get<Particles>()!.Count);
        Run(0.55f);
        Assert.InRange(node.Get<Particles>()!.Count, 9, 12);
    }

    [Fact]
    public void WhatNoCameraSeesRests()
    {
        var scene = Build("""
            Node
              Camera
              Part Prop shape=box at=0,0,5
                + Animator clip=clips/human/hit
                + PauseAnimatorWhenInvisiable
                + VisibleToggleObject objecttotoggle=Smoke
                + CheckVisibilityTool checkcd=0.1
              Node Smoke
            """);
        var prop = scene.Find("Prop")!;
        foreach (var (heading, seen) in ((float, bool)[])[(0, true), (180, false), (35, true)]) // at last, only its edge
        {
            scene.Find("Camera")!.Angles = new(0, heading, 0);
            // Three times checkcd, so that the timed check has followed the turn as well.
            Run(0.3f);
            Assert.Equal([seen, seen, seen],
                [prop.Get<Animator>()!.Enabled, scene.Find("Smoke")!.Active, prop.Get<CheckVisibilityTool>()!.IsVisible]);
        }
    }

    [Fact]
    public void SnowIsHungOnceOnACameraThatComesLaterAndTownThingsStayAway()
    {
        var place = Build("SnowController snoweffect=effects/Snow\n  DisableWhenGamingScene Lanterns");
        Run(0.1f);
        var camera = Build("Camera");
        Run(0.1f);
        Assert.NotNull(Assert.Single(camera.Children).Get<Effect>());
        Assert.Equal("", Shown(place));
    }

    [Fact]
    public void ASmelterSpitsSparksAgainAndAgain()
    {
        const int Patience = 20_000; // frames; 400 pass on average
        var smelter = Resources.Load<Template>("parts/battle/trials/foundry/Smelter")!.Build();
        var sparks = smelter.GetBelow<SparkController>()!.Get<Particles>()!;
        // Starts as true so that sparks flying from the outset don't count; a burst is a change
        // from still to alive.
        var (bursts, shone) = (0, true);
        for (int frame = 0; frame < Patience && bursts < 3; frame++)
        {
            world.Step(0.01f);
            if (sparks.IsAlive && !shone) bursts++;
            shone = sparks.IsAlive;
        }
        Assert.Equal(3, bursts);
    }

    [Fact]
    public void FootprintsAreUsedAgainAfterASecond()
    {
        var pet = Build("PetEffect isspwan leftpos=L rightpos=R effect=effects/FootstepDust\n  Node L at=-1,0,0\n  Node R at=1,0,0");
        for (int step = 0; step < 4; step++)
        {
            pet.Get<PetEffect>()!.Spwan(step % 2);
            Run(0.4f);
        }
        // Steps fall at 0, 0.4, 0.8 and 1.2 s, left and right in turn. The first print is free
        // again after a second, so the fourth step moves it from -1 to 1, and three prints serve
        // four steps. The pet itself is the first child and is skipped.
        Assert.Equal([1, 1, -1], world.Scene.Children.Skip(1).Select(static print => print.Position.X));
        pet.Destroy();
        Assert.Empty(world.Scene.Children);
    }

    [Fact]
    public void WhatOutlivesScenesIsBuiltOnceAndPoolsAreEmptied()
    {
        var pool = Build("CleanPoolWhenLoad poolname=kept");
        pool.KeepAcrossScenes();
        Run(0.01f);
        var pooled = pool.Get<MoxUtility.Pool>()!.Spawn(Resources.Load<Template>("effects/Snow")!);
        foreach (string templates in (string[])["Barrel", "Barrel Crate"])
            world.ChangeScene(new("test/Place", "Place.tree", $"LoadPrefabDontDestroyOnAwake prefabs=\"{templates}\""));
        // The pool, one Barrel and one Crate: the second scene asks for Barrel again and gets no
        // other.
        Assert.Equal(3, world.Kept.Children.Count);
        Assert.True(pooled.IsDestroyed);
    }

    [Fact]
    public void ACoolDownCountsGameTime()
    {
        var timer = new CDTimer(5);
        Assert.False(timer.IsCoolingDown);
        timer.EnterCoolingDown();
        world.Time.Scale = 2;
        Run(2);
        Assert.True(timer.IsCoolingDown);
        // Two seconds at double speed used up 4 of the 5; this one makes it 6, and what remains
        // goes below zero to -1.
        Run(1);
        Assert.Equal(-1, timer.RemainingCoolingDownTime, 2);
    }
}
