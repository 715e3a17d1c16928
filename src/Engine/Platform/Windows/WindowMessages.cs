using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>
/// What Windows tells the window of the pointer, keys and text. The window library sums them up for each frame, in which it misses short
/// presses and all but the first letters of a sentence; here all keeps its order. In turn, the player's input method is told where to show
/// what it composes.
/// </summary>
[SupportedOSPlatform("windows")]
static unsafe partial class WindowMessages
{
    const int Procedure = -4, AtPoint = 2, OwnMethod = 0x10, Taken = 1;
    const int KeyDown = 0x100, KeyUp = 0x101, Character = 0x102;
    const int NoKey = 0xe7; // in place of one, where a text comes from elsewhere
    const int Move = 0x200, LeftDown = 0x201, LeftUp = 0x202, RightDown = 0x204, RightUp = 0x205, MiddleDown = 0x207, MiddleUp = 0x208,
        Wheel = 0x20a, WheelAside = 0x20e;
    const float WheelStep = 120;

    static readonly InputQueue queue = new();
    static readonly HashSet<Key> held = [];
    static nint window, library; // its own procedure
    static Vector2 pointer;
    static (object Field, Vector2 Place)? writing;

    /// <summary>Hands over what belongs to the next frame.</summary>
    public static void Read(Input input)
    {
        if (window == 0) Begin();
        queue.Feed(input);
        if (input.Writing != writing) Follow(input.Writing);
    }

    static void Begin()
    {
        window = (nint)Raylib.GetWindowHandle();
        library = SetWindowLongPtrW(window, Procedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
        Follow(null);
    }

    [UnmanagedCallersOnly]
    static nint Hear(nint window, uint message, nint details, nint place)
    {
        if (message is KeyDown or KeyUp && details == NoKey) return 0; // the library may take a letter's number for a key: 丁 for Escape
        HearPointer(message, details, place);
        nint answer = CallWindowProcW(library, window, message, details, place);
        string text = ReadText();
        // What a key writes waits behind it, and belongs to it: one that writes nothing does something, for which others wait.
        while (message == KeyDown && PeekMessageW(out var next, window, Character, Character, Taken) != 0)
        {
            _ = CallWindowProcW(library, window, next.Kind, next.Details, next.Place);
            text += ReadText();
        }
        HearKeys(text);
        return answer;
    }

    static void HearPointer(uint message, nint details, nint place)
    {
        if (message is >= Move and <= MiddleUp) pointer = new((short)place, Raylib.GetScreenHeight() - (short)(place >> 16));
        float turn = (short)(details >> 16) / WheelStep;
        Touch? touch = message switch
        {
            Move => new(pointer),
            LeftDown or LeftUp => new(pointer, PointerButton.Left, message == LeftDown),
            RightDown or RightUp => new(pointer, PointerButton.Right, message == RightDown),
            MiddleDown or MiddleUp => new(pointer, PointerButton.Middle, message == MiddleDown),
            Wheel => new(pointer, Wheel: new(0, turn)),
            WheelAside => new(pointer, Wheel: new(turn, 0)),
            _ => null,
        };
        if (touch is { } heard) queue.Add(heard);
    }

    /// <summary>Takes what the library has made of one message, before its short lists are full.</summary>
    static string ReadText()
    {
        string text = "";
        for (int code = Raylib.GetCharPressed(); code > 0; code = Raylib.GetCharPressed())
            if (Rune.TryCreate(code, out var rune)) text += rune;
        return text;
    }

    static void HearKeys(string text)
    {
        foreach (var key in held)
            if (!Raylib.IsKeyDown((KeyboardKey)key)) LetGo(key);
        for (int key = Raylib.GetKeyPressed(); key > 0; key = Raylib.GetKeyPressed())
        {
            queue.Add(new Stroke((Key)key, true, text));
            text = "";
            held.Add((Key)key);
        }
        if (text != "") queue.Add(new Stroke(Key.None, true, text)); // an input method's, or that of a key which is held
    }

    static void LetGo(Key key)
    {
        held.Remove(key);
        queue.Add(new Stroke(key, false));
    }

    /// <summary>Where nothing is written, the method rests: it would take the game's keys.</summary>
    static void Follow((object Field, Vector2 Place)? now)
    {
        writing = now;
        _ = ImmAssociateContextEx(window, 0, now is null ? 0 : OwnMethod);
        if (now is not var (_, place)) return;
        nint method = ImmGetContext(window);
        _ = ImmSetCompositionWindow(method, new() { Style = AtPoint, X = (int)place.X, Y = Raylib.GetScreenHeight() - (int)place.Y });
        _ = ImmReleaseContext(window, method);
    }

    [StructLayout(LayoutKind.Sequential, Size = 28)]
    struct CompositionForm
    {
        public int Style, X, Y;
    }

    [StructLayout(LayoutKind.Sequential, Size = 48)]
    struct Message
    {
        public nint Window;
        public uint Kind;
        public nint Details, Place;
    }

    [LibraryImport("user32")] private static partial nint SetWindowLongPtrW(nint window, int kind, nint value);
    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint details, nint place);
    [LibraryImport("user32")] private static partial int PeekMessageW(out Message found, nint window, uint first, uint last, uint mode);
    [LibraryImport("imm32")] private static partial int ImmAssociateContextEx(nint window, nint method, int kind);
    [LibraryImport("imm32")] private static partial nint ImmGetContext(nint window);
    [LibraryImport("imm32")] private static partial int ImmReleaseContext(nint window, nint method);
    [LibraryImport("imm32")] private static partial int ImmSetCompositionWindow(nint method, in CompositionForm form);
}
