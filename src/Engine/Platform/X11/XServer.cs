using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// The server that windows on Linux belong to, asked directly where the window library doesn't. Each thread needs a connection of its own.
/// </summary>
[SupportedOSPlatform("linux")]
static unsafe partial class XServer
{
    internal const string Library = "libX11.so.6";
    const int AnyType = 0;

    static nint window;
    static Action? farewell;

    /// <summary>
    /// The connection of the thread that draws; 0 if there is no display. It stays open, since a virtual screen starts anew when nobody is
    /// connected any more, and has no ear for who comes next.
    /// </summary>
    public static nint Display { get; private set; }

    /// <summary>Whether a window can be opened: without a display, the window library crashes.</summary>
    public static bool Answers
    {
        get
        {
            if (!NativeLibrary.TryLoad(Library, out _)) return false;
            _ = XInitThreads(); // before anything else, since several threads talk to it
            if (Display == 0) Display = XOpenDisplay(0);
            return Display != 0;
        }
    }

    /// <summary>
    /// Has the program go on when the server refuses something, which would end it: an input method, for instance, may be gone by now.
    /// </summary>
    public static void SurviveRefusals() => _ = XSetErrorHandler(&OnRefused);

    /// <summary>
    /// Has something done when the server goes, as it does when the player logs out of the computer. The program ends right afterwards,
    /// whatever it is at.
    /// </summary>
    public static void BeforeItsEnd(Action farewell)
    {
        XServer.farewell = farewell;
        _ = XSetIOErrorHandler(&OnEnd);
    }

    /// <summary>The program's window, which the library doesn't tell; 0 if there is none.</summary>
    public static nint FindWindow(nint display) =>
        window != 0 ? window : window = FindOwn(display, XDefaultRootWindow(display), Atom(display, "_NET_WM_PID"));

    /// <summary>The number that stands for a name.</summary>
    public static nint Atom(nint display, string name) => XInternAtom(display, name, 0);

    /// <summary>The numbers that a property of a window holds.</summary>
    public static nint[] Property(nint display, nint window, nint name)
    {
        const int most = 64;
        nint* values;
        int refused = XGetWindowProperty(display, window, name, 0, most,
            0, AnyType, out _, out int bits, out nint count, out _, out values);
        if (refused != 0 || values is null) return [];
        nint[] read = bits == 32 ? new ReadOnlySpan<nint>(values, (int)count).ToArray() : [];
        _ = XFree(values);
        return read;
    }

    [UnmanagedCallersOnly]
    static int OnRefused(nint display, nint refusal) => 0;

    [UnmanagedCallersOnly]
    static int OnEnd(nint display)
    {
        farewell!();
        return 0;
    }

    // Window managers put frames around windows, so it may lie deeper in the tree.
    static nint FindOwn(nint display, nint parent, nint processMark)
    {
        if (XQueryTree(display, parent, out _, out _, out nint* children, out int count) == 0 || children is null) return 0;
        nint found = 0;
        for (int i = 0; i < count && found == 0; i++)
            found = Property(display, children[i], processMark) is [var process] && process == Environment.ProcessId
                ? children[i]
                : FindOwn(display, children[i], processMark);
        _ = XFree(children);
        return found;
    }

    [LibraryImport(Library)] private static partial int XInitThreads();
    [LibraryImport(Library)] private static partial nint XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
    [LibraryImport(Library)] private static partial nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);
    [LibraryImport(Library)] public static partial nint XOpenDisplay(nint name);
    [LibraryImport(Library)] public static partial int XFlush(nint display);
    [LibraryImport(Library)] public static partial int XSync(nint display, int discards);
    [LibraryImport(Library)] public static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(Library)] public static partial int XFree(void* memory);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(Library)]
    private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out int count);
    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(nint display, nint window, nint name, nint from, nint longest, int delete, nint wanted,
        out nint type, out int bits, out nint count, out nint rest, out nint* values);
    [LibraryImport(Library)] public static partial int XSelectInput(nint display, nint window, nint mask);
    [LibraryImport(Library)] public static partial int XNextEvent(nint display, out XEvent heard);
    [LibraryImport(Library)] public static partial int XFilterEvent(ref XEvent heard, nint window);
    [LibraryImport(Library)]
    public static partial int XSendEvent(nint display, nint window, int propagate, nint mask, in XEvent sent);
}

/// <summary>Something that the server tells; which fields hold depends on the type.</summary>
[StructLayout(LayoutKind.Explicit, Size = 192)]
unsafe struct XEvent
{
    public const int KeyPress = 2, KeyRelease = 3, ButtonPress = 4, ButtonRelease = 5, Motion = 6, Enter = 7, FocusIn = 9, FocusOut = 10,
        WindowGone = 17, ClientMessage = 33;

    [FieldOffset(0)] public int Type;
    [FieldOffset(32)] public nint Window;

    // Keys and the pointer
    [FieldOffset(64)] public int X;
    [FieldOffset(68)] public int Y;
    [FieldOffset(80)] public uint Modifiers;
    [FieldOffset(84)] public uint KeyCode;
    [FieldOffset(84)] public uint Button;

    // Messages between programs
    [FieldOffset(40)] public nint Message;
    [FieldOffset(48)] public int Bits;
    [FieldOffset(56)] public fixed long Values[5];
}
