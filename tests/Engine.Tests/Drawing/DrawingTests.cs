using System.Numerics;

namespace Engine.Tests;

public sealed class DrawingTests
{
    [Fact]
    public void TheLegendSceneIsDrawn()
    {
        DrawnFrames.Draw(1280, 720, world => LegendScene.Build(world), Environment.GetEnvironmentVariable("LEGEND_PICTURE"));
    }
}
