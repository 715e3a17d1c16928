/*
 * Builds the gallery template under the dialog node, lets the world run for 0.2 seconds, then
 * draws one frame by hand and yields the draw calls read after its end, with a goal of at most 20.
 */
using Engine;
using Engine.Tests;
using Game.Tests.Ui;
using GameUI;

namespace Bench;

/// <summary>The gallery of the theme, which holds every part that screens are made of.</summary>
sealed class FullScreenRow : Measurement
{
    public override IEnumerable<Line> Measure()
    {
        int calls = DrawnFrames.Run(static () =>
        {
            using var world = new World();
            _ = new Stage(world);
            Template.Build("ui/gallery/Gallery", UI.Dialog.Node);
            world.Run(0.2f);
            Window.BeginFrame();
            world.Get<Drawing>().Draw();
            Window.EndFrame();
            return Window.DrawCalls;
        });
        yield return new("  draw calls of a full screen", $"{calls}", "", calls, "", Goal.AtMost, 20);
    }
}
