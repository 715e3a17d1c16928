/*
 * Checks on Linux that reading the clipboard doesn't wait forever for a program that owns it but
 * never answers. A second X11 connection, opened through the imports below, plays that program,
 * while Clipboard uses its own.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine.Tests.Platform;

public sealed partial class ClipboardTests
{
    [Fact]
    public void AProgramThatHangsHoldsNobodyUp()
    {
        if (OperatingSystem.IsLinux()) DrawnFrames.Run(HangAndAsk); // elsewhere the system keeps what was copied
    }

    static bool HangAndAsk()
    {
        Clipboard.Text = "own";
        Assert.Equal("own", Clipboard.Text);

        nint hanging = XOpenDisplay(0);
        // An owner has to be a window, so a tiny one is made. Nothing here reads events from this
        // connection, so requests for the copied text stay unanswered.
        nint window = XCreateSimpleWindow(hanging, XDefaultRootWindow(hanging), 0, 0, 1, 1, 0, 0, 0);
        _ = XSetSelectionOwner(hanging, XInternAtom(hanging, "CLIPBOARD", 0), window, 0);
        // Xlib buffers requests, so without this the server might not know of the new owner when
        // the text is read.
        _ = XSync(hanging, 0);
        var watch = Stopwatch.StartNew();
        Assert.Equal("", Clipboard.Text);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 10);

        // Closing the connection destroys the window and leaves the clipboard without an owner,
        // after which copying must work again.
        _ = XCloseDisplay(hanging);
        Assert.Equal("", Clipboard.Text);
        Clipboard.Text = "again";
        Assert.Equal("again", Clipboard.Text);
        return true;
    }

    /// <summary>
    /// Loaded at the first call of an import, so systems without X11 can still run this class.
    /// </summary>
    const string Library = "libX11.so.6";
    [LibraryImport(Library)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(Library)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(Library)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(Library)] private static partial int XSync(nint display, int discards);
    [LibraryImport(Library)] private static partial int XSetSelectionOwner(nint display, nint name, nint window, nint time);
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfExists);
    [LibraryImport(Library)]
    private static partial nint XCreateSimpleWindow(nint display, nint parent, int x, int y, int width, int height, int border,
        nint borderColor, nint color);
}
