/*
 * Checks that a tick box and its words form one area to press, without a dead gap between them.
 */
using System.Numerics;

namespace Game.Tests.Ui;

public sealed class TickBoxTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("CheckBox")]
    [InlineData("Choice")]
    public void APressBetweenTheBoxAndItsWordsTicksIt(string part)
    {
        var toggle = new Template("ui/test/Tick", "Tick.tree", $"{part} \"同意\"").Build(UI.Tip.Node).Get<Toggle>()!;
        stage.Run();
        var (box, words) = (toggle.Node.Find("Box")!.Rect!.OnScreen, toggle.Node.Find("Text")!.Rect!.OnScreen);
        // Without a gap the press would hit one of the two, and the test would prove nothing.
        Assert.True(words.Min.X > box.Max.X, "nothing lies between them");
        var input = World.Current.Get<Input>();
        input.FeedPointer(new Vector2((box.Max.X + words.Min.X) / 2, box.Center.Y));
        // Press and release each get a run of their own, as a click consists of both.
        foreach (bool down in new[] { true, false })
        {
            input.Feed(PointerButton.Left, down);
            stage.Run();
        }
        Assert.True(toggle.On);
    }
}
