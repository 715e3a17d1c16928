/*
 * Builds one small scene for each script that moves, turns, scales, strews or draws, lets it run
 * and compares the result with a place or number worked out by hand. Many tests then reuse the
 * node, because a script has to begin its next use from a known state, whether that is its first
 * place or the one it has reached. The scene, its clock and the helpers come from the base class.
 * The theories hold a script text with its expected values, so a new case mostly needs just a new
 * row.
 */
namespace Game.Tests.Effects;

public sealed class MoverTests : ScriptScene
{
    /// <summary>
    /// Rises from 0 to 1 within a second. The quotes belong to the text, for the curve contains
    /// spaces.
    /// </summary>
    const string Up = "\"linear 0,0 1,1\"";

    /// <summary>
    /// The last value is the place after reuse: plain Move stays where it got to, while
    /// backwhendisable returns. Move goes along the node's own axes, so a turn of 90 leads it to x,
    /// but MoveLocal ignores the turn. The polygon has four sides in 4 s; 6.5 s are one round and
    /// two and a half sides, hence 0.5,1,0.
    /// </summary>
    [Theory]
    [InlineData("Move speed=0,0,2 turn=0,90,0", 1, "2,0,0", "2,0,0")]
    [InlineData("Move speed=0,0,2 backwhendisable at=1,0,0", 1, "1,0,2", "1,0,0")]
    [InlineData("Move speed=0,0,2\n  + StopMoveAfterTime time=0.5", 1, "0,0,1", "0,0,1")]
    [InlineData("MoveLocal speed=0,0,2 totaltime=0.5 turn=0,90,0", 1, "0,0,1", "0,0,1")]
    [InlineData("MoveToByCurve at=0,2,0 moveto=4,2,0 time=2", 1, "2,2,0", "0,2,0")]
    [InlineData($"MoveByCurve at=0,1,0 turn=0,90,0 offsetz={Up} scalez=4 time=2", 1, "2,1,0", "0,1,0")]
    [InlineData($"MoveByCurve turn=0,90,0 offsetz={Up} space=world time=2 !resetwhendisable", 3, "0,0,1", "0,0,1")]
    [InlineData("MoveByCurve loop offsety=\"loop linear 0,0 2,2\"", 2.5f, "0,0.5,0", "0")]
    [InlineData("MoveByPolygon polygon=\"0,0 1,0 1,1 0,1\" totaltime=4", 6.5f, "0.5,1,0", "0")]
    public void ItMovesAndBeginsAnewWhereItShould(string mover, float seconds, string place, string placeWhenReused)
    {
        var node = Build(mover);
        Run(seconds);
        AssertNear(place, node.Position);
        Reuse(node);
        AssertNear(placeWhenReused, node.Position);
    }

    [Fact]
    public void APolygonIsRunTwiceAsFastAtDoubleSpeed()
    {
        var node = Build("MoveByPolygon polygon=\"0,0 10,0\" totaltime=20");
        world.Time.Scale = 2;
        Run(1);
        // The way there and back is 20 long and takes 20 s, so one second at double speed covers
        // 2.
        AssertNear("2,0,0", node.Position);
    }

    /// <summary>
    /// Each runs for 2 s, so 45 degrees a second make 90. Headings are read from 0 to 360, and thus
    /// a quarter turn to the left is 270. RotateByCurve2 adds its 90 to the 10 that the node starts
    /// with.
    /// </summary>
    [Theory]
    [InlineData("Rotate eulerangle=0,45,0", 90)]
    [InlineData("RotateByCurve totaltime=1\n  - xyz curvey=90", 90)]
    [InlineData($"RotateByCurve2 totaltime=1 turn=0,10,0\n  - xyz curvey={Up} scaley=90", 100)]
    [InlineData("MountRotate canrotate speed=45", 270)]
    [InlineData("MountRotate speed=45", 0)]
    [InlineData("MoveLocal speed=-1,0,0 totaltime=1\n  + RotateByMovement", 270)]
    [InlineData("RandomRotationOnEnable from=0,30,0 to=0,30.5,0", 30)]
    public void ItTurns(string rotator, float heading)
    {
        var node = Build(rotator);
        Run(2);
        Assert.InRange(node.Angles.Y, heading - 1, heading + 1);
    }

    /// <summary>
    /// A single number stands for all three axes. At half time a scale from 2 to 4 is 3, and
    /// ScaleAni with ycurve=0 leaves the height at scale0.
    /// </summary>
    [Theory]
    [InlineData("SimpleScale scale=2 targetscale=4 totaltime=2", "3", "2")]
    [InlineData("ScaleAni scale0=1 scale1=3 ycurve=0 totaltime=2", "2,1,2", "1")]
    [InlineData("ScaleByCurve curve=\"linear 0,1 1,5\" time=2", "3", "1")]
    public void ItGrowsAndIsSmallAgainWhenReused(string scaler, string afterASecond, string reused)
    {
        var node = Build(scaler);
        Run(1);
        AssertNear(afterASecond, node.Scale);
        Reuse(node);
        AssertNear(reused, node.Scale);
    }

