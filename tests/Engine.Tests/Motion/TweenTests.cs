/*
 * Runs tweens, sequences and motions on a lamp and checks where they stand after given times, what
 * they call and when they end. The world moves them, except where Complete or ResetToStart acts at
 * once. Most expected places follow from an even pace, which is why Linear is set where a value in
 * mid-way is compared. A test of allocations and one of the clock that ignores the game's time
 * scale belong to it as well.
 */
using System.Numerics;

namespace Engine.Tests.Motion;

public sealed class TweenTests : IDisposable
{
    readonly World world = new();
    /// <summary>
    /// Has to stand below the world: fields are set in the order in which they are written, and the
    /// node is made without being told its world.
    /// </summary>
    readonly Lamp lamp = new Node("Lamp").Add<Lamp>();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Has the colour and the opacity that ColorTo and FadeTo need.
    /// </summary>
    sealed class Lamp : Component, IHasColor, IHasOpacity
    {
        public Color Color { get; set; } = Color.White;
        public float Opacity { get; set; } = 1;
    }

    void AssertAt(float x) => Assert.Equal(x, lamp.Node.Position.X, 2);

    [Fact]
    public void TheEndOfTheFrameComesAfterItsTweens()
    {
        // -1 can't come from the tween, so it would show that the coroutine never got to its
        // second half. A tenth of the way to 10 is 1, which it sees only if the tween has moved in
        // the same frame.
        float seen = -1;
        IEnumerator<Wait> Look()
        {
            yield return Wait.EndOfFrame;
            seen = lamp.Node.Position.X;
        }
        lamp.Node.MoveTo(new(10, 0, 0), 1).Ease(Easing.Linear);
        lamp.Run(Look());
        world.Step(0.1f);
        Assert.Equal(1, seen, 3);
    }

    [Fact]
    public void MovesAfterItsDelayAndCallsAtTheEnd()
    {
        bool arrived = false;
        var tween = lamp.Node.MoveTo(new(10, 0, 0), 1).Delay(0.5f).Ease(Easing.Linear).Then(() => arrived = true);
        world.Run(0.4f);
        lamp.Node.Position = new(2, 0, 0); // the start is read after the delay
        // At 1 second the delay of 0.5 is over and half of the movement done: from 2 to 10 that is
        // 6. From 0 it would be 5.
        world.Run(0.6f);
        Assert.InRange(lamp.Node.Position.X, 5.8f, 6.2f);
        world.Run(0.6f);
        AssertAt(10);
        Assert.True(arrived && tween.IsDone);
    }

    [Fact]
    public void ANewerTweenTakesOver()
    {
        var old = lamp.Node.MoveTo(new(10, 0, 0), 1);
        var other = lamp.FadeTo(0, 1);
        world.Run(0.2f);
        // Takes the position over from the first tween, which is done from then on. The fading
        // concerns something else and runs on to its end.
        lamp.Node.MoveTo(Vector3.Zero, 0.3f);
        world.Run(1);
        AssertAt(0);
        Assert.True(old.IsDone && other.IsDone);
        Assert.Equal(0, lamp.Opacity);
    }

    [Fact]
    public void LoopsBackAndForthInStepWithTime()
    {
        // A round takes 2 seconds, one there and one back: 1.5 and 2.5 both give 5, and 3 gives
        // 10.
        lamp.Node.MoveTo(new(10, 0, 0), 1).Ease(Easing.Linear).BackAndForth().Loop();
        world.Run(1.5f);
        Assert.InRange(lamp.Node.Position.X, 4.8f, 5.2f);
        world.Run(1);
        Assert.InRange(lamp.Node.Position.X, 4.8f, 5.2f);
        world.Run(0.5f);
        Assert.InRange(lamp.Node.Position.X, 9.7f, 10);
    }

    [Fact]
    public void SequencesRunInOrderTogetherAndAgain()
    {
        var heard = new List<string>();
        // Next waits for what came before, With runs beside it. One round is: red at 0.5, there at
        // 1, waited at 2, back at 3.
        var sequence = Tween.Sequence(lamp)
            .Next(lamp.Node.MoveTo(new(10, 0, 0), 1).Then(() => heard.Add("there")))
            .With(lamp.ColorTo(new(1, 0, 0), 0.5f).Then(() => heard.Add("red")))
            .Wait(1)
            .Call(() => heard.Add("waited"))
            .Next(lamp.Node.MoveTo(Vector3.Zero, 1).Then(() => heard.Add("back")));
        // Two rounds in all make 6 seconds. The sequence's own Then comes once, after the last
        // round.
        sequence.Loop(2).Then(() => heard.Add("done"));
        world.Run(2.5f);
        Assert.Equal(["red", "there", "waited"], heard);
        world.Run(0.4f);
        Assert.False(sequence.IsDone);
        world.Run(3.2f);
        Assert.Equal(["red", "there", "waited", "back", "red", "there", "waited", "back", "done"], heard);
        AssertAt(0);
    }

    [Fact]
    public void RunningTweensAllocateNothing()
    {
        lamp.Node.MoveTo(new(10, 0, 0), 0.3f).BackAndForth().Loop();
        lamp.ColorTo(Color.Black, 0.3f).Loop();
        Tween.Sequence(lamp).Next(lamp.Node.ScaleTo(2, 0.1f)).Next(lamp.Node.ScaleTo(1, 0.1f)).Loop();
        // The name is written in full, as within this namespace Motion alone means the namespace.
        var motion = lamp.Node.Add<Engine.Motion>();
        (motion.What, motion.Style) = (MotionOf.Opacity, MotionStyle.Loop);
        // Lets every loop go round before measuring, so that what is made only at the beginning
        // isn't counted.
        world.Run(2);
        Assert.Equal(0, Allocations.Of(() => { for (int i = 0; i < 300; i++) world.Step(1 / 60f); }));
    }

