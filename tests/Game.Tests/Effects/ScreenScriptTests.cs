/*
 * Plays screen scripts and checks where they stand at chosen moments. A test builds a small tree
 * from text with Build, sets it going through its methods or properties, lets the world run in
 * steps of 0.01 s and compares what came of it, such as a fill, a place or a count of calls. xUnit
 * makes a new object for each case, so the inherited world starts afresh; static values such as
 * LiuhaipingFit.LiuhaiWidth outlast a test.
 */
using System.Numerics;

namespace Game.Tests.Effects;

public sealed class ScreenScriptTests : ScriptScene
{
    [Theory]
    [InlineData(0, 1, 0.5f)]
    [InlineData(0.8f, 0.3f, 0.55f)]
    public void ABarFillsInRealTimeAndThenCalls(float from, float to, float halfway)
    {
        var bar = Build("Picture\n  + ProgressAni").Get<ProgressAni>()!;
        int calls = 0;
        // With the scale at 0 game time stands still, so only a bar that counts real time gets
        // half-way: 0 to 1 gives 0.5, and 0.8 down to 0.3 gives 0.55.
        world.Time.Scale = 0;
        bar.SetData(from, to, 1);
        bar.SetCallBack(() => calls++);
        bar.PlayingAni();
        Run(0.5f);
        Assert.Equal(halfway, bar.image.Filled, 0.02f);
        Assert.Equal(0, calls);
        Run(1);
        Assert.Equal((to, 1), (bar.image.Filled, calls));
    }

    [Fact]
    public void AStarPopsSettlesAndSlidesWhileTheGameStands()
    {
        var star = Build("StarTween scale=0 maxtime=0.1 playtime=0.1 slidertime=0.1 updistance=0,50,0 upscale=0.5").Get<StarTween>()!;
        world.Time.Scale = 0;
        // Max runs the world while it looks: 100 steps of 0.01 s with the scale read after each,
        // since the peak of 1 + upscale = 1.5 is gone by the end.
        float largest = Enumerable.Range(0, 100).Max(_ => { Run(0.01f); return star.Node.Scale.X; });
        Assert.Equal(1.5f, largest, 0.03f);
        AssertNear("1", star.Node.Scale);
        star.Step = StarTween.Slide;
        Run(1);
        AssertNear("0,50,0", star.Node.Position);
        Assert.Equal(StarTween.Done, star.Step);
    }

    [Fact]
    public void ASideWindowFollowsItsToggle()
    {
        var side = Build("ShrinkWindow context=Sheet shiled=Shield showbutton=Tab\n  Node Sheet\n  Node Shield\n  Toggle Tab")
            .Get<ShrinkWindow>()!;
        side.showButton.On = true;
        Run(2);
        AssertNear("-780,0", side.Context.Position);
        Assert.True(side.Shiled!.Active);
        side.CloseWindow();
        Run(2);
        AssertNear("0", side.Context.Position);
        Assert.False(side.Shiled.Active);
    }

    [Fact]
    public void ANotchMovesOnlyTheLeftEdgeOfABoard()
    {
        var board = Build("Canvas\n  BoardFit fill=0").Children[0].Rect!;
        LiuhaipingFit.LiuhaiWidth = 80;
        Run(0.02f);
        // Put back before the assertion, which may throw: the value is static and would shift the
        // boards of later tests.
        LiuhaipingFit.LiuhaiWidth = 0;
        Assert.Equal((80, 1280), (board.OnScreen.Min.X, board.OnScreen.Max.X));
    }

    [Fact]
    public void AFingerStaysOverAPlaceOfTheWorld()
    {
        var scene = Build("Node\n  Camera\n  Node Goal at=1,1,8\n  Canvas\n    UpdatePosition Finger");
        var finger = scene.GetBelow<UpdatePosition>()!;
        finger.TargetTra = scene.Find("Goal");
        finger.isWorldSpace(true);
        Run(0.02f);
        var seen = scene.GetBelow<Camera>()!.ToScreen(new(1, 1, 8));
        Assert.True(Vector2.Distance(seen.AsVector2(), finger.Node.Rect!.ToScreen(default)) < 0.5f);
    }

    [Theory]
    [InlineData(0.25f, 100)]
    [InlineData(7, -200)]
    public void ALayerShiftsAgainstTheView(float position, float x)
    {
        var layer = Build("ParallaxLayer at=0,0,3").Get<ParallaxLayer>()!;
        // The place runs from -400 to 400 and is taken times -0.5: 0.25 gives -200 and so 100,
        // while 7 is held at 1 and gives 400 and so -200. In height, 1 gives 100 and so -50; the
        // depth of 3 stays.
        layer.SetPosition(-400, 400, 0, 100, position, 1, 0.5f);
        Assert.Equal(new(x, -50, 3), layer.Node.Position);
    }

