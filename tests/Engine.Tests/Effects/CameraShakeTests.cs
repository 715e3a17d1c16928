/*
 * Checks that a shake swings the camera and the canvases for its time and then leaves them exactly
 * at rest. The tests step the world by hand and look at positions and offsets between steps, where
 * a pause, a moved camera, a closed canvas or a failing callback may get in the way.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class CameraShakeTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// One shake is a full circle at Speed radians a second, so 3 shakes at 50 last 3 * 6.283 / 50
    /// = 0.377 seconds. At half the game's speed they last twice as long, unless GameTime is off.
    /// </summary>
    [Theory]
    [InlineData(3, 50, 1, true, 0.377f)]
    [InlineData(1, 20, 1, true, 0.314f)]
    [InlineData(3, 50, 0.5f, true, 0.754f)]  // slowed with the game
    [InlineData(3, 50, 0.5f, false, 0.377f)] // or not
    public void ACameraSwingsWeakerAndWeakerAndComesToRest(int shakes, float speed, float scale, bool gameTime, float lasts)
    {
        var camera = new Node("Camera") { Position = new(1, 2, 3) }.Add<Camera>();
        var canvas = new Node("Canvas").Add<Canvas>();
        world.Time.Scale = scale;
        float ended = 0, now = 0, farthest = 0, atEnd = 0, ui = 0;
        CameraShake.Shake(world, new() { Shakes = shakes, Speed = speed, Distance = 0.2f, Decay = 0.6f, UiFactor = 1, GameTime = gameTime },
            () => ended = now);
        // One second outlasts the longest case of 0.754, so the loop sees the end of the shake and
        // the rest after it.
        while (now < 1)
        {
            now += 1 / 120f;
            world.Step(1 / 120f);
            float off = Vector3.Distance(camera.Node.Position, new(1, 2, 3));
            farthest = MathF.Max(farthest, off);
            // With 3 shakes the last one begins after two thirds of the time. With a single shake
            // this covers all of it, so the check below leaves that case out.
            if (now > lasts * (shakes - 1f) / shakes) atEnd = MathF.Max(atEnd, off);
            ui = MathF.Max(ui, canvas.Offset.Length());
        }
        Assert.Equal(lasts, ended, 0.02);
        Assert.InRange(farthest, 0.15f, 0.2001f);
        if (shakes > 1) Assert.InRange(atEnd, 0.01f, 0.05f);
        Assert.InRange(ui, 1, 20.01f);
        Assert.Equal((new Vector3(1, 2, 3), Vector2.Zero), (camera.Node.Position, canvas.Offset));
    }

    [Fact]
    public void WhoeverMovesTheCameraIsNotDisturbed()
    {
        var camera = new Node("Camera").Add<Camera>();
        CameraShake.Shake(world, new() { Shakes = 3 });
        CameraShake.Shake(world, new() { Shakes = 5, Speed = 70 });
        for (int i = 0; i < 60; i++)
        {
            world.Step(1 / 60f);
            // The second shake lasts 5 * 6.283 / 70 = 0.45 seconds and is still running here,
            // after 0.18. When it ends, it mustn't bring back the old place.
            if (i == 10) camera.Node.Position = new(9, 0, 0); // between two frames
        }
        Assert.Equal(new Vector3(9, 0, 0), camera.Node.Position);
    }

    [Fact]
    public void TheInterfaceStandsStraightInAPauseAndShakesOnAfterIt()
    {
        new Node("Camera").Add<Camera>();
        var canvas = new Node("Canvas").Add<Canvas>();
        CameraShake.Shake(world, new() { Shakes = 3, UiFactor = 1 });
        world.Step(1 / 60f);
        var shaken = canvas.Offset;
        world.Time.Scale = 0;
        world.Step(1 / 60f);
        var paused = canvas.Offset;
        world.Time.Scale = 1;
        world.Step(1 / 60f);
        Assert.NotEqual(default, shaken);
        Assert.Equal(default, paused);
        Assert.NotEqual(default, canvas.Offset);
    }

    [Fact]
    [Logs("of the test")]
    public void TheInterfaceStandsStraightAgainWhateverHappensMeanwhile()
    {
        new Node("Camera").Add<Camera>();
        Canvas closed = new Node("Closed").Add<Canvas>(), open = new Node("Open").Add<Canvas>();
        CameraShake.Shake(world, new() { Shakes = 3, UiFactor = 1 }, static () => throw new InvalidOperationException("of the test"));
        world.Step(1 / 60f);
        Assert.NotEqual(default, closed.Offset);
        // Switched off in the middle of the shake, this canvas must still be straight when it
        // returns, though the callback throws at the end.
        closed.Node.Active = false;
        world.Run(1);
        closed.Node.Active = true;
        Assert.Equal((default, default), (closed.Offset, open.Offset));
    }
}
