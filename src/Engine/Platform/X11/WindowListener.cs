namespace Engine;

/// <summary>
/// Hears what the player does with the window. The window library sums it up for each frame, and frames can be long; here all keeps its
/// order. It has a thread of its own, since input methods answer each key before they take the next one.
/// </summary>
static class WindowListener
{
    static readonly InputQueue queue = new();
    static bool begun;
    static volatile bool isListening;
    static volatile float windowHeight;

    /// <summary>Begins to listen, for as long as the program runs; to be called with the window open.</summary>
    public static void Begin(float windowHeight)
    {
        if (begun || !XServer.IsUsed) return;
        begun = true;
        WindowListener.windowHeight = windowHeight;
        new Thread(Hear) { IsBackground = true, Name = "Window listener" }.Start();
        PadListener.Begin(queue);
    }

    /// <summary>Hands over what belongs to the next frame; false where nothing is heard.</summary>
    public static bool Read(Input input, float windowHeight)
    {
        if (!isListening) return false;
        WindowListener.windowHeight = windowHeight;
        queue.Feed(input);
        KeyListener.Follow(input, windowHeight);
        return true;
    }

    static void Hear()
    {
        nint display = XServer.XOpenDisplay(0);
        if (display == 0) return;
        XServer.SurviveRefusals();
        nint window = XServer.FindWindow(display);
        if (window == 0) return;
        var pointer = new PointerListener(display, window, queue);
        var keys = new KeyListener(display, window, queue);
        isListening = true;
        while (true)
        {
            _ = XServer.XNextEvent(display, out var heard);
            if (!pointer.Hear(heard, windowHeight)) keys.Hear(ref heard);
        }
    }
}
