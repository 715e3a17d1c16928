using System.Runtime.InteropServices;
using System.Text;

namespace Engine.Tests.Platform;

/// <summary>
/// An input method as the X server's programs know them (XIM), with a tiny dictionary. Letters are composed; the space bar makes characters
/// of them, Enter takes them as they are, Backspace removes the last and Escape all. Other keys are given back.
/// </summary>
sealed unsafe partial class PinyinServer
{
    const int Backspace = 22, Escape = 9, Enter = 36, SpaceBar = 65, Control = 4;
    static readonly Dictionary<string, string> characters = new() { ["nihao"] = "你好", ["hua"] = "花" };

    readonly nint display = XOpenDisplay(0), window, name;
    nint client;
    string composed = "";
    int sentSoFar, keys;

    public PinyinServer()
    {
        window = XCreateSimpleWindow(display, XDefaultRootWindow(display), 0, 0, 1, 1, 0, 0, 0);
        name = Atom("@server=tests");
        _ = XSetSelectionOwner(display, name, window, 0);
        foreach (string asked in new[] { "LOCALES", "TRANSPORT" }) Atom(asked); // programs ask only for words that are known
        nint mine = name;
        const int atoms = 4, before = 1;
        _ = XChangeProperty(display, XDefaultRootWindow(display), Atom("XIM_SERVERS"), atoms, 32, before, &mine, 1);
        _ = XFlush(display);
        new Thread(Serve) { IsBackground = true, Name = "Input method" }.Start();
    }

    /// <summary>Presses a key of the window that has the keyboard, by its place.</summary>
    public void Strike(int place, bool withControl = false)
    {
        nint keys = XOpenDisplay(0); // the other connection is the server's
        _ = XGetInputFocus(keys, out nint focused, out _);
        foreach (int kind in new[] { 2, 3 })
        {
            var sent = new Event { Type = kind, Key = place, Modifiers = withControl ? Control : 0 };
            (sent.Values[0], sent.Values[1]) = (focused, XDefaultRootWindow(keys));
            _ = XSendEvent(keys, focused, 0, kind - 1, sent);
        }
        _ = XCloseDisplay(keys);
    }

    /// <summary>Clicks on the cross of the window that has the keyboard.</summary>
    public static void ClickCross()
    {
        const int message = 33;
        nint desktop = XOpenDisplay(0);
        _ = XGetInputFocus(desktop, out nint focused, out _);
        var sent = new Event { Type = message };
        (sent.Values[0], sent.Values[1], sent.Values[2]) = (focused, XInternAtom(desktop, "WM_PROTOCOLS", 0), 32);
        sent.Values[3] = XInternAtom(desktop, "WM_DELETE_WINDOW", 0);
        _ = XSendEvent(desktop, focused, 0, 0, sent);
        _ = XCloseDisplay(desktop);
    }

    /// <summary>Clicks at a place of the window that has the keyboard; an unseen one of its own lies over it and hears that.</summary>
    public void Click(int x, int y)
    {
        nint pointer = XOpenDisplay(0);
        _ = XGetInputFocus(pointer, out nint focused, out _);
        _ = XQueryTree(pointer, focused, out _, out _, out nint* covers, out int count);
        nint cover = covers[count - 1];
        _ = XFree(covers);
        foreach (int kind in new[] { 4, 5 })
        {
            var sent = new Event { Type = kind, X = x, Y = y, Key = 1 };
            (sent.Values[0], sent.Values[1]) = (cover, XDefaultRootWindow(pointer));
            _ = XSendEvent(pointer, cover, 0, kind == 4 ? 4 : 8, sent);
        }
        _ = XCloseDisplay(pointer);
    }

    /// <summary>How many keys it has taken or given back, counting those let go.</summary>
    public int Answered { get; private set; }

    /// <summary>Whether a text field has been given to it.</summary>
    public bool HasFocus { get; private set; }

    void Serve()
    {
        const int selectionRequest = 30, message = 33;
        while (true)
        {
            _ = XNextEvent(display, out var heard);
            if (heard.Type == selectionRequest) Introduce(heard);
            if (heard.Type == message && heard.Values[1] == Atom("_XIM_XCONNECT")) Connect(heard.Values[3]);
            else if (heard.Type == message && heard.Values[1] == Atom("_XIM_PROTOCOL")) Answer(Receive(heard));
            _ = XFlush(display);
            Answered += keys;
            keys = 0;
        }
    }

