using Raylib_cs;

namespace Engine;

/// <summary>The system's clipboard; without a window, one of the program's own.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>The text that it holds, "" when there is none.</summary>
    public static string Text
    {
        get => Window.IsOpen ? Raylib.GetClipboardText_() ?? "" : own;
        set
        {
            own = value;
            if (Window.IsOpen) Raylib.SetClipboardText(value);
        }
    }
}
