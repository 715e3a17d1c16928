using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using Raylib_cs;

namespace Engine;

/// <summary>
/// What Windows tells the window of the pointer. The window library looks at its buttons once a frame and misses short presses; here all
/// keeps its order. In turn, the player's input method is told where to show what it composes.
/// </summary>
[SupportedOSPlatform("windows")]
static unsafe partial class WindowMessages
{
    const int Procedure = -4, AtPoint = 2, OwnMethod = 0x10;
    const int Move = 0x200, LeftDown = 0x201, LeftUp = 0x202, RightDown = 0x204, RightUp = 0x205, MiddleDown = 0x207, MiddleUp = 0x208,
        Wheel = 0x20a, WheelAside = 0x20e;
    const float WheelStep = 120;

    static readonly InputQueue queue = new();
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
        return CallWindowProcW(library, window, message, details, place);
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

    [LibraryImport("user32")] private static partial nint SetWindowLongPtrW(nint window, int kind, nint value);
    [LibraryImport("user32")]
    private static partial nint CallWindowProcW(nint procedure, nint window, uint message, nint details, nint place);
    [LibraryImport("imm32")] private static partial int ImmAssociateContextEx(nint window, nint method, int kind);
    [LibraryImport("imm32")] private static partial nint ImmGetContext(nint window);
    [LibraryImport("imm32")] private static partial int ImmReleaseContext(nint window, nint method);
    [LibraryImport("imm32")] private static partial int ImmSetCompositionWindow(nint method, in CompositionForm form);
}
