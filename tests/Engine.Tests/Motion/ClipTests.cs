/*
 * Reads clips from short texts and checks how a part is turned at chosen times. Angles does the
 * playing: it puts a clip on a new figure and applies a single moment of it, so no measurement
 * depends on an earlier one. Poses, mirroring, lag and repeated poses are tested in this way,
 * while mistakes are tested by the line that the exception names.
 */
using System.Numerics;

namespace Engine.Tests.Motion;

public sealed class ClipTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    internal static Clip Read(string text) => Clip.Read("test/clip", "clip.clip", text);

    /// <summary>How a part is turned when a figure plays the clip up to a time.</summary>
    static Vector3 Angles(Clip clip, string part, float time)
    {
        var figure = new Node("Figure");
        var moved = new Node(part, figure);
        var animator = figure.Add<Animator>();
        animator.Clip = clip;
        // Play takes a share of the clip and not seconds, hence the division. The step of 0 then
        // applies the pose without moving time on.
        animator.Play(clip.Name, time / clip.Length);
        animator.Step(0);
        return moved.Angles;
    }

    /// <summary>
    /// Compares by the difference of turns, so that 330 and -30 degrees count as the same.
    /// </summary>
    static void AssertTurned(float expected, Vector3 angles) =>
        Assert.True(MathF.Abs(Turn.Difference(expected, angles.X)) < 0.5f, $"expected {expected}, got {angles}");

    [Fact]
    public void PosesLeadSmoothlyFromOneToTheNext()
    {
        var clip = Read("clip seconds=1\n0 Arm=0\n0.5 Arm=40\n1 Arm=0\n");
        AssertTurned(40, Angles(clip, "Arm", 0.5f));
        AssertTurned(20, Angles(clip, "Arm", 0.25f));
        // At an even pace it would be 4 degrees by then, so less than 2 shows the slow start.
        Assert.InRange(Angles(clip, "Arm", 0.05f).X, 0.1f, 2); // begins gently
    }

    [Fact]
    public void AClipThatWasNotPlayedForLongPlaysAsBefore()
    {
        var clip = Read("clip seconds=1 loop\n0 Arm=0\n0.3 Arm=40\n0.7 Arm=-25\n");
        // The last time lies between the final pose at 0.7 and the begin of the next round, so the
        // way back is compared too.
        float[] times = [0, 0.2f, 0.5f, 0.9f];
        var before = Array.ConvertAll(times, time => Angles(clip, "Arm", time));
        for (int i = 0; i < 12; i++)
        {
            Clip.Forget(); // it was played
            // The second call comes with no playing in between, unlike the first. The angles
            // afterwards must equal the first ones exactly.
            Clip.Forget();
            Assert.Equal(before, Array.ConvertAll(times, time => Angles(clip, "Arm", time)));
        }
    }

    [Fact]
    public void AMirroredClipExchangesTheSidesInItsSecondHalf()
    {
        // Only the first half is written. Half a second later the left leg has the right one's
        // pose, with X kept and Y turned round: -30,10 becomes -30,-10. The call at 0 likewise
        // comes again at 0.5.
        var clip = Read("clip seconds=1 mirrored\n0 LegR=-30,10,0 LegL=30 call=Step\n0.25 Leg*=0\n");
        AssertTurned(-30, Angles(clip, "LegL", 0.5f));
        AssertTurned(30, Angles(clip, "LegR", 0.5f));
        Assert.Equal(-10, Turn.Difference(0, Angles(clip, "LegL", 0.5f).Y), 1);
        AssertTurned(-30, Angles(clip, "LegR", 1));
        Assert.Equal([0f, 0.5f], clip.Events.Select(e => e.Time));
    }

    [Fact]
    public void APoseCanBeRepeatedWithChangesAndPartsCanLagBehind()
    {
        // "Arm*" sets both sides, with Z turned round for the left. "pose=0" takes over the pose
        // of time 0, and only ArmL is changed after it. Hair lags by 0.1 seconds, so at 0.5 it
        // shows what is due at 0.4: 50 * 0.4 / 0.5 = 40.
        var clip =
            Read("clip seconds=1\nlag Hair=0.1\n0 Arm*=10,0,20 Hair=0\n0.5 ease=linear ArmR=50,0,20 Hair=50\n1 pose=0 ArmL=30,0,-20");
        AssertTurned(10, Angles(clip, "ArmR", 1));
        AssertTurned(30, Angles(clip, "ArmL", 1));
        Assert.Equal(-20, Turn.Difference(0, Angles(clip, "ArmL", 0).Z), 1);
        AssertTurned(30, Angles(clip, "ArmR", 0.25f));
        AssertTurned(40, Angles(clip, "Hair", 0.5f));
    }

    /// <summary>
    /// Empty lines count, as the second case shows, and a mistake in a continued line is told with
    /// that line and not with the one where the pose began.
    /// </summary>
    [Theory]
    [InlineData("0 Arm=3", 1)]
    [InlineData("clip seconds=1\n\n2 Arm=3", 3)]
    [InlineData("clip seconds=1\n0 arm=3", 2)]
    [InlineData("clip seconds=1\n0 Arm=x", 2)]
    [InlineData("clip seconds=1\n0 Arm.grow=2", 2)]
    [InlineData("clip seconds=1\n0 Arm=1\n  ease=odd", 3)]
    [InlineData("clip seconds=1 fast", 1)]
    [InlineData("clip seconds=1\n0 pose=0.3", 2)]
    public void MistakesAreToldWithTheirLine(string text, int line) =>
        Assert.Equal(line, Assert.Throws<ContentException>(() => Read(text)).Line);
}