    /// <summary>Tells a program that looks for input methods what this one can.</summary>
    void Introduce(in Event asked)
    {
        var (requestor, selection, target, property) = (asked.Values[1], asked.Values[2], asked.Values[3], asked.Values[4]);
        byte[] text = Encoding.ASCII.GetBytes(target == Atom("LOCALES") ? "@locale=C,en,zh" : "@transport=X/");
        fixed (byte* first = text) _ = XChangeProperty(display, requestor, property, target, 8, 0, first, text.Length);
        var reply = new Event { Type = 31 };
        (reply.Values[0], reply.Values[1], reply.Values[2], reply.Values[3]) = (requestor, selection, target, property);
        _ = XSendEvent(display, requestor, 0, 0, reply);
    }

    void Connect(nint program)
    {
        client = program;
        var reply = new Event { Type = 33 };
        (reply.Values[0], reply.Values[1], reply.Values[2]) = (client, Atom("_XIM_XCONNECT"), 32);
        (reply.Values[3], reply.Values[6]) = (window, 20);
        _ = XSendEvent(display, client, 0, 0, reply);
    }

    /// <summary>Short messages lie in the event, others in a property that it names.</summary>
    byte[] Receive(in Event heard)
    {
        ReadOnlySpan<nint> values = heard.Values;
        if ((int)values[2] == 8) return MemoryMarshal.AsBytes(values[3..])[..20].ToArray();
        _ = XGetWindowProperty(display, window, values[4], 0, 4096, 1, 0, out _, out _, out nint count, out _, out byte* data);
        byte[] message = new ReadOnlySpan<byte>(data, (int)count).ToArray();
        _ = XFree(data);
        return message;
    }

    void Answer(byte[] message)
    {
        switch (message[0])
        {
            case 1: Send(2, 1, 0); break; // connect
            case 3: Send(4); break; // and part
            case 30: Open(); break;
            case 32: Send(33, 1, 0); break; // close
            case 38: Send(39, 1, 0, 1, 0); break; // encodings: the second one offered
            case 40: Send(41, 1, 0); break; // extensions: none
            case 42: Send(43, 1, 0); break;
            case 44: Send(45, 1, 16, 0, 12, 2, 0, 0x402, 0, 0x408, 0); break; // styles: letters shown by the program, or by nobody
            case 50: Send(51, 1, 1); Send(37, 1, 1, 3, 0, 0, 0); break; // create a context, which wants all keys
            case 52: Send(53, 1, 1); break;
            case 54: Send(55, 1, 1); break; // change it
            case 56: Send(57, 1, 1, 8, 0, 3, 4, 3, 0); break; // the events that it hears: keys down and up
            case 58: HasFocus = true; break;
            case 59: HasFocus = false; break;
            case 60:
                keys++;
                bool isCommand = (message[12 + 28] & Control) != 0;
                if (isCommand || !Take(message[4 + 8] & 0x7f, message[4 + 9])) SendRaw(60, [.. Numbers(1, 1, 0, 0), .. message[12..44]]);
                if ((message[8] & 1) != 0) Send(62, 1, 1); // it waits for this
                break;
            case 64: Compose(""); Send(65, 1, 1, 0, 0); break; // reset
        }
    }

    /// <summary>Whether it keeps a key to itself.</summary>
    bool Take(int kind, int place)
    {
        if (kind != 2) return false;
        char letter = "qwertyuiop\0\0\0\0asdfghjkl\0\0\0\0\0zxcvbnm".ElementAtOrDefault(place - 24);
        if (letter != '\0') Compose(composed + letter);
        else if (composed == "") return false;
        else if (place == Backspace) Compose(composed[..^1]);
        else if (place == Escape) Compose("");
        else if (place == Enter) Write(composed);
        else if (place == SpaceBar) Write(characters[composed]);
        return true;
    }

    void Write(string text)
    {
        Compose("");
        byte[] encoded = [0x1b, (byte)'%', (byte)'G', .. Encoding.UTF8.GetBytes(text), 0x1b, (byte)'%', (byte)'@'];
        SendRaw(63, [.. Numbers(1, 1, 2, encoded.Length), .. Padded(encoded, 0)]);
    }

