/*
 * Checks a camera's geometry against points whose place is known, and its pictures against each
 * other. ToScreen and RayThrough must agree for whole and partial areas, with and without
 * perspective; a picture filmed in parts must match the one filmed at once; and a SightWatcher
 * must be told rightly whether it can be seen. Only the test of the parts draws and reads pixels,
 * which is why it runs inside DrawnFrames.Run.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class CameraTests
{
    [Theory]
    [InlineData(0, 0, 0, 0, 1, 1)]      // whole screen
    [InlineData(0, 0.5f, 0.25f, 0, 0.5f, 0.5f)] // a part of it
    [InlineData(8, 0, 0, 0, 1, 1)]      // without perspective
    public void ScreenPointsAndRaysMatch(float flatHeight, float turn, float left, float bottom, float width, float height)
    {
        using var world = new World();
        world.Get<Drawing>().ScreenSize = new(800, 400);
        var camera = new Node("Camera") { Position = new(1, 2, -10), Angles = new(0, turn * 90, 0) }.Add<Camera>();
        (camera.FlatHeight, camera.Area) = (flatHeight, new(left, bottom, width, height));
        // A point straight ahead falls in the middle of the camera's area. In the second case that
        // is 800 * (0.25 + 0.25) = 400 across and 400 * 0.25 = 100 up, counted from below; Z is
        // the distance ahead.
        var ahead = camera.Node.WorldPosition + camera.Node.Forward * 6;
        var middle = camera.ToScreen(ahead);
        Assert.Equal(800 * (left + width / 2), middle.X, 0.01);
        Assert.Equal(400 * (bottom + height / 2), middle.Y, 0.01);
        Assert.Equal(6, middle.Z, 0.001);

        var point = ahead + camera.Node.Right * 1.5f + camera.Node.Up * 0.7f;
        var place = camera.ToScreen(point);
        Assert.True(place.X > middle.X && place.Y > middle.Y, "right and up on the screen are right and up in the world");
        var (from, way) = camera.RayThrough(new(place.X, place.Y));
        // With a direction of length 1, the length of the cross product is the point's distance
        // from the ray. The dot product below rules out a ray that leads backwards.
        float off = Vector3.Cross(point - from, way).Length();
        Assert.True(off < 0.01f && Vector3.Dot(way, camera.Node.Forward) > 0, $"the ray misses the point by {off}");
        Assert.True(camera.ToScreen(camera.Node.WorldPosition - camera.Node.Forward).Z < 0);
    }

    [Theory, InlineData(0), InlineData(8)]
    public void APictureThatIsFilmedInPartsHasNoSeams(float flatHeight) => DrawnFrames.Run(() =>
    {
        const int side = 240, rows = 4, rounding = 12;
        ComponentKinds.Add(typeof(LitCourt).Assembly); // the ground that figures bring along
        using var world = new World();
        var camera = new Template("scene", "scene.tree", """
            Node
              Camera at=0,2,-9
              Sky
              Sun turn=40,30,0 shadow=0
              models/hero/LingXiao turn=0,180,0 scale=2
            """).Build().GetBelow<Camera>()!;
        camera.FlatHeight = flatHeight;
        var whole = Film(static camera => camera.FilmOnce());
        var parts = Film(static camera => { for (int part = 0; part < rows * rows; part++) camera.FilmPart(part, rows); });
        // Bytes are compared one by one: a difference of up to 12 passes as rounding, and one byte
        // in 500 may be further off.
        int others = whole.Zip(parts).Count(static pixel => Math.Abs(pixel.First - pixel.Second) > rounding);
        Assert.InRange(others, 0, whole.Length / 500);
        // Two empty pictures would agree as well.
        Assert.True(whole.Distinct().Count() > 50, "nothing was filmed");
        return true;

        byte[] Film(Action<Camera> film)
        {
            camera.Target = new(side, side, fineness: 1);
            film(camera);
            byte[] pixels = camera.Target.ReadPixels();
            camera.Target.Release();
            return pixels;
        }
    });

    [Theory]
    [InlineData(0, 0, 50, true), InlineData(0, 0, 56, false), InlineData(1, 0, 56, true)] // only one layer has so short a reach
    [InlineData(0, 40, 30, false), InlineData(0, 0, -6, false)] // aside, and behind
    public void WhatACameraDoesntDrawIsOutOfSight(int layer, float aside, float ahead, bool isSeen)
    {
        using var world = new World();
        world.Get<Drawing>().ScreenSize = new(800, 400);
        // Layer 0 reaches 50: with a radius of 4, a watcher at 56 begins at 52 and is out of
        // sight. The other entries stay 0, which sets no limit, as layer 1 is seen at 56.
        var reach = new float[32];
        reach[0] = 50;
        new Node("Camera").Add<Camera>().LayerReach = reach;
        var watcher = new Node("Far") { Position = new(aside, 0, ahead), Layer = layer }.Add<SightWatcher>(static its => its.Radius = 4);
        world.Step(0.1f);
        world.Step(0.1f);
        Assert.Equal(isSeen, watcher.IsSeen);
    }
}
