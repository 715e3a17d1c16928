namespace Engine;

/// <summary>
/// Hears what the window library tells too late, in part or not at all: keys with what an input method makes of them, and short clicks. It
/// has a thread of its own, since input methods answer each key before they take the next one, and frames can be long.
/// </summary>
static class WindowListener
{
    static bool begun;

    /// <summary>Begins to listen, for as long as the program runs; to be called with the window open.</summary>
    public static void Begin()
    {
        if (begun || !XServer.IsUsed) return;
        begun = true;
        new Thread(Hear) { IsBackground = true, Name = "Window listener" }.Start();
    }

    static void Hear()
    {
        nint display = XServer.XOpenDisplay(0);
        if (display == 0) return;
        XServer.SurviveRefusals();
        ShortClicks.Ask(display);
        nint window = XServer.FindWindow(display);
        var keys = window == 0 ? null : new KeyListener(display, window);
        while (true)
        {
            _ = XServer.XNextEvent(display, out var heard);
            if (!ShortClicks.Hear(display, ref heard)) keys?.Hear(ref heard);
        }
    }
}