    void Compose(string letters)
    {
        if (letters == composed) return;
        if (composed == "") Send(73, 1, 1);
        byte[] text = Encoding.ASCII.GetBytes(letters);
        int form = letters == "" ? 3 : 2;
        SendRaw(75, [.. Numbers(1, 1, letters.Length, 0, 0, 0, composed.Length, 0, form, 0, text.Length), .. Padded(text, 2), 0, 0, 0, 0]);
        if (letters == "") Send(78, 1, 1);
        composed = letters;
    }

    /// <summary>Tells which properties it knows, for itself and for each context, with the numbers of their types.</summary>
    void Open()
    {
        byte[] own = Attributes((0, 10, "queryInputStyle"));
        byte[] contexts = Attributes((0, 3, "inputStyle"), (1, 5, "clientWindow"), (2, 5, "focusWindow"), (3, 3, "filterEvents"),
            (4, 0x7fff, "preeditAttributes"), (5, 12, "spotLocation"), (6, 0, "separatorofNestedList"));
        SendRaw(31, [.. Numbers(1, own.Length), .. own, .. Numbers(contexts.Length, 0), .. contexts]);
    }

    static byte[] Attributes(params (int Id, int Type, string Name)[] all) =>
        [.. all.SelectMany(static a => Numbers(a.Id, a.Type, a.Name.Length).Concat(Padded(Encoding.ASCII.GetBytes(a.Name), 2)))];

    static byte[] Numbers(params int[] numbers) => [.. numbers.SelectMany(static number => BitConverter.GetBytes((ushort)number))];
    static byte[] Padded(byte[] bytes, int before) => [.. bytes, .. new byte[(4 - (bytes.Length + before) % 4) % 4]];

    void Send(int kind, params int[] numbers) => SendRaw(kind, Numbers(numbers));

    void SendRaw(int kind, byte[] content)
    {
        byte[] message = [(byte)kind, 0, .. Numbers(content.Length / 4), .. content];
        var sent = new Event { Type = 33 };
        (sent.Values[0], sent.Values[1], sent.Values[2]) = (client, Atom("_XIM_PROTOCOL"), message.Length <= 20 ? 8 : 32);
        if (message.Length <= 20) message.CopyTo(MemoryMarshal.AsBytes(((Span<nint>)sent.Values)[3..]));
        else
        {
            const int text = 31;
            // Each has a name of its own, since the last one may not be read yet.
            (sent.Values[3], sent.Values[4]) = (message.Length, Atom($"_TESTS_INPUT{sentSoFar++ % 20}"));
            fixed (byte* first = message) _ = XChangeProperty(display, client, sent.Values[4], text, 8, 0, first, message.Length);
        }
        _ = XSendEvent(display, client, 0, 0, sent);
    }

    nint Atom(string text) => XInternAtom(display, text, 0);

    /// <summary>What the X server tells: after what all events share, words whose meaning depends on the type.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public Words Values;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(80)] public int Modifiers;
        [FieldOffset(84)] public int Key;
    }

    [System.Runtime.CompilerServices.InlineArray(8)]
    struct Words { nint first; }

    const string Library = "libX11.so.6";
    [LibraryImport(Library)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(Library)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(Library)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(Library)] private static partial int XFlush(nint display);
    [LibraryImport(Library)] private static partial int XNextEvent(nint display, out Event heard);
    [LibraryImport(Library)] private static partial int XSendEvent(nint display, nint window, int propagate, nint mask, in Event sent);
    [LibraryImport(Library)] private static partial int XSetSelectionOwner(nint display, nint name, nint window, nint time);
    [LibraryImport(Library)] private static partial int XGetInputFocus(nint display, out nint focused, out int unused);
    [LibraryImport(Library)]
    private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out int count);
    [LibraryImport(Library)] private static partial int XFree(void* memory);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(Library)]
    private static partial nint XCreateSimpleWindow(nint display, nint parent, int x, int y, int width, int height, int border,
        nint borderColor, nint color);
    [LibraryImport(Library)]
    private static partial int XChangeProperty(nint display, nint window, nint name, nint type, int bits, int place, void* data, int count);
    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(nint display, nint window, nint name, nint from, nint longest, int delete, nint wanted,
        out nint type, out int bits, out nint count, out nint rest, out byte* data);
}
