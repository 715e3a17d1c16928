/*
 * Builds figures and squares from short texts and checks how they look over time: mount points,
 * colors, numbers of materials and frames of sheets. Build, Run, Reuse, Shown and AssertNear come
 * from the base class. Most expectations are a share of a duration, so the seconds of successive
 * Run calls add up. Several tests also switch a node off or use it again, since a changed look
 * must not last into the next use.
 */
using System.Numerics;

namespace Game.Tests.Effects;

public sealed class FigureLookTests : ScriptScene
{
    [Fact]
    public void EveryFigureWithASkeletonHasAllMountPointsAndTheHeadsIsAboveTheRest()
    {
        foreach (string path in Resources.All<Template>().Where(static path => path.StartsWith("models/")))
        {
            var figure = Template.Build(path)!;
            // Figures without SteadyPoints are passed over, as the rule is for those with a
            // skeleton.
            if (figure.Get<SteadyPoints>() is null) continue;
            // A point that is the figure itself counts as missing.
            Assert.DoesNotContain(MountPoint.FindAll(figure), found => found.point == figure);
            float Height(MountPointType type) => MountPoint.Find(figure, type).WorldPosition.Y;
            Assert.True(Height(MountPointType.Head) > Height(MountPointType.Body) && Height(MountPointType.Foot) == 0, path);
        }
    }

    [Fact]
    public void TheHeadsPointFollowsTheBuildAndTheHandsTheClip()
    {
        var giant = Build("HumanSkeleton\n  @Hips at=0,1.96,0 scale=2");
        Node head = MountPoint.Find(giant, MountPointType.Head), hand = MountPoint.Find(giant, MountPointType.RightHand);
        var resting = hand.WorldPosition;
        giant.Get<Animator>()!.Play("death");
        Run(1);
        // The points were fetched before the clip and are read after it. The head's stays upright
        // above the origin, at a height that comes from the raised and doubled hips, while the
        // hand's has moved.
        AssertNear("0,4.9,0", head.WorldPosition);
        Assert.True(Vector3.Distance(resting, hand.WorldPosition) > 0.5f);
    }

    [Fact]
    public void ABodyCharsPausesAndCrumbles()
    {
        var body = Build("DeathAsAshes fadetime=1 melttimeoffset=0.5 melttime=2 asheffect=A characterprop=B\n  Node A off\n  Node B");
        var skin = Skin.Of(body);
        // The seconds add up to 0.5, 1.4 and 2.5. The fade is full at 1 s, and the melting begins
        // 0.5 s later, at 1.5 s. At 2.5 s it has run for 1 of its 2 s, hence the threshold 0.5,
        // and the ashes are on.
        foreach (var (seconds, values, shown) in ((float, string, string)[])[(0.5f, "0.5,0", ""), (0.9f, "1,0", ""), (1.1f, "1,0.5", "A")])
        {
            Run(seconds);
            AssertNear(values, new(skin.GetNumber("_FadeRate"), skin.GetNumber("_Threshold"), 0));
            Assert.Equal(shown, Shown(body));
        }
        // Switching off must bring back the property B and clear the threshold for the next use.
        body.Active = false;
        Assert.Equal(("B", 0), (Shown(body), skin.GetNumber("_Threshold")));
    }

    [Fact]
    public void AColorTurnsBackFromWhereItHasGot()
    {
        var hero = Build("HeroChangeColor objs=\"A B\" colors=\"#000 #000\" gradienttime=1\n  Node A\n  Node B").Get<HeroChangeColor>()!;
        hero.ChangeColor("-");
        Run(0.6f);
        // After 0.6 s both parts have gone from 1 to 0.4. The last call decides: A goes on to 0,
        // while B turns back from 0.4 and reaches 0.8. The 7 and the x name no part and are passed
        // over.
        hero.ChangeColor("1 7");
        hero.ChangeColor("0 x");
        Run(0.4f);
        AssertNear("0,0.8", new(hero.Objs[0].Color.R, hero.Objs[1].Color.R, 0));
    }

    /// <summary>
    /// The text holds the parts, a colon and the number of a color; a dash means all parts. Only
    /// red is compared, so color 1, which has none, shows as 0. A color that is missing or out of
    /// range leaves the parts as they were.
    /// </summary>
    [Theory]
    [InlineData("-:1", "0,0,0")]
    [InlineData("0 2:1", "0,1,0")]
    [InlineData("0:5", "1")]
    [InlineData("0", "1")]
    public void PartsChangeToTheColorThatATextNames(string text, string reds)
    {
        var hero = Build("HeroChangeColor2One objs=\"A B C\" colors=\"#f00 #00f\" gradienttime=0.5\n  Node A\n  Node B\n  Node C")
            .Get<HeroChangeColor2One>()!;
        Vector3 Reds() => new(hero.Objs[0].Color.R, hero.Objs[1].Color.R, hero.Objs[2].Color.R);
        hero.ChangeColor(text);
        Run(1);
        AssertNear(reds, Reds());
        hero.ChangeColorBack("-");
        Run(1);
        AssertNear("1", Reds());
    }

    [Fact]
    public void ColorsAreChosenByTheirWeights()
    {
        var node = Build("RandomTexOnEnable\n  - texs color=#f00\n  - texs color=#0f0 randrate=0\n  - texs color=#00f randrate=3");
        var chosen = Enumerable.Range(0, 2000).Select(_ => { Reuse(node); return Skin.Of(node).Color; }).ToList();
        Assert.Equal(0, chosen.Sum(static color => color.G));
        // A weight of 3 beside the unstated weight of the first gives blue three quarters, about
        // 1500 of 2000. The margin of 120 is some six standard deviations, so chance hardly ever
        // breaks it.
        Assert.InRange(chosen.Sum(static color => color.B), 1380, 1620);
    }

    [Fact]
    public void ASheetShowsItsFramesFromTheTopRow()
    {
        var square = Build("PotSprite\n  + SpriteSheetAnime fps=10").Get<PotSprite>()!;
        Assert.Equal(new(0.25f, 0.5f, 0, 0.5f), square.Frame);
        Run(0.55f);
        // Frames are a quarter wide and half high. At 10 fps, 0.55 s gives frame 5, the second in
        // the lower row, hence x 0.25 and y 0.
        Assert.Equal(new(0.25f, 0.5f, 0.25f, 0), square.Frame);
    }

    [Fact]
    public void ANumberOfAMaterialIsScaledOnOneSkinAndPutBack()
    {
        var node = Build("Skin material=materials/aura\n  + MatFloatScaleByCurve propertyname=_AllPower totaltime=1");
        var skin = Skin.Of(node);
        float whole = skin.Material!.GetNumber("_AllPower");
        Run(0.5f);
        Assert.Equal(whole / 2, skin.GetNumber("_AllPower"), 2);
        // The skin has its own number; the material, which other skins may use, must keep the
        // whole one.
        Assert.Equal(whole, skin.Material.GetNumber("_AllPower"));
        node.Active = false;
        Assert.Equal(whole, skin.GetNumber("_AllPower"));
    }

    [Fact]
    public void ASquareIsSwitchedOffWhileItIsFadedAway()
    {
        var square = Build("PotSprite").Get<PotSprite>()!;
        TweenPotSprite.Begin(square.Node, 0, 0);
        // A duration of 0 takes effect within the call, as no frame has run yet.
        Assert.False(square.Enabled);
        TweenPotSprite.Begin(square.Node, 0.5f, 0.8f);
        Run(0.6f);
        Assert.True(square is { Enabled: true, Color.A: 0.8f });
    }
}
