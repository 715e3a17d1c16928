using Engine;

namespace OrvPlugin.Focus;

/// <summary>
/// What a remote control has a key for, and does the same on a keyboard or a game pad. Whoever hears one of these keys asks here, or
/// players with a pad would be left out.
/// </summary>
public sealed class RemoteKey
{
    public static readonly RemoteKey
        Left = new([Key.Left], PadButton.Left), Right = new([Key.Right], PadButton.Right),
        Up = new([Key.Up], PadButton.Up), Down = new([Key.Down], PadButton.Down),
        Confirm = new([Key.Enter, Key.PadEnter], PadButton.FaceDown), Back = new([Key.Escape, Key.Pause], PadButton.FaceRight),
        Home = new([Key.Home], PadButton.Guide), Menu = new([Key.Menu, Key.RightControl], PadButton.Start);

    static readonly RemoteKey[] all = [Left, Right, Up, Down, Confirm, Back, Home, Menu];

    readonly Key[] keys;
    readonly PadButton button;

    RemoteKey(Key[] keys, PadButton button)
    {
        this.keys = keys;
        this.button = button;
    }

    public static bool IsAnyDown(Input input)
    {
        foreach (var key in all) if (key.IsDown(input)) return true;
        return false;
    }

    public static bool IsAnyPressing(Input input)
    {
        foreach (var key in all) if (key.IsPressing(input)) return true;
        return false;
    }

    public bool IsDown(Input input)
    {
        foreach (var key in keys) if (input.IsDown(key)) return true;
        return input.IsDown(button);
    }

    public bool WasPressed(Input input)
    {
        foreach (var key in keys) if (input.WasPressed(key)) return true;
        return input.WasPressed(button);
    }

    /// <summary>Whether it is down, or was for a part of this frame.</summary>
    public bool IsPressing(Input input) => IsDown(input) || WasPressed(input);

    /// <summary>Whether somebody has let it go. What another window coming forward has ended was no press.</summary>
    public bool WasReleased(Input input)
    {
        if (input.HasLostKeyboard) return false;
        foreach (var key in keys) if (input.WasReleased(key)) return true;
        return input.WasReleased(button);
    }
}
