/*
 * Shows each screen effect on the camera of one scene, both for sheets of pictures to look at and
 * for a test that compares pixels. The dictionary feeds both: its keys name the pictures and the
 * test cases, and its actions add an effect to a camera node and start it. Film builds the scene
 * and returns that node. An effect added to the dictionary is thus drawn and tested without
 * further code.
 */
using System.Numerics;
using Engine.Tests;

namespace Game.Tests.Effects;

/// <summary>Each effect on the picture of a camera, at a telling moment.</summary>
public sealed class ScreenEffectSheets
{
    static readonly Vector2 middle = new(0.5f);
    static readonly Curve rising = Curve.Parse("linear 0,0 1,1");

    /// <summary>
    /// Each action gets a fresh camera and has to leave the effect visible after 0.25 s, the moment
    /// at which both users take their picture.
    /// </summary>
    static readonly Dictionary<string, Action<Node>> effects = new()
    {
        ["MoxLuminance"] = eye => eye.Add<MoxLuminance>().saturation = 0.1f,
        ["MoxScreenColorNegative"] = eye => eye.Add<MoxScreenColorNegative>().Enabled = true,
        ["MoxScreenColorAdd"] = eye => eye.Add<MoxScreenColorAdd>().color = new(0.4f, 0.3f, 0.1f),
        ["MoxScreenColorMulti"] = eye => eye.Add<MoxScreenColorMulti>().color = new(0.5f, 0.38f, 0.64f),
        ["MoxRadialBlur"] = eye => eye.Add<MoxRadialBlur>().StartAnim(rising, 0.3f, 1, null, middle),
        ["MoxScreenExplore"] = eye => eye.Add<MoxScreenExplore>(ring => ring.amplitude = 0.035f).Exp(rising, middle, 1, 1),
        ["MoxScreenExploreIn"] = eye => eye.Add<MoxScreenExploreIn>(pull => (pull.R, pull.P, pull.Q) = (0.45f, 0.9f, 4)),
        ["ShockWaveEffect"] = eye => eye.Add<ShockWaveEffect>().EmitExplosionWave(new(0.45f, 0.35f), new()),
        ["ImageEff_Curve"] = eye => eye.Add<ImageEff_Curve>(grade => grade.Curve = Curve.Parse("0,0 140,0.25 255,1")),
        ["ImageEff_Wave"] = eye => eye.Add<ImageEff_Wave>().Radius = 0.22f,
        ["ImageEff_Wave_Twirl"] = eye => eye.Add<ImageEff_Wave_Twirl>(ring => (ring.Radius, ring.Angle) = (0.22f, 25)),
        ["ImageEff_Wave_ByCurve"] = eye => eye.Add<ImageEff_Wave_ByCurve>(),
    };

    public static TheoryData<string> Names => [.. effects.Keys];

    [Sheet]
    static void ScreenEffects(Studio studio)
    {
        foreach (var (name, start) in effects)
        {
            start(Film(studio.World));
            studio.Run(0.25f);
            studio.Shoot(name);
            // Clearing takes the camera with its effect away, so that the next picture shows one
            // effect alone.
            studio.Clear();
        }
    }

    [Theory, MemberData(nameof(Names))]
    public void EachChangesThePictureWithoutAGraphicsCard(string name)
    {
        Stage.OpenContent();
        // Both pictures have the same scene, size and time, so what differs comes from the effect.
        Shot plain = DrawnFrames.Draw(160, 90, world => Film(world), seconds: 0.25f);
        Shot changed = DrawnFrames.Draw(160, 90, world => effects[name](Film(world)), seconds: 0.25f);
        // Film has set the shared score, so it is worked out anew before the assertion, which
        // could otherwise leave the 80 to later tests.
        DeviceLevel.CalcDeviceScore();
        int others = 0;
        // Just the red channel is compared. Of 160 by 90 pixels, more than 1440 have to differ by
        // over 0.05, so faint noise or a small spot is not enough.
        for (int y = 0; y < plain.Height; y++)
            for (int x = 0; x < plain.Width; x++)
                if (MathF.Abs(plain[x, y].R - changed[x, y].R) > 0.05f) others++;
        Assert.True(others > plain.Width * plain.Height / 10, $"only {others} pixels are different");
    }

    static Node Film(World world)
    {
        // The effects don't work on a device with a low score, so the outcome must not depend on
        // the machine that runs the test.
        DeviceLevel.Score = 80;
        world.Get<Drawing>().Quality = Quality.Low;
        return Template.Build("scenes/Hall")!.GetBelow<Camera>()!.Node;
    }
}
