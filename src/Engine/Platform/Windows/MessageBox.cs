using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Tells the player something while there is no window to tell it in.</summary>
public static partial class MessageBox
{
    const int Error = 0x10;

    /// <summary>Waits until it was read. Only Windows shows it; elsewhere, whoever opens a program sees what it writes.</summary>
    public static void Show(string title, string text)
    {
        if (OperatingSystem.IsWindows()) _ = MessageBoxW(0, text, title, Error);
    }

    [LibraryImport("user32", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBoxW(nint owner, string text, string title, int kind);
}