    [Fact]
    public void ASkillsTargetReachesTheMoversThatAreOn()
    {
        var skill = Build($"SkillSetTargetAtSpawn\n  MoveByCurve On at=1,0,0 offsetx={Up} offsetz={Up}\n  MoveByCurve Off off");
        skill.Get<SkillSetTargetAtSpawn>()!.SetTargetPosition(new(5, 0, 3));
        Run(1);
        // The target is 4 and 3 away from 1,0,0, and the curves end at 1, so the mover has to be
        // given these distances as its scales. The one that is off keeps its scale of 1.
        AssertNear("5,0,3", skill.Find("On")!.Position);
        Assert.Equal(1, skill.Find("Off")!.Get<MoveByCurve>()!.scaleX);
    }

    [Fact]
    public void GroupsSlideOutAndBackOneAfterTheOther()
    {
        var show = Build("""
            SubjectShow needrev
              - layers obj="A B" time=1 endpos=10,0,0
              - layers obj=C interval=0.5 time=1 endpos=10,0,0
              Node A
              Node B
              Node C off
            """);
        Run(1.25f);
        // At 1.25 s the first group is a quarter of the way back from 10, and the second, which
        // began at 0.5 s, is three quarters of the way out. Both are at 7.5.
        Assert.All(show.Children, static node => AssertNear("7.5,0,0", node.Position, 0.3f));
        Run(1);
        // A and B were back at 2 s and are switched off; C is on its way until 2.5 s.
        Assert.Equal("C", Shown(show));
    }

    [Fact]
    public void ABoxIsStrewnWithFewCopiesAndThenSwitchesItselfOff()
    {
        var box = Build("RandomShowInCube xsize=4 zsize=2 rate=10 totaltime=1\n  - showObj\n    DisableAfterTime time=0.15");
        Run(0.95f);
        // A copy comes every 0.1 s and shows for 0.15 s. Some nine have been shown by now, so two
        // children mean that the copies are used again.
        Assert.Equal(2, box.Children.Count);
        Assert.All(box.Children, static copy => Assert.True(copy.Position is { X: >= -2 and <= 2, Y: 0, Z: >= -1 and <= 1 }));
        Run(0.1f);
        Assert.False(box.Active);
        Assert.Empty(box.Children);
    }

    [Fact]
    public void ADomeShowsOneAfterAnotherOnItsShell()
    {
        var dome = Build("RandomActiveInHemisphere objects=\"A B C\" interval=1 radius=3\n  Node A\n  Node B\n  Node C");
        Run(1.5f);
        // A comes at once and B after 1 s. C is still off, so the places of just the first two are
        // checked.
        Assert.Equal("AB", Shown(dome));
        Assert.All(dome.Children.Take(2), static node =>
            Assert.True(node.Position.Y >= 0 && MathF.Abs(node.Position.Length() - 3) < 0.01f));
    }

    /// <summary>
    /// The beam is turned, so distance=2 leads it along x, or along z in world space. With a target
    /// it keeps its own height of 1 unless ignoreybias is switched off.
    /// </summary>
    [Theory]
    [InlineData("shoottype=target target=Foe", "4,1,3")]
    [InlineData("shoottype=target target=Foe !ignoreybias", "4,5,3")]
    [InlineData("distance=2", "2,1,0")]
    [InlineData("distance=2 useworldspace", "0,1,2")]
    public void ATurnedBeamEndsWhereItIsAimed(string aim, string end)
    {
        var beam = Build($"Node\n  Beam at=0,1,0 turn=0,90,0\n    + LineRendererCtrl {aim}\n  Node Foe at=4,5,3").GetBelow<Beam>()!;
        Run(0.02f);
        AssertNear(end, beam.Node.ToWorld(beam.Reach));
    }

    [Fact]
    public void ATrailDrawsForItsTimeFadesAndIsWholeAgainWhenReused()
    {
        var node = Build("Trail life=1\n  + Move\n  + TrailCtrl delay=0.2 duration=0.5\n  + TrailRendFadeOut delay=0.5 duration=1");
        var trail = node.Get<Trail>()!;
        Run(0.15f);
        Assert.Equal(0, trail.Count);
        Run(0.85f);
        // TrailCtrl has stopped the drawing at 0.7 s, and at 1 s the fade, which began at 0.5 s,
        // is half done.
        Assert.True(trail is { Count: > 0, Emitting: false, Life: > 0.45f and < 0.55f, WidthScale: > 0.45f and < 0.55f });
        Reuse(node);
        Assert.True(trail is { Count: 0, Life: 1, WidthScale: 1 });
    }

    [Fact]
    public void ARibbonGrowsOnlyWhileItsNodesMove()
    {
        var node = Build("NodesTrail nodes=\"A B\" time=0.5 interval=0.02\n  Node A\n  MoveLocal B speed=1,0,0 totaltime=1");
        Run(1);
        // Rows live for 0.5 s and come every 0.02 s, which makes about 25. B stops after 1 s, so
        // 0.6 s later the old rows are gone.
        Assert.InRange(node.Get<NodesTrail>()!.Rows, 23, 27);
        Run(0.6f);
        Assert.InRange(node.Get<NodesTrail>()!.Rows, 0, 1);
    }
}
