using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// The program that holds what the clipboard stands for, and hands it over when it is asked. The window library would wait for one that
/// hangs for as long as it does.
/// </summary>
[SupportedOSPlatform("linux")]
static partial class ClipboardOwner
{
    const int Answer = 31;
    static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    static nint own, ear;

    /// <summary>Whether it is this program, which can't ask itself.</summary>
    public static bool IsOwn => own != 0 && Find() == own;

    /// <summary>Takes note that this program has just become it.</summary>
    public static void Note() => own = Find();

    /// <summary>Whether it answers, be it only that it has no text. Where nobody has to be asked, the system does.</summary>
    public static bool Answers()
    {
        nint display = XServer.Display;
        if (display == 0) return true;
        if (ear == 0) ear = XCreateSimpleWindow(display, XServer.XDefaultRootWindow(display), 0, 0, 1, 1, 0, 0, 0);
        while (IsAnswered(display)) { } // too late, the last time
        nint kinds = XServer.Atom(display, "TARGETS");
        _ = XConvertSelection(display, Clipboard(display), kinds, kinds, ear, 0);
        var watch = Stopwatch.StartNew();
        while (!IsAnswered(display))
        {
            if (watch.Elapsed > patience) return false;
            Thread.Sleep(1);
        }
        return true;
    }

    static nint Find() => XServer.Display == 0 ? 0 : XGetSelectionOwner(XServer.Display, Clipboard(XServer.Display));
    static nint Clipboard(nint display) => XServer.Atom(display, "CLIPBOARD");
    static bool IsAnswered(nint display) => XCheckTypedWindowEvent(display, ear, Answer, out _) != 0;

    [LibraryImport(XServer.Library)] private static partial nint XGetSelectionOwner(nint display, nint selection);
    [LibraryImport(XServer.Library)]
    private static partial int XConvertSelection(nint display, nint selection, nint target, nint property, nint requestor, nint time);
    [LibraryImport(XServer.Library)]
    private static partial nint XCreateSimpleWindow(nint display, nint parent, int x, int y, int width, int height, int border,
        nint borderColor, nint color);
    [LibraryImport(XServer.Library)]
    private static partial int XCheckTypedWindowEvent(nint display, nint window, int type, out XEvent found);
}
