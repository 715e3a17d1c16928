using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Hears clicks that are over before the next frame, as on a slow machine or a touch pad, and where they were. The window library misses
/// them, since it only tells which buttons are down when a frame begins, and where the pointer is by then. Works where windows belong to
/// an X server.
/// </summary>
static unsafe partial class ShortClicks
{
    const int AnyEvent = 35, Press = 15, Release = 16, MasterDevices = 1;
    // How many releases of each button were heard here and not yet by the window, or the other way round.
    static readonly int[] ahead = new int[3];
    static readonly (Vector2 Place, long Time)[] ends = new (Vector2, long)[2]; // of the last press and of the last release
    static bool begun;

    /// <summary>Begins to listen, for as long as the program runs.</summary>
    public static void Listen()
    {
        if (begun || !OperatingSystem.IsLinux()) return;
        begun = true;
        new Thread(Hear) { IsBackground = true, Name = "Short clicks" }.Start();
    }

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

    static void Hear()
    {
        try
        {
            nint display = XOpenDisplay(0);
            if (display == 0 || XQueryExtension(display, "XInputExtension", out int extension, out _, out _) == 0) return;
            byte* wanted = stackalloc byte[4];
            wanted[Press / 8] = 1 << Press % 8;
            wanted[Release / 8] = 1 << Release % 8;
            XISelectEvents(display, XDefaultRootWindow(display), new() { Device = MasterDevices, Length = 4, Bits = wanted }, 1);
            while (true)
            {
                XNextEvent(display, out var heard);
                if (heard.Type != AnyEvent || heard.Extension != extension || XGetEventData(display, ref heard) == 0) continue;
                int button = heard.Data->Button switch { 1 => 0, 3 => 1, 2 => 2, _ => -1 }; // the order of PointerButton
                bool isDown = heard.Kind == Press;
                if (button >= 0) NotePlace(display, isDown);
                if (button >= 0 && !isDown) Interlocked.Increment(ref ahead[button]);
                XFreeEventData(display, ref heard);
            }
        }
        catch (DllNotFoundException) { } // no X server then, and other windows tell every press
    }

    static void NotePlace(nint display, bool isDown)
    {
        if (XQueryPointer(display, XDefaultRootWindow(display), out _, out _, out int x, out int y, out _, out _, out _) == 0) return;
        lock (ends) ends[isDown ? 0 : 1] = (new(x, y), Stopwatch.GetTimestamp());
    }

    struct Mask
    {
        public int Device, Length;
        public byte* Bits;
    }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(36)] public int Kind;
        [FieldOffset(48)] public RawButton* Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    struct RawButton
    {
        [FieldOffset(56)] public int Button;
    }

    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int code, out int firstEvent, out int firstError);
    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(nint display, nint window, out nint root, out nint child, out int x, out int y,
        out int inWindowX, out int inWindowY, out uint pressed);
    [LibraryImport("libX11.so.6")] private static partial int XNextEvent(nint display, out Event heard);
    [LibraryImport("libX11.so.6")] private static partial int XGetEventData(nint display, ref Event heard);
    [LibraryImport("libX11.so.6")] private static partial void XFreeEventData(nint display, ref Event heard);
    [LibraryImport("libXi.so.6")] private static partial int XISelectEvents(nint display, nint window, in Mask masks, int count);
}
