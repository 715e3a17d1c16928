using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// The program with which players write what has no key of its own, such as Chinese, and the compiler of accents where there is none. It
/// belongs to the thread that made it.
/// </summary>
[SupportedOSPlatform("linux")]
sealed unsafe partial class InputMethod : IDisposable
{
    const int PreeditCallbacks = 2, PreeditNothing = 8, StatusNothing = 0x400, CharacterTypes = 0;
    const string NoMethod = "@im=none";

    /// <summary>The variable that names the one which the player uses.</summary>
    public const string Named = "XMODIFIERS";

    static InputMethod? made; // callbacks carry no object

    readonly nint display, window;
    nint method, context;
    bool hasStarted = true, hasEnded = true;

    /// <summary>Finds the one that runs; later ones are heard of.</summary>
    public InputMethod(nint display, nint window)
    {
        this.display = display;
        this.window = window;
        made = this;
    }

    /// <summary>What is being composed, and where the caret stands in it.</summary>
    public string Composed { get; private set; } = "";
    public int Caret { get; private set; }

    /// <summary>Whether it hears keys.</summary>
    public bool IsOn { get; private set; }

    /// <summary>Keeps the window library from asking it as well, while that opens its window.</summary>
    public static void HideFrom(Action library)
    {
        TellOtherLanguages();
        string players = NativeEnvironment.Read(Named);
        NativeEnvironment.Replace(Named, NoMethod);
        library();
        NativeEnvironment.Replace(Named, players);
    }

    // Not from the listening thread: others may be reading the locale by then.
    static void TellOtherLanguages()
    {
        if (!IsUnicode(0) && !IsUnicode(Text(""u8))) SetLocale(CharacterTypes, Text("C.UTF-8"u8));

        static bool IsUnicode(nint locale) =>
            Marshal.PtrToStringUTF8(SetLocale(CharacterTypes, locale))?.Contains("utf", StringComparison.OrdinalIgnoreCase) == true;
    }

    /// <summary>Whether it takes something that the server told, so that nobody else may heed it.</summary>
    public bool Takes(ref XEvent heard) => XServer.XFilterEvent(ref heard, 0) != 0;

    /// <summary>Has it hear keys from now on, or drop what it composes and rest.</summary>
    public void Switch(bool on)
    {
        while (XCheckTypedEvent(display, XEvent.WindowGone, out var gone) != 0) _ = XServer.XFilterEvent(ref gone, 0); // maybe its own
        if (hasStarted) Open();
        if (IsOn == on || context == 0) return;
        IsOn = on;
        if (on) XSetICFocus(context);
        else
        {
            nint dropped = XmbResetIC(context);
            if (dropped != 0) _ = XServer.XFree((void*)dropped);
            XUnsetICFocus(context);
            Composed = "";
            Caret = 0;
        }
    }

    /// <summary>Tells it where the player writes, in pixels from the window's upper left corner.</summary>
    public void Place(int x, int y)
    {
        if (context == 0) return;
        short* point = stackalloc short[] { (short)x, (short)y };
        nint list = XVaCreateNestedList(0, Text("spotLocation"u8), (nint)point, 0, 0, 0, 0, 0, 0, 0);
        _ = XSetICValues(context, Text("preeditAttributes"u8), list, 0);
        _ = XServer.XFree((void*)list);
    }

    /// <summary>What a key wrote, and the symbol that the layout has on it.</summary>
    public string Read(ref XEvent press, out int symbol)
    {
        const int overflow = -1, characters = 2, both = 4;
        byte[] bytes = new byte[64];
        int status = 0, length;
        nint named = 0;
        while (true)
        {
            length = context != 0 ? Xutf8LookupString(context, ref press, bytes, bytes.Length, out named, out status)
                : XLookupString(ref press, bytes, bytes.Length, out named, 0);
            if (context == 0 || status != overflow) break;
            bytes = new byte[length];
        }
        symbol = (int)named;
        return context != 0 && status is not (characters or both) ? "" : System.Text.Encoding.UTF8.GetString(bytes, 0, length);
    }

    public void Dispose()
    {
        if (context != 0) XDestroyIC(context);
        if (method != 0) _ = XCloseIM(method);
        method = 0;
        context = 0;
        IsOn = false;
    }

    void Open()
    {
        Dispose();
        _ = XSetLocaleModifiers(""); // the player's own
        if (hasEnded) _ = XRegisterIMInstantiateCallback(display, 0, 0, 0, (nint)(delegate* unmanaged<nint, nint, nint, int>)&OnStarted, 0);
        hasStarted = hasEnded = false;
        method = XOpenIM(display, 0, 0, 0);
        if (method == 0)
        {
            _ = XSetLocaleModifiers(NoMethod); // which still puts accents on letters
            method = XOpenIM(display, 0, 0, 0);
        }
        if (method == 0) return;
        var ended = Call(&OnEnded);
        _ = XSetIMValues(method, Text("destroyCallback"u8), (nint)(&ended), 0);
        Callback start = Call(&OnBegin), done = Call(&OnDone), draw = Call(&OnDraw), caret = Call(&OnCaret);
        nint calls = XVaCreateNestedList(0, Text("preeditStartCallback"u8), (nint)(&start), Text("preeditDoneCallback"u8), (nint)(&done),
            Text("preeditDrawCallback"u8), (nint)(&draw), Text("preeditCaretCallback"u8), (nint)(&caret), 0);
        context = Create(PreeditCallbacks | StatusNothing, Text("preeditAttributes"u8), calls);
        if (context == 0) context = Create(PreeditNothing | StatusNothing, 0, 0); // it shows the letters itself
        _ = XServer.XFree((void*)calls);
    }

