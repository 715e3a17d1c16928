/*
 * Draws a crowd of 900 swinging balls, 60 figures of 15 limbs each, and checks that a frame gets
 * by with nine draw calls and that further frames allocate nothing. The test hands Draw to
 * DrawnFrames.Run. Draw builds the scene with Crowd, then plays frames in which the limbs turn,
 * the world steps and the drawing runs between BeginFrame and EndFrame.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>60 figures of 15 parts that all move.</summary>
public sealed class CrowdDrawingTests
{
    const int Figures = 60, Parts = 15, Shapes = 3;

    [Fact]
    public void EqualPartsAreDrawnTogetherAndNothingIsAllocated()
    {
        var (calls, allocated) = DrawnFrames.Run(Draw);
        Assert.Equal(Shapes * 3, calls); // for shadows, surfaces and outlines
        Assert.Equal(0, allocated);
    }

    static (int Calls, long Allocated) Draw()
    {
        using var world = new World();
        var limbs = Crowd();
        DrawnFrames.Resize(new(64, 36));
        var drawing = world.Get<Drawing>();
        void Frames(int count)
        {
            for (int frame = 0; frame < count; frame++)
            {
                for (int i = 0; i < limbs.Length; i++) limbs[i].Rotation = Turn.About(Vector3.UnitX, 57 * MathF.Sin(frame * 0.1f + i));
                world.Step(1 / 60f);
                Window.BeginFrame();
                drawing.Draw();
                Window.EndFrame();
            }
        }
        // The first five frames go unmeasured, so whatever is created once on first use doesn't
        // count against the five that follow.
        Frames(5);
        long allocated = Allocations.Of(() => Frames(5));
        return (Window.DrawCalls, allocated);
    }

    static Node[] Crowd()
    {
        var eye = new Node("Camera") { Position = new(0, 9, -14) };
        eye.LookAt(new(0, 0, 2));
        eye.Add<Camera>();
        new Node("Sun") { Angles = new(50, 40, 0) }.Add<Sun>();
        var limbs = new List<Node>();
        for (int i = 0; i < Figures; i++)
        {
            var figure = new Node("Figure") { Position = new(i % 10 - 4.5f, 0, i / 10 * 1.5f) };
            for (int part = 0; part < Parts; part++)
            {
                var limb = new Node("Limb", figure) { Position = new(part % 3 * 0.2f - 0.2f, part * 0.12f, 0) };
                limbs.Add(limb);
                // Sizes repeat after three parts (0.2, 0.25, 0.3) while colors change with the
                // figure's column, so the nine expected calls also show that color doesn't split a
                // group.
                var (size, color) = (new Vector3(0.2f + part % Shapes * 0.05f), new Color(0.5f, 0.2f, 0.1f * (i % 10)));
                limb.Add<Part>(p => (p.Shape, p.Size, p.Color) = (PartShape.Ball, size, color));
            }
        }
        return [.. limbs];
    }
}
