using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Clicks that are over before the next frame, as on a slow machine or a touch pad, where they were, and each step of the wheel. The window
/// library misses them, since it only tells which buttons are down when a frame begins, where the pointer is by then, and the last step.
/// </summary>
static unsafe partial class ShortClicks
{
    const string InputLibrary = "libXi.so.6";
    const int Press = 15, Release = 16, MasterDevices = 1;
    const int WheelUp = 4, WheelDown = 5, WheelLeft = 6, WheelRight = 7; // which count as buttons
    // How many releases of each button were heard here and not yet by the window, or the other way round.
    static readonly int[] ahead = new int[3];
    static readonly (Vector2 Place, long Time)[] ends = new (Vector2, long)[2]; // of the last press and of the last release
    static int turnedUp, turnedRight, extension;

    /// <summary>Whether they are heard.</summary>
    public static bool AreHeard { get; private set; }

    /// <summary>Whether the window has missed a click of a button that is up. It tells whether it has just seen one end.</summary>
    public static bool WasMissed(PointerButton button, bool justReleased)
    {
        if (justReleased) Interlocked.Decrement(ref ahead[(int)button]);
        if (Volatile.Read(ref ahead[(int)button]) <= 0) return false;
        Interlocked.Decrement(ref ahead[(int)button]);
        return true;
    }

    /// <summary>Where on the screen a button went down, or else up, if that was later than a moment of the stopwatch.</summary>
    public static Vector2? PlaceSince(long moment, bool down)
    {
        lock (ends) return ends[down ? 0 : 1] is var (place, time) && time >= moment ? place : null;
    }

    /// <summary>How far the wheel was turned since this was last asked; up and right are positive.</summary>
    public static Vector2 TakeWheel() => new(Interlocked.Exchange(ref turnedRight, 0), Interlocked.Exchange(ref turnedUp, 0));

    /// <summary>Has a connection tell them.</summary>
    public static void Ask(nint display)
    {
        if (!NativeLibrary.TryLoad(InputLibrary, out _)) return;
        if (XQueryExtension(display, "XInputExtension", out extension, out _, out _) == 0) return;
        byte* wanted = stackalloc byte[4];
        wanted[Press / 8] = 1 << Press % 8;
        wanted[Release / 8] = 1 << Release % 8;
        XISelectEvents(display, XServer.XDefaultRootWindow(display), new() { Device = MasterDevices, Length = 4, Bits = wanted }, 1);
        AreHeard = true;
    }

    /// <summary>Takes what a connection tells; false if it is something else.</summary>
    public static bool Hear(nint display, ref XEvent heard)
    {
        if (heard.Type != XEvent.Generic || heard.Extension != extension) return false;
        if (XGetEventData(display, ref heard) == 0) return true;
        Note(display, ((RawButton*)heard.Data)->Button, heard.Kind == Press);
        XFreeEventData(display, ref heard);
        return true;
    }

    static void Note(nint display, int button, bool isDown)
    {
        if (isDown && button is WheelUp or WheelDown) Interlocked.Add(ref turnedUp, button == WheelUp ? 1 : -1);
        if (isDown && button is WheelLeft or WheelRight) Interlocked.Add(ref turnedRight, button == WheelRight ? 1 : -1);
        int ours = button switch { 1 => 0, 3 => 1, 2 => 2, _ => -1 }; // the order of PointerButton
        if (ours < 0) return;
        NotePlace(display, isDown);
        if (!isDown) Interlocked.Increment(ref ahead[ours]);
    }

    static void NotePlace(nint display, bool isDown)
    {
        nint screen = XServer.XDefaultRootWindow(display);
        if (XQueryPointer(display, screen, out _, out _, out int x, out int y, out _, out _, out _) == 0) return;
        lock (ends) ends[isDown ? 0 : 1] = (new(x, y), Stopwatch.GetTimestamp());
    }

    struct Mask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawButton
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport(XServer.Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int code, out int firstEvent, out int firstError);
    [LibraryImport(XServer.Library)]
    private static partial int XQueryPointer(nint display, nint window, out nint root, out nint child, out int x, out int y,
        out int inWindowX, out int inWindowY, out uint pressed);
    [LibraryImport(XServer.Library)] private static partial int XGetEventData(nint display, ref XEvent heard);
    [LibraryImport(XServer.Library)] private static partial void XFreeEventData(nint display, ref XEvent heard);
    [LibraryImport(InputLibrary)] private static partial int XISelectEvents(nint display, nint window, in Mask masks, int count);
}