    nint Create(int style, nint more, nint value) =>
        XCreateIC(method, Text("inputStyle"u8), style, Text("clientWindow"u8), window, Text("focusWindow"u8), window, more, value, 0);

    void Draw(Change* change)
    {
        string added = change->Text is null || change->Text->Characters == 0 ? ""
            : change->Text->IsWide != 0 ? ReadWide(change->Text) : Marshal.PtrToStringUTF8(change->Text->Characters)!;
        // Places are counted in characters, of which some fill two places of a string.
        int[] runes = [.. Composed.EnumerateRunes().Select(static rune => rune.Value)];
        int first = Math.Clamp(change->First, 0, runes.Length), rest = Math.Clamp(first + change->Length, first, runes.Length);
        string before = Join(runes[..first]) + added;
        Composed = before + Join(runes[rest..]);
        Caret = Join([.. Composed.EnumerateRunes().Select(static rune => rune.Value).Take(change->Caret)]).Length;
    }

    static string ReadWide(ComposedText* text) => Join(new ReadOnlySpan<int>((void*)text->Characters, text->Length).ToArray());
    static string Join(int[] runes) => string.Concat(runes.Select(char.ConvertFromUtf32));

    static nint Text(ReadOnlySpan<byte> literal) => (nint)Unsafe.AsPointer(ref MemoryMarshal.GetReference(literal));

    static Callback Call(delegate* unmanaged<nint, nint, nint, int> function) => new() { Function = function };

    [UnmanagedCallersOnly]
    static int OnStarted(nint display, nint data, nint unused)
    {
        made!.hasStarted = true; // not yet the time to open it
        return 0;
    }

    [UnmanagedCallersOnly]
    static int OnEnded(nint method, nint data, nint unused)
    {
        // all that belonged to it has gone
        made!.method = 0;
        made.context = 0;
        made.IsOn = false;
        made.hasStarted = made.hasEnded = true; // the next best one is opened, until it is back
        made.Composed = "";
        made.Caret = 0;
        return 0;
    }

    [UnmanagedCallersOnly]
    static int OnBegin(nint context, nint data, nint unused) => -1; // any length will do

    [UnmanagedCallersOnly]
    static int OnDone(nint context, nint data, nint unused)
    {
        made!.Composed = "";
        made.Caret = 0;
        return 0;
    }

    [UnmanagedCallersOnly]
    static int OnDraw(nint context, nint data, nint change)
    {
        if (change != 0) made!.Draw((Change*)change);
        return 0;
    }

    [UnmanagedCallersOnly]
    static int OnCaret(nint context, nint data, nint unused) => 0;

    struct Callback
    {
        public nint Data;
        public delegate* unmanaged<nint, nint, nint, int> Function;
    }

    /// <summary>How the letters being composed change: some from a place on go, others come there.</summary>
    [StructLayout(LayoutKind.Sequential)]
    struct Change
    {
        public int Caret, First, Length;
        public ComposedText* Text;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct ComposedText
    {
        public ushort Length;
        public nint Looks;
        public int IsWide;
        public nint Characters;
    }

    [LibraryImport("libc.so.6", EntryPoint = "setlocale")] private static partial nint SetLocale(int kind, nint name);

    [LibraryImport(XServer.Library)] private static partial int XCheckTypedEvent(nint display, int type, out XEvent found);
    [LibraryImport(XServer.Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XSetLocaleModifiers(string list);
    [LibraryImport(XServer.Library)] private static partial nint XOpenIM(nint display, nint resources, nint name, nint kind);
    [LibraryImport(XServer.Library)] private static partial int XCloseIM(nint method);
    [LibraryImport(XServer.Library)]
    private static partial int XRegisterIMInstantiateCallback(nint display, nint resources, nint name, nint kind, nint call, nint data);
    [LibraryImport(XServer.Library)] private static partial void XDestroyIC(nint context);
    [LibraryImport(XServer.Library)] private static partial void XSetICFocus(nint context);
    [LibraryImport(XServer.Library)] private static partial void XUnsetICFocus(nint context);
    [LibraryImport(XServer.Library)] private static partial nint XmbResetIC(nint context);
    [LibraryImport(XServer.Library)]
    private static partial int Xutf8LookupString(nint context, ref XEvent press, byte[] text, int room, out nint symbol, out int status);
    [LibraryImport(XServer.Library)]
    private static partial int XLookupString(ref XEvent press, byte[] text, int room, out nint symbol, nint state);

    // These take any number of names and values, ended by a zero.
    [LibraryImport(XServer.Library)] private static partial nint XSetIMValues(nint method, nint name, nint value, nint end);
    [LibraryImport(XServer.Library)] private static partial nint XSetICValues(nint context, nint name, nint value, nint end);
    [LibraryImport(XServer.Library)]
    private static partial nint XCreateIC(nint method, nint name1, nint value1, nint name2, nint value2, nint name3, nint value3,
        nint name4, nint value4, nint end);
    [LibraryImport(XServer.Library)]
    private static partial nint XVaCreateNestedList(int unused, nint name1, nint value1, nint name2, nint value2, nint name3, nint value3,
        nint name4, nint value4, nint end);
}
