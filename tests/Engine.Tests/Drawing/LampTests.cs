/*
 * Checks that the lighting of a street with 18 lamps stays steady while the camera moves and when
 * a flash is added. Each test films the street through Film, which reduces a picture to a grid of
 * brightness values, and compares the grids place by place.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class LampTests
{
    const int Width = 160, Height = 90, Cell = 10;

    /// <summary>Or whole squares would light up before whoever walks there: a street has more lamps than a camera takes.</summary>
    [Fact]
    public void NoLampGoesOnOrOffAtOnceWhileTheCameraGlides() => DrawnFrames.Run(static () =>
    {
        const float step = 0.1f, way = 7;
        DrawnFrames.Resize(new(Width, Height));
        using var world = new World();
        var eye = BuildStreet();
        float[] last = Film(world);
        for (float gone = 0; gone < way; gone += step)
        {
            eye.Position += new Vector3(step, 0, 0);
            float[] now = Film(world);
            // The largest change at a single place, since an average would hide one lamp that
            // jumps.
            float change = now.Zip(last, static (one, other) => MathF.Abs(one - other)).Max();
            Assert.True(change < 0.12f, $"after {gone:0.0} m a place changes by {change:0.00}");
            // Keeps the test from passing on pictures that are steady because they are dark.
            Assert.InRange(now.Average(), 0.75f, 1);
            last = now;
        }
        return true;
    });

    /// <summary>Or parts of a fight's scene would go dark with each blow, though a street has more lamps than a camera takes.</summary>
    [Fact]
    public void AFlashDimsNoLamp() => DrawnFrames.Run(static () =>
    {
        const float at = 4.5f;
        DrawnFrames.Resize(new(Width, Height));
        using var world = new World();
        BuildStreet().Position += new Vector3(at, 0, 0);
        float[] before = Film(world);
        new Node("Blow") { Position = new(at, 1, 0) }.Add<Lamp>(static lamp => lamp.Reach = 12).Node.Add<Flash>();
        // The sign is kept: the largest value shows that the flash lights something, the smallest
        // that no place lost more than 0.01.
        float[] changes = [.. Film(world).Zip(before, static (now, last) => now - last)];
        Assert.True(changes.Max() > 0.05f, "it lights nothing");
        Assert.InRange(changes.Min(), -0.01f, 1);
        return true;
    });

    static Node BuildStreet()
    {
        var eye = new Node("Camera") { Position = new(0, 9, -14) };
        eye.LookAt(new(0, 0, 2));
        eye.Add<Camera>(static camera => (camera.Backdrop, camera.Background) = (Backdrop.Color, Color.Black));
        new Node("Night").Add<Sun>(static sun => sun.Strength = 0);
        new Node("Ground").Add<Part>(static part => (part.Shape, part.Size) = (PartShape.Box, new(200, 0.1f, 60)));
        for (int i = 0; i < 18; i++)
        {
            // Integer division pairs the lamps: nine places along x from -20 to 36, each with one
            // lamp at z -4 and one at z 5.
            var place = new Vector3(i / 2 * 7 - 20, 2.5f, i % 2 * 9 - 4);
            // Without flicker, two pictures differ through the camera or the flash and not through
            // the lamps' own play.
            new Node("Lamp") { Position = place }.Add<Lamp>(static lamp => (lamp.Reach, lamp.Flicker) = (8, 0));
        }
        return eye;
    }

    static float[] Film(World world)
    {
        world.Step(0);
        var shot = DrawnFrames.Take(world);
        // Takes the red of one pixel per cell, row by row: 9 rows of 16 give 144 values, in the
        // same order for each picture.
        return [.. from y in Enumerable.Range(0, Height / Cell)
            from x in Enumerable.Range(0, Width / Cell)
            select shot[x * Cell, y * Cell].R];
    }
}
