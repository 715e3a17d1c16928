using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// Hears what the player does with the window. The window library sums it up for each frame, and frames can be long; here all keeps its
/// order. It has a thread of its own, since input methods answer each key before they take the next one.
/// </summary>
[SupportedOSPlatform("linux")]
static class WindowListener
{
    static readonly InputQueue queue = new();
    static readonly Queue<XEvent> waiting = new(); // behind a key, in their order
    static bool begun;
    static volatile bool isListening, isKeyWaiting;
    static volatile float windowHeight;

    /// <summary>Begins to listen, for as long as the program runs; to be called with the window open.</summary>
    public static void Begin(float windowHeight)
    {
        if (begun) return;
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
        queue.TellAnswered();
        if (isKeyWaiting && queue.IsAnswered) KeyListener.Wake();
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
            if (heard.Type is >= XEvent.KeyPress and <= XEvent.FocusOut) waiting.Enqueue(heard);
            else keys.Hear(ref heard);
            while (waiting.TryPeek(out var next) && !MustWait(next))
            {
                waiting.Dequeue();
                if (!pointer.Hear(next, windowHeight)) keys.Hear(ref next);
            }
        }
    }

    // After a press, only the next frames know which field an input method has to compose for.
    static bool MustWait(in XEvent next)
    {
        isKeyWaiting = next.Type == XEvent.KeyPress && !queue.IsAnswered;
        return isKeyWaiting && !queue.IsAnswered; // which may have changed before anybody could see that it waits
    }
}
