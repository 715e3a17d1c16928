/*
 * Checks when the screen effects of a camera work, how long they last and that they let go of a
 * destroyed scene. The constructor opens the content, sets a sufficient device score and builds
 * the camera with its effects; tests then reach these through static members such as instance and
 * ins. Both the score and these members are shared state, so every test makes its own world, and
 * Dispose ends it and works the score out anew. The world has to exist before the camera is built.
 */
using System.Numerics;

namespace Game.Tests.Effects;

public sealed class ScreenEffectTests : IDisposable
{
    static readonly Curve rising = Curve.Parse("linear 0,0 1,1");
    static readonly Vector2 middle = new(0.5f);

    readonly World world = new();
    readonly Node camera;

    public ScreenEffectTests()
    {
        Stage.OpenContent();
        DeviceLevel.Score = 80;
        camera = Template.Build("parts/EffectCamera")!;
    }

    public void Dispose()
    {
        world.Dispose();
        DeviceLevel.CalcDeviceScore();
    }

    [Fact]
    public void NoneWorksUntilItIsAskedFor() => Assert.DoesNotContain(camera.AllBelow<ImageEff>(), effect => effect.IsWorking);

    [Fact]
    public void TheBlurFollowsItsCurveAndTargetThenHoldsAndEnds()
    {
        var target = new Node("Target") { Position = new(1, 0, 5) };
        // The curve runs for 1 s and the whole effect for 2 s; the center given last is used when
        // there is no target.
        MoxRadialBlur.StartAnimation(rising, 1, 2, target, middle);
        var blur = MoxRadialBlur.instance!;
        world.Run(0.5f);
        Assert.Equal(0.5f, blur.strength, 0.03);
        Assert.True(blur.center.X > 0.6f);

        target.Destroy();
        world.Run(1);
        // At 1.5 s the curve is over and its last value holds. With the target destroyed, the
        // center goes back to the given middle.
        Assert.Equal((true, 1, middle), (blur.IsWorking, blur.strength, blur.center));
        world.Run(0.6f);
        Assert.False(blur.IsWorking);
    }

    /// <summary>
    /// Calls without a camera must do nothing; of the two, the blur is the one that logs a message.
    /// </summary>
    [Fact, Logs("radial blur Instance is null")]
    public void TheyAreForgottenWithTheirScene()
    {
        camera.Destroy();
        MoxScreenExplore.Explore(rising, middle, 1, 1);
        MoxRadialBlur.StartAnimation(rising, 1, 1, null, middle);
        Assert.Null(MoxLuminance.ins);
    }

    [Fact]
    public void RingsEndByThemselvesAndBeginAnew()
    {
        var wave = camera.Add<ImageEff_Wave_ByCurve>();
        for (int round = 0; round < 2; round++)
        {
            wave.Enabled = true;
            MoxScreenExplore.Explore(rising, middle, 0.75f, rangeMulti: 3);
            world.Run(0.5f);
            // At 0.5 of 0.75 s the curve stands at two thirds, and times 3 that is a range of 2.
            Assert.Equal(2, MoxScreenExplore.instance!.range, 0.1);
            Assert.True(wave.IsWorking);
            world.Run(0.3f);
            Assert.False(wave.IsWorking || MoxScreenExplore.instance.IsWorking);
        }
    }

    [Theory]
    [InlineData(1, 0, 1.5f)]
    [InlineData(1, 1, 2.5f)] // its delay counts once
    [InlineData(5, 0, 1.5f)] // the fifth, which would last longer, finds no room
    public void ShockWavesWorkForAsLongAsOneLives(int count, float delay, float seconds)
    {
        var effect = ShockWaveEffect.ins!;
        // There is room for four waves. The fifth would last 9 s, so if it were taken in, the
        // effect would still be working at the end.
        for (int i = 0; i < count; i++) effect.EmitExplosionWave(middle, new() { m_Delay = delay, m_Duration = i < 4 ? 1.5f : 9 });
        world.Run(seconds - 0.1f);
        Assert.True(effect.IsWorking);
        world.Run(0.2f);
        Assert.False(effect.IsWorking);
    }

    [Fact]
    public void AWeakDeviceDoesWithoutAndKeepsNoWavesWaiting()
    {
        var effect = ShockWaveEffect.ins!;
        DeviceLevel.Score = 49;
        MoxLuminance.ins!.Enabled = true;
        // Four waves of 9 s would fill all the places. Had they been kept while the score was 49,
        // the effect would still be working after the 1.6 s below.
        for (int i = 0; i < 4; i++) effect.EmitExplosionWave(middle, new() { m_Duration = 9 });
        Assert.False(effect.IsWorking || MoxLuminance.ins.IsWorking);

        // At 50 the effects work again, so this marks the lowest score that is enough.
        DeviceLevel.Score = 50;
        effect.EmitExplosionWave(middle, new());
        world.Run(1.6f);
        Assert.False(effect.IsWorking);
    }

    /// <summary>
    /// Stands in for a camera script that follows someone, so that the test can choose whom.
    /// </summary>
    sealed class Follower : Component, IFollowingCamera
    {
        public Node? Followed { get; set; }
    }

    [Fact]
    public void TheShadowsKeepToTheirTargetOrElseToTheCameras()
    {
        Node hero = new("Hero") { Position = new(3, 0, 4) }, other = new("Other") { Position = new(-8, 0, 0) };
        camera.Add<Follower>().Followed = hero;
        var shadow = new Node("Shadow").Add<ProjectorShadow>(made => made.Offset = Vector3.UnitZ);
        ProjectorShadow.Ins!.SetTarget(other);
        world.Run(0.1f);
        Assert.Equal(new(-8, 0, 1), shadow.Node.WorldPosition);
        other.Destroy();
        world.Run(0.1f);
        // With its own target gone, the shadow takes the one that the camera follows: 3,0,4 plus
        // the offset of 1 along z.
        Assert.Equal(new(3, 0, 5), shadow.Node.WorldPosition);
    }
}
