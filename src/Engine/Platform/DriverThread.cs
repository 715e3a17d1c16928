using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Engine;

/// <summary>
/// The software driver on Linux does two thirds of a frame's work inside the calls that ask for it. On a thread of its own it does that
/// while the game goes on.
/// </summary>
static partial class DriverThread
{
    /// <summary>Has the driver start it when the window opens.</summary>
    public static void Ask()
    {
        NativeEnvironment.Prepare();
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libX11.so.6", out _)) _ = XInitThreads(); // both talk to the screen
    }

    [LibraryImport("libX11.so.6")]
    [SupportedOSPlatform("linux")]
    private static partial int XInitThreads();
}
