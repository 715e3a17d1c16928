/*
 * Checks that a click fed whole between two frames presses a debug window's button once and
 * doesn't reach the UI button behind it. The first drawn frame tells where the button lies, the
 * second has the pointer over it, and only then are press and release fed together.
 */
using ImGuiNET;

namespace Engine.Tests.Platform;

public sealed class DebugWindowsTests
{
    [Fact]
    public void AClickWithinOneFramePressesAButtonAndNothingBehindIt() => Assert.Equal((1, 0), DrawnFrames.Run(static () =>
    {
        DrawnFrames.Resize(new(320, 180));
        using var world = new World();
        var (windows, input, presses, button) = (world.Get<DebugWindows>(), world.Get<Input>(), 0, default(System.Numerics.Vector2));
        int pressesBehind = 0;
        var screen = new Node().Add<UiRect>().Node;
        screen.Add<Canvas>();
        screen.Add<TouchArea>();
        screen.Add<Button>().Clicked.Add(() => pressesBehind++);
        windows.Shown = true;
        windows.Add("Test", () =>
        {
            if (ImGui.Button("Again")) presses++;
            button = (ImGui.GetItemRectMin() + ImGui.GetItemRectMax()) / 2;
        });
        Draw();
        // ImGui counts y from the top, the input from the bottom: with a height of 180, a button
        // at 30 is pointed at with 150.
        input.FeedPointer(button with { Y = Window.Size.Y - button.Y });
        Draw();
        input.Feed(PointerButton.Left, true);
        input.Feed(PointerButton.Left, false);
        for (int frame = 0; frame < 4; frame++) Draw();
        return (presses, pressesBehind);

        void Draw()
        {
            world.Step(0.1f);
            Window.BeginFrame();
            windows.Draw();
            Window.EndFrame();
        }
    }));
}