    [Fact]
    public void EndsWithItsOwnerAndCanBeStoppedOrCompleted()
    {
        float last = 0;
        var gone = new Node("Gone").Add<Lamp>();
        Tween.Number(gone, 0, 1, 1, v => last = v);
        var killed = lamp.Node.MoveTo(new(10, 0, 0), 1).Then(() => Assert.Fail("a killed tween doesn't end"));
        world.Run(0.5f);
        gone.Node.Destroy();
        killed.Kill();
        // Both have been ended halfway, one by the end of its owner and one by Kill. Their values
        // must stay where they are, neither going on nor jumping to the end.
        float then = last, x = lamp.Node.Position.X;
        world.Run(1);
        Assert.Equal(then, last);
        AssertAt(x);
        bool called = false;
        // Complete sets the last value and calls Then before it returns; the world doesn't run in
        // between.
        lamp.Node.TurnTo(new(0, 270, 0), 5).Then(() => called = true).Complete();
        Assert.True(called);
        Assert.Equal(270, lamp.Node.Angles.Y, 2);
        // A tween that goes back and forth ends where it began, so completing it leaves the lamp
        // at x.
        lamp.Node.MoveTo(new(10, 0, 0), 1).BackAndForth().Complete();
        AssertAt(x);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void WhoKillsATweenFromWithinHearsNoMoreOfIt(bool isCompleted)
    {
        var calls = new List<string>();
        Tween number = null!, sequence = null!;
        // Kills itself while its last value is being set, which is just before Then would be
        // called. The sequence does the same in its first call, so neither its next call nor its
        // Then may follow.
        number = Tween.Number(lamp, 0, 1, 0.1f, value => { if (value == 1) number.Kill(); }).Then(() => calls.Add("number"));
        sequence = Tween.Sequence(lamp).Call(() => sequence.Kill()).Call(() => calls.Add("next")).Then(() => calls.Add("sequence"));
        // Goes through Complete as well as through the running world, since both ways make these
        // calls.
        if (isCompleted) foreach (var tween in new[] { number, sequence }) tween.Complete();
        world.Run(0.3f);
        Assert.Empty(calls);
    }

    [Fact]
    public void RealTimeTweensRunWhileTheGameStands()
    {
        world.Time.Scale = 0;
        lamp.Node.MoveTo(new(10, 0, 0), 0.5f);
        lamp.Node.ScaleTo(2, 0.5f).RealTime();
        world.Run(0.6f);
        AssertAt(0);
        Assert.Equal(2, lamp.Node.Scale.X, 3);
    }

    [Fact]
    public void AMotionPlaysForwardBackwardAndTogetherWithItsGroup()
    {
        int finished = 0;
        // Inactive until all is set, so that the motion doesn't begin with other values.
        var node = new Node("Door", active: false);
        var motion = node.Add<Engine.Motion>();
        (motion.What, motion.From, motion.To, motion.Seconds, motion.Ease, motion.Group) =
            (MotionOf.Position, new(1, 0, 0), new(3, 0, 0), 1, Easing.Linear, 4);
        motion.Finished.Add(() => finished++);
        node.Active = true;
        world.Step(0); // a frame without time doesn't end it
        Assert.Equal(1, node.Position.X);
        world.Run(0.5f);
        Assert.InRange(node.Position.X, 1.9f, 2.1f);
        world.Run(0.6f);
        Assert.Equal((3f, 1), (node.Position.X, finished));
        motion.PlayBackward();
        world.Run(1.1f);
        Assert.Equal((1f, 2), (node.Position.X, finished));
        // The start is meant in the direction last played: after running backward that is To, at
        // 3.
        motion.ResetToStart(); // it last ran backward, so it begins at its end
        Assert.Equal(3, node.Position.X);
        motion.Style = MotionStyle.BackAndForth;
        TimedMotion.PlayGroup(world.Scene, 4);
        Assert.True(motion.IsPlaying);
        world.Run(10.25f);
        Assert.InRange(node.Position.X, 1, 3);
        // Back and forth it goes on without end, so Finished keeps the two calls from forward and
        // backward.
        Assert.Equal(2, finished);
    }

    [Fact]
    public void AMotionTurnsRoundAtItsEndsHoweverItMeetsThem()
    {
        var motion = new Node("Swing").Add<Engine.Motion>();
        (motion.Seconds, motion.Ease, motion.Style) = (1, Easing.Linear, MotionStyle.BackAndForth);
        var seen = new List<float>();
        // The steps add up to 0.5, 1, 1.25, 2, 2.25 and 4.75 seconds. With 2 seconds for a round,
        // the last is 0.75 into the third, even though that step passes several ends at once.
        foreach (float seconds in new[] { 0.5f, 0.5f, 0.25f, 0.75f, 0.25f, 2.5f })
        {
            world.Step(seconds);
            seen.Add(motion.Progress);
        }
        Assert.Equal([0.5f, 1, 0.75f, 0, 0.25f, 0.75f], seen);
    }
}
