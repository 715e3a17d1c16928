using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// Fills the screen with the window and gives it back its place later. Panels and other windows then know about it.
/// </summary>
[SupportedOSPlatform("linux")]
static unsafe class WindowManager
{
    const int WindowManagers = 1 << 19 | 1 << 20; // who is to hear of it

    public static bool FillsScreen
    {
        get => Ask(static (display, window) => State(display, window).Contains(XServer.Atom(display, "_NET_WM_STATE_FULLSCREEN")));
        set => Ask((display, window) =>
        {
            var wish = new XEvent
            {
                Type = XEvent.ClientMessage, Window = window, Message = XServer.Atom(display, "_NET_WM_STATE"), Bits = 32,
            };
            wish.Values[0] = value ? 1 : 0;
            wish.Values[1] = XServer.Atom(display, "_NET_WM_STATE_FULLSCREEN");
            return XServer.XSendEvent(display, XServer.XDefaultRootWindow(display), 0, WindowManagers, wish) != 0;
        });
    }

    static nint[] State(nint display, nint window) => XServer.Property(display, window, XServer.Atom(display, "_NET_WM_STATE"));

    static bool Ask(Func<nint, nint, bool> question)
    {
        nint display = XServer.Display;
        if (display == 0) return false;
        nint window = XServer.FindWindow(display);
        bool answer = window != 0 && question(display, window);
        _ = XServer.XSync(display, 0); // the window library speaks on a line of its own, and what it says next has to come later
        return answer;
    }
}
