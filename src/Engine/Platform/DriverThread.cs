using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The software driver on Linux does two thirds of a frame's work inside the calls that ask for it. On a thread of its own it does that
/// while the game goes on.
/// </summary>
static partial class DriverThread
{
    const int Never = 0;

    /// <summary>Has the driver start it; it looks only when the window opens. What the player has set for it stays.</summary>
    public static void Ask()
    {
        if (!OperatingSystem.IsLinux()) return;
        if (!NativeLibrary.TryLoad("libc.so.6", out _) || !NativeLibrary.TryLoad("libX11.so.6", out _)) return;
        _ = XInitThreads(); // both threads talk to the screen
        SetVariable("mesa_glthread", "true", Never);
        SetVariable("MESA_DEBUG", "silent", Never); // or it tells the player of the line above
    }

    // The runtime keeps changes to the environment to itself.
    [LibraryImport("libc.so.6", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial void SetVariable(string name, string value, int replace);

    [LibraryImport("libX11.so.6")] private static partial int XInitThreads();
}
