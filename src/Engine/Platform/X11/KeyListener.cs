using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>Hears the window's keys. While a text is written, the input method takes what it wants; the rest is for the game.</summary>
[SupportedOSPlatform("linux")]
sealed unsafe partial class KeyListener
{
    const int KeysAndFocus = 1 | 2 | 1 << 21, Control = 4, Alt = 8;
    static readonly (uint Mark, Key Left, Key Right)[] modifiers =
        [(1, Key.LeftShift, Key.RightShift), (Control, Key.LeftControl, Key.RightControl)];

    static volatile Writing? writing;
    static volatile Composed? composed;

    readonly nint display;
    readonly InputQueue queue;
    readonly InputMethod method;
    readonly Key[] pressed = new Key[256]; // by place
    Writing? heeded;
    object? composedIn;
    bool hasFocus = true;

    public KeyListener(nint display, nint window, InputQueue queue)
    {
        this.display = display;
        this.queue = queue;
        method = new(display, window);
        _ = XkbSetDetectableAutoRepeat(display, 1, 0); // a key that is held goes up once
        _ = XServer.XSelectInput(display, window, KeysAndFocus);
    }

    /// <summary>Notes where the player writes, and shows there what is being composed.</summary>
    public static void Follow(Input input, float windowHeight)
    {
        object? before = writing?.Field;
        writing = input.Writing is var (field, place) ? new(field, (int)place.X, (int)(windowHeight - place.Y)) : null;
        if (before != writing?.Field) Wake(); // else the next key is early enough
        input.Composition = composed is { } now && now.Field == writing?.Field ? now.Letters : Composition.None;
    }

    public void Hear(ref XEvent heard)
    {
        if (heard.Type is XEvent.FocusIn or XEvent.FocusOut) hasFocus = heard.Type == XEvent.FocusIn;
        bool isKey = heard.Type is XEvent.KeyPress or XEvent.KeyRelease;
        bool isTaken = !isKey && method.Takes(ref heard); // it may tell that it ends, after which it answers no more
        Heed(hasFocus ? writing : null);
        if (isKey && method.IsOn) isTaken = method.Takes(ref heard);
        if (isTaken && heard.Type == XEvent.KeyPress) composedIn = heeded?.Field;
        composed = heeded is null || method.Composed == "" ? null : new(heeded.Field, new(method.Composed, method.Caret));
        if (heard.Type == XEvent.KeyPress && !isTaken) Press(ref heard);
        if (heard.Type == XEvent.KeyRelease) LetGo(heard.KeyCode); // even so, or it would stay down
        if (heard.Type == XEvent.FocusOut)
            for (uint place = 0; place < pressed.Length; place++) LetGo(place);
    }

    void Heed(Writing? now)
    {
        if (now?.Field != heeded?.Field) method.Switch(false);
        method.Switch(now is not null);
        if (now is not null && now != heeded) method.Place(now.X, now.Y);
        heeded = now;
    }

    void Press(ref XEvent heard)
    {
        string text = method.Read(ref heard, out int symbol);
        if ((heard.Modifiers & (Control | Alt)) != 0) text = "";
        text = string.Concat(text.Where(static c => !char.IsControl(c)));
        ref var held = ref pressed[heard.KeyCode & 0xff];
        if (held != Key.None && text == "") return; // whoever wants it repeated does so
        var key = heard.KeyCode == 0 ? Key.None : KeyNames.Find(heard.KeyCode, symbol); // what an input method writes has none
        if (key == Key.None && text == "") return;
        held = key;
        Key[] missing = text == "" ? FindMissing(heard.Modifiers) : [];
        foreach (var modifier in missing) queue.Add(new Stroke(modifier, true));
        queue.Add(new Stroke(key, true, text, key == Key.None ? composedIn : null));
        // An input method may have kept it until after it was let go.
        if (key != Key.None && !IsDown(heard.KeyCode)) LetGo(heard.KeyCode);
        foreach (var modifier in missing) queue.Add(new Stroke(modifier, false));
    }

    /// <summary>
    /// What was held as a key went down and counts as let go by now: keys may have to wait for a frame or an input method.
    /// </summary>
    Key[] FindMissing(uint held) =>
    [
        .. modifiers.Where(m => (held & m.Mark) != 0 && !pressed.Contains(m.Left) && !pressed.Contains(m.Right))
            .Select(static m => m.Left),
    ];

    void LetGo(uint place)
    {
        ref var held = ref pressed[place & 0xff];
        if (held != Key.None) queue.Add(new Stroke(held, false));
        held = Key.None;
    }

    bool IsDown(uint place)
    {
        byte* keys = stackalloc byte[32];
        _ = XQueryKeymap(display, keys);
        return (keys[place / 8] >> (int)place % 8 & 1) != 0;
    }

    /// <summary>Sends the thread an event to wake it.</summary>
    public static void Wake()
    {
        nint window = XServer.FindWindow(XServer.Display);
        _ = XServer.XSendEvent(XServer.Display, window, 0, KeysAndFocus, new() { Type = XEvent.ClientMessage, Window = window, Bits = 32 });
        _ = XServer.XFlush(XServer.Display);
    }

    sealed record Writing(object Field, int X, int Y);
    sealed record Composed(object Field, Composition Letters);

    [LibraryImport(XServer.Library)] private static partial int XkbSetDetectableAutoRepeat(nint display, int wanted, nint supported);
    [LibraryImport(XServer.Library)] private static partial int XQueryKeymap(nint display, byte* keys);
}