    public sealed class SpinPage : Component, ISpinClock
    {
        public float time => (float)Time.Now;
    }

    [Fact]
    public void ADigitRollsFlashesAndStands()
    {
        var digit = Build("SpinPage\n  Label Digit\n    + CatDialogNumber txtnum=Digit effpos=Flash stoptime=1\n  Node Flash")
            .GetBelow<CatDialogNumber>()!;
        // These 80 frames end at 0.8 s, before stoptime. The roll shows 8 at most, so the 9
        // written later lasts only if the roll has stopped.
        var rolled = Enumerable.Range(0, 80).Select(_ => { Run(0.01f); return int.Parse(digit.txtNum.Text); }).ToHashSet();
        Assert.True(rolled.Count > 3 && rolled.Max() <= 8 && !digit.EffPos.Active);
        Run(0.3f);
        digit.txtNum.Text = "9";
        Assert.True(digit.EffPos.Active);
        Run(0.3f);
        Assert.Equal(("9", false), (digit.txtNum.Text, digit.EffPos.Active));
    }

    /// <summary>
    /// One way takes a second. At 1.25 s the plain wipe rests at 1 and has told its end once; the
    /// other has turned and is back at 2 - 1.25 = 0.75.
    /// </summary>
    [Theory]
    [InlineData("!pingpong", 1, 1)]
    [InlineData("pingpong", 0.75f, 0)]
    public void AWipeEndsOrTurnsRound(string manner, float cutoff, int ends)
    {
        var wipe = Build($"EMTransition {manner}").Get<EMTransition>()!;
        int ended = 0;
        wipe.OnTransitionComplete.Add(() => ended++);
        Run(1.25f);
        Assert.Equal(cutoff, wipe.Cutoff, 0.04f);
        Assert.Equal(ends, ended);
    }

    // Three things stand round a middle, A in front, B on the right and C on the left.
    [Theory]
    [InlineData(-40, 0.1f, "B"), InlineData(40, 0.1f, "C"), InlineData(-5, 0.1f, "A"), InlineData(-40, 0.7f, "A")]
    public void ASwipeTurnsARingByOneAndASlowDragLetsItSettle(float drag, float seconds, string front)
    {
        var ring = Build("""
            RotateController center=Middle
              Node Middle
                RotateItem A at=0,0,-2 nextitem=B center=Middle
                RotateItem B at=1.732,0,1 nextitem=C center=Middle
                RotateItem C at=-1.732,0,1 nextitem=A center=Middle
            """).Get<RotateController>()!;
        foreach (var thing in ring.center!.Children) thing.Get<RotateItem>()!.Init();
        // The pointer is placed before the button goes down, and moved before it comes up. A shift
        // of 40 in 0.1 s turns the ring; 5 is too short and 0.7 s too slow, so A comes back.
        Point(500);
        ring.OnButton(true);
        Run(seconds);
        Point(500 + drag);
        ring.OnButton(false);
        Run(1);
        Assert.Equal((front, 1), (ring.Front!.Node.Name, MathF.Round(ring.Front.posZ, 2)));

        void Point(float x)
        {
            world.Get<Input>().FeedPointer(new(x, 300));
            Run(0.01f);
        }
    }

    [Fact]
    public void AScrollViewRestsWithTheNearestEntryInItsMiddle()
    {
        var snap = Build("""
            Canvas
              ScrollView View size=200,100 content=Cards horizontal !vertical
                + ScrollCenterOnChild rect=View targetmove=Cards dragtime=0.2
                Node Cards size=900,100
                  Node First at=-300,0 size=100
                  Node Second at=30,0 size=100
                  Node Third at=300,0 size=100
            """).GetBelow<ScrollCenterOnChild>()!;
        var (view, second) = (snap.rect!.Node.Rect!, snap.targetMove!.Node.Find("Second")!.Rect!);
        int ended = 0;
        snap.OnCenterChildEndAction = () => ended++;
        Run(0.1f);
        snap.rect.Show(second);
        Run(0.1f);
        snap.ReCenterChild();
        Run(1);
        // The count began before the first frame, so an end told before ReCenterChild was called
        // would fail here too.
        Assert.Equal((0, 1), (MathF.Round(view.BoundsOf(second).Center.X - view.Bounds.Center.X), ended));
    }
}
