using Engine;
using OrvPlugin.Focus;

namespace Framework.Tests.Focus;

/// <summary>A screen of plain buttons that is played with keys; each click is noted by its button's name.</summary>
public abstract class FocusStage : IDisposable
{
    protected readonly World world = new();
    protected readonly Node top;
    protected readonly List<string> clicks = [];

    protected FocusStage()
    {
        world.Get<UiSystem>().WindowSize = new(1280, 720);
        top = new Node("Top");
        top.Add<UiRect>();
        top.Add<Canvas>();
    }

    protected static FocusManager Manager => FocusManager.Ins;
    protected static string? Focused => Manager.CurrentFocusItem?.Node.Name;

    public void Dispose() => world.Dispose();

    /// <summary>Puts the mark on the screen, once all its buttons are there, and lets the player see it.</summary>
    protected void Begin(float seconds = 0.4f)
    {
        Manager.Enable = true;
        world.Run(seconds);
    }

    protected Button MakeButton(string name, float x, float y, Node? parent = null)
    {
        var node = Place(new Node(name, parent ?? top), x, y, 60, 30);
        node.Add<TouchArea>();
        var button = node.Add<Button>();
        button.Clicked.Add(() => clicks.Add(name));
        return button;
    }

    protected static Node Place(Node node, float x, float y, float width, float height)
    {
        var rect = node.Rect ?? node.Add<UiRect>();
        (rect.SizeDelta, rect.AnchoredPosition) = (new(width, height), new(x, y));
        return node;
    }

    protected void Press(Key key, float seconds = 0.05f)
    {
        world.Get<Input>().Feed(key, true);
        world.Run(seconds);
        world.Get<Input>().Feed(key, false);
        world.Run(0.1f);
    }

    /// <summary>Presses one key after the other, and sees where each leads.</summary>
    protected void Walk(params (Key Key, string Target)[] steps)
    {
        foreach (var (key, target) in steps)
        {
            Press(key);
            Assert.Equal(target, Focused);
        }
    }
}
