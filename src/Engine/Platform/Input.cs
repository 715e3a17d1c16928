using System.Numerics;

namespace Engine;

/// <summary>
/// Pointer, keys, typed text and game pad as they stand in this frame.
/// The window feeds it; tests feed it by hand with the same calls, which take effect in the next frame.
/// </summary>
public sealed class Input : WorldService
{
    readonly Switches keys = new(352), pointerButtons = new(3), padButtons = new(18);
    readonly System.Text.StringBuilder typing = new();
    Vector2 nextPosition, nextWheel, nextLeftStick, nextRightStick;
    bool hasPosition, losesKeyboard;

    public override int Order => -1000;

    /// <summary>Where the pointer is, in pixels from the window's lower left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>How far the pointer went since the last frame.</summary>
    public Vector2 PointerMove { get; private set; }

    /// <summary>
    /// Whether the pointer was pressed again at the same spot before the player could see what the last press did. This ends when it is
    /// heard all the same, dragged, or held for longer than the second press of two.
    /// </summary>
    public bool IsHasty { get; set; }

    /// <summary>
    /// Says whether what the last press opens is still coming, or not yet at its place: what is done meanwhile waits a little for that.
    /// </summary>
    public Func<bool> IsAnswering { get; set; } = static () => false;

    /// <summary>
    /// Set by who puts something quite new on the screen: presses from before it could be seen were meant for what was there, and are lost.
    /// </summary>
    public bool HasNewScene { get; set; }

    /// <summary>
    /// Set by who opens a screen, or goes on to the next message on it: whoever presses the same spot again a moment later can't have read
    /// yet what lies there now.
    /// </summary>
    public bool HasOpened { get; set; }

    /// <summary>How far the wheel turned since the last frame; up and right are positive.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>What was typed since the last frame.</summary>
    public string Text { get; private set; } = "";

    /// <summary>What an input method composes and may yet change.</summary>
    public Composition Composition { get; set; } = Composition.None;

    /// <summary>The field that the player writes in, and where, as the interface tells the input method; null keeps that away.</summary>
    public (object Field, Vector2 Place)? Writing { get; set; }

    /// <summary>The sticks of the game pad, from -1 to 1; up and right are positive.</summary>
    public Vector2 LeftStick { get; private set; }
    public Vector2 RightStick { get; private set; }

    public bool IsDown(Key key) => keys.IsDown((int)key);
    public bool WasPressed(Key key) => keys.WasPressed((int)key);
    public bool WasReleased(Key key) => keys.WasReleased((int)key);

    public bool IsDown(PointerButton button) => pointerButtons.IsDown((int)button);
    public bool WasPressed(PointerButton button) => pointerButtons.WasPressed((int)button);
    public bool WasReleased(PointerButton button) => pointerButtons.WasReleased((int)button);

    /// <summary>Whether it is down, or was for a part of this frame.</summary>
    public bool IsPressing(PointerButton button) => IsDown(button) || WasPressed(button);

    public bool IsDown(PadButton button) => padButtons.IsDown((int)button);
    public bool WasPressed(PadButton button) => padButtons.WasPressed((int)button);
    public bool WasReleased(PadButton button) => padButtons.WasReleased((int)button);

    /// <summary>Presses or lets go a key, a button of the pointer or one of the game pad.</summary>
    public void Feed(Key key, bool down) => keys.Set((int)key, down);
    public void Feed(PointerButton button, bool down) => pointerButtons.Set((int)button, down);
    public void Feed(PadButton button, bool down) => padButtons.Set((int)button, down);

    /// <summary>Puts the pointer somewhere.</summary>
    public void FeedPointer(Vector2 position) => nextPosition = position;

    public void FeedWheel(Vector2 turn) => nextWheel += turn;

    /// <summary>Types some text.</summary>
    public void FeedText(ReadOnlySpan<char> text) => typing.Append(text);

    /// <summary>Takes back what was typed in this frame.</summary>
    public void DropText() => Text = "";

    /// <summary>Puts the sticks of the game pad somewhere.</summary>
    public void FeedSticks(Vector2 left, Vector2 right)
    {
        nextLeftStick = left;
        nextRightStick = right;
    }

    /// <summary>
    /// Whether keys are told. Everything is let go when it ends, since the release goes to another window; the pointer may press anew.
    /// </summary>
    public bool HasKeyboard
    {
        get;
        set
        {
            if (field && !value)
            {
                ReleaseAll();
                losesKeyboard = true;
            }
            field = value;
        }
    } = true;

    /// <summary>Whether the keyboard has gone in this frame: what ended with it, the player may not have meant to do.</summary>
    public bool HasLostKeyboard { get; private set; }

    /// <summary>Lets go of everything.</summary>
    public void ReleaseAll()
    {
        keys.ReleaseAll();
        pointerButtons.ReleaseAll();
        padButtons.ReleaseAll();
        nextLeftStick = nextRightStick = default;
    }

    protected internal override void BeforeFrame()
    {
        keys.TakeFrame();
        pointerButtons.TakeFrame();
        padButtons.TakeFrame();
        (HasLostKeyboard, losesKeyboard) = (losesKeyboard, false);
        PointerMove = hasPosition ? nextPosition - PointerPosition : default; // the first place is no move
        hasPosition = true;
        PointerPosition = nextPosition;
        (Wheel, nextWheel) = (nextWheel, default);
        LeftStick = nextLeftStick;
        RightStick = nextRightStick;
        if (typing.Length > 0)
        {
            Text = typing.ToString();
            typing.Clear();
        }
        else Text = "";
    }
}

/// <summary>Letters on their way to becoming text, and where the caret stands among them.</summary>
public sealed record Composition(string Text, int Caret)
{
    public static readonly Composition None = new("", 0);
}
