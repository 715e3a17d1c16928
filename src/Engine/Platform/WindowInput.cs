using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Hands what the open window has heard from its devices to <see cref="Input"/>.</summary>
public static class WindowInput
{
    const float StickRest = 0.15f;
    static readonly Key[] keys = Enum.GetValues<Key>();
    static readonly PadButton[] padButtons = Enum.GetValues<PadButton>();
    static bool padSeen, wasTapped;
    static long lastRead, readBefore;

    /// <summary>Reads the devices; the window calls it once, right before each step of its world.</summary>
    public static void Read(Input input)
    {
        input.HasKeyboard = Raylib.IsWindowFocused();
        if (!KeyListener.Read(input, Raylib.GetScreenHeight())) ReadKeys(input);
        if (input.HasKeyboard) ReadPad(input);
        ReadShortClicks(input);
        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
            input.Feed(button, Raylib.IsMouseButtonDown((MouseButton)button));
        var pointer = FindPointer();
        input.FeedPointer(new(pointer.X, Raylib.GetScreenHeight() - pointer.Y));
        var turned = ShortClicks.AreHeard ? ShortClicks.TakeWheel() : Raylib.GetMouseWheelMoveV();
        if (Raylib.IsCursorOnScreen()) input.FeedWheel(turned);
    }

    /// <summary>Where the pointer is; in a frame with a press or a release, where that was, for by now it may be elsewhere.</summary>
    static Vector2 FindPointer()
    {
        long since = readBefore; // it may have been heard right before the last time, and seen after it
        (readBefore, lastRead) = (lastRead, Stopwatch.GetTimestamp());
        var click = wasTapped ? ShortClicks.PlaceSince(0, down: true)
            : Raylib.IsMouseButtonPressed(MouseButton.Left) ? ShortClicks.PlaceSince(since, down: true)
            : Raylib.IsMouseButtonReleased(MouseButton.Left) ? ShortClicks.PlaceSince(since, down: false) : null;
        return click is { } place ? place - Raylib.GetWindowPosition() : Raylib.GetMousePosition();
    }

    /// <summary>Hands over clicks that were over before this frame.</summary>
    static void ReadShortClicks(Input input)
    {
        wasTapped = false;
        for (var button = PointerButton.Left; button <= PointerButton.Middle; button++)
            if (!Raylib.IsMouseButtonDown((MouseButton)button) && ShortClicks.WasMissed(button, input.IsDown(button))
                && Raylib.IsCursorOnScreen())
            {
                input.Feed(button, true);
                input.Feed(button, false);
                wasTapped |= button == PointerButton.Left;
            }
    }

    /// <summary>Takes keys and text as the window library tells them, where nobody else hears them.</summary>
    static void ReadKeys(Input input)
    {
        for (int key = Raylib.GetKeyPressed(); key > 0; key = Raylib.GetKeyPressed()) input.Feed((Key)key, true);
        foreach (var key in keys) input.Feed(key, input.HasKeyboard && Raylib.IsKeyDown((KeyboardKey)key));
        Span<char> characters = stackalloc char[2];
        for (int code = Raylib.GetCharPressed(); code > 0; code = Raylib.GetCharPressed())
            if (System.Text.Rune.TryCreate(code, out var rune)) input.FeedText(characters[..rune.EncodeToUtf16(characters)]);
    }

    static void ReadPad(Input input)
    {
        bool connected = Raylib.IsGamepadAvailable(0);
        if (!connected && !padSeen) return;
        padSeen = connected;
        foreach (var button in padButtons) input.Feed(button, connected && Raylib.IsGamepadButtonDown(0, (GamepadButton)button));
        input.FeedSticks(Stick(GamepadAxis.LeftX, GamepadAxis.LeftY), Stick(GamepadAxis.RightX, GamepadAxis.RightY));
    }

    static Vector2 Stick(GamepadAxis x, GamepadAxis y)
    {
        var stick = new Vector2(Raylib.GetGamepadAxisMovement(0, x), -Raylib.GetGamepadAxisMovement(0, y));
        return stick.Length() < StickRest ? default : stick;
    }
}
