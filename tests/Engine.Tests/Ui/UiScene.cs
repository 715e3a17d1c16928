/*
 * Gives UI tests a world with a canvas, and helpers that feed input and then run frames of a
 * sixtieth of a second. Click goes through Press and Release, and these through MoveTo and Step,
 * so each part of a gesture gets a frame of its own. Buttons made here write what happens to them
 * into Calls, which tests compare in order.
 */
using System.Numerics;

namespace Engine.Tests.Ui;

/// <summary>A canvas of 1280 x 720 with a pointer moved by hand. Places are units from the canvas's middle.</summary>
public abstract class UiScene : IDisposable
{
    protected readonly World World = new();
    protected readonly Node Root;
    protected readonly UiSystem Ui;
    protected readonly Input Input;
    protected readonly List<string> Calls = [];

    protected UiScene()
    {
        (Ui, Input) = (World.Get<UiSystem>(), World.Get<Input>());
        Root = new("Canvas");
        Root.Add<UiRect>();
        Root.Add<Canvas>();
    }

    public virtual void Dispose() => World.Dispose();

    /// <summary>Makes a node with a rectangle around a place in its parent.</summary>
    protected UiRect Make(string name, float x, float y, float width, float height, Node? parent = null) =>
        new Node(name, parent ?? Root).Add<UiRect>(r => (r.AnchoredPosition, r.SizeDelta) = (new(x, y), new(width, height)));

    protected void Step(int frames = 1) { while (frames-- > 0) World.Step(1 / 60f); }

    protected void MoveTo(float x, float y)
    {
        // The pointer counts from the window's corner, hence the half window added. Units are
        // taken as pixels, which holds while the canvas's scale is 1.
        Input.FeedPointer(new Vector2(x, y) + Ui.WindowSize / 2);
        Step();
    }

    protected void Press(float x, float y)
    {
        // The pointer arrives a frame before the button goes down.
        MoveTo(x, y);
        Input.Feed(PointerButton.Left, true);
        Step();
    }

    protected void Release()
    {
        Input.Feed(PointerButton.Left, false);
        Step();
    }

    protected void Click(float x, float y)
    {
        Press(x, y);
        Release();
    }

    protected Button MakeButton(string name, float x, float y, float width, float height, Node? parent = null)
    {
        var node = Make(name, x, y, width, height, parent).Node;
        node.Add<TouchArea>();
        var button = node.Add<Button>();
        button.Pressed.Add(() => Calls.Add($"{name} pressed"));
        button.Released.Add(() => Calls.Add($"{name} released"));
        button.Clicked.Add(() => Calls.Add($"{name} clicked"));
        return button;
    }
}
