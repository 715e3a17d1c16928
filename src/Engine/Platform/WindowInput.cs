using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Hands what the open window has heard from its devices to <see cref="Input"/>.</summary>
public static class WindowInput
{
    const float StickRest = 0.15f;
    static readonly Key[] keys = Enum.GetValues<Key>();
    static readonly PadButton[] padButtons = Enum.GetValues<PadButton>();
    static bool padSeen;

    /// <summary>Reads the devices; the window calls it once, right before each step of its world.</summary>
    public static void Read(Input input)
    {
        input.HasKeyboard = Raylib.IsWindowFocused();
        if (input.HasKeyboard) ReadPad(input);
        if (OperatingSystem.IsWindows()) WindowMessages.Read(input);
        else if (!OperatingSystem.IsLinux() || !WindowListener.Read(input, Raylib.GetScreenHeight()))
        {
            ReadKeys(input);
            ReadPointer(input);
        }
    }

    /// <summary>Takes keys and text as the window library tells them, where nobody else hears them.</summary>
    static void ReadKeys(Input input)
    {
        for (int key = Raylib.GetKeyPressed(); key > 0; key = Raylib.GetKeyPressed())
        {
            input.Feed((Key)key, false); // if it still counts as down, it was let go and pressed again since the last frame
            input.Feed((Key)key, true);
        }
        foreach (var key in keys) input.Feed(key, input.HasKeyboard && Raylib.IsKeyDown((KeyboardKey)key));
        Span<char> characters = stackalloc char[2];
        for (int code = Raylib.GetCharPressed(); code > 0; code = Raylib.GetCharPressed())
            if (System.Text.Rune.TryCreate(code, out var rune)) input.FeedText(characters[..rune.EncodeToUtf16(characters)]);
    }

    static void ReadPointer(Input input)
    {
        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
            input.Feed(button, Raylib.IsMouseButtonDown((MouseButton)button));
        var place = Raylib.GetMousePosition() * Window.Fineness;
        input.FeedPointer(new(place.X, Window.Size.Y - place.Y));
        if (Raylib.IsCursorOnScreen()) input.FeedWheel(Raylib.GetMouseWheelMoveV());
    }

    static void ReadPad(Input input)
    {
        bool connected = Raylib.IsGamepadAvailable(0);
        if (!connected && !padSeen) return;
        padSeen = connected;
        foreach (var button in padButtons)
            if (!PadListener.Hears(button)) input.Feed(button, connected && Raylib.IsGamepadButtonDown(0, (GamepadButton)button));
        input.FeedSticks(Stick(GamepadAxis.LeftX, GamepadAxis.LeftY), Stick(GamepadAxis.RightX, GamepadAxis.RightY));
    }

    static Vector2 Stick(GamepadAxis x, GamepadAxis y)
    {
        var stick = new Vector2(Raylib.GetGamepadAxisMovement(0, x), -Raylib.GetGamepadAxisMovement(0, y));
        return stick.Length() < StickRest ? default : stick;
    }
}
