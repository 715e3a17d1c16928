using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// Hears all that the pointer does over the window. The server tells presses to one listener alone, and that is the window library. So this
/// one lays an unseen window of its own over the other, which takes them.
/// </summary>
[SupportedOSPlatform("linux")]
sealed partial class PointerListener
{
    const int Wanted = 1 << 2 | 1 << 3 | 1 << 4 | 1 << 6, Unseen = 2, Largest = 32767; // what juts out of the window is cut off
    const int WheelUp = 4, WheelDown = 5, WheelLeft = 6, WheelRight = 7; // which count as buttons

    readonly InputQueue queue;
    readonly nint cover;

    public PointerListener(nint display, nint window, InputQueue queue)
    {
        this.queue = queue;
        cover = XCreateWindow(display, window, 0, 0, Largest, Largest, 0, 0, Unseen, 0, 0, 0);
        _ = XServer.XSelectInput(display, cover, Wanted);
        _ = XMapWindow(display, cover);
    }

    /// <summary>Takes what the pointer did; false if it is something else.</summary>
    /// <param name="windowHeight">Places are counted from below.</param>
    public bool Hear(in XEvent heard, float windowHeight)
    {
        if (heard.Type is < XEvent.ButtonPress or > XEvent.Enter || heard.Window != cover) return false;
        var touch = new Touch(new(heard.X, windowHeight - heard.Y));
        bool isPress = heard.Type == XEvent.ButtonPress;
        if (isPress || heard.Type == XEvent.ButtonRelease)
            touch = heard.Button switch
            {
                1 => touch with { Button = PointerButton.Left, IsDown = isPress },
                2 => touch with { Button = PointerButton.Middle, IsDown = isPress },
                3 => touch with { Button = PointerButton.Right, IsDown = isPress },
                _ => touch with { Wheel = isPress ? Turn(heard.Button) : default },
            };
        queue.Add(touch);
        return true;
    }

    static Vector2 Turn(uint button) => button switch
    {
        WheelUp => new(0, 1), WheelDown => new(0, -1), WheelLeft => new(-1, 0), WheelRight => new(1, 0), _ => default,
    };

    [LibraryImport(XServer.Library)]
    private static partial nint XCreateWindow(nint display, nint parent, int x, int y, int width, int height, int border, int depth,
        int kind, nint visual, nint valuesGiven, nint values);
    [LibraryImport(XServer.Library)] private static partial int XMapWindow(nint display, nint window);
}
