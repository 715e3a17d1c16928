using Raylib_cs;

namespace Engine;

/// <summary>The system's clipboard; without a window, one of the program's own.</summary>
public static class Clipboard
{
    static string own = "";

    /// <summary>The text that it holds, "" when there is none or when the program that has it doesn't answer.</summary>
    public static string Text
    {
        get
        {
            if (!Window.IsOpen) return own;
            if (OperatingSystem.IsLinux())
            {
                if (ClipboardOwner.IsOwn) return own;
                if (!ClipboardOwner.Answers()) return "";
            }
            return Raylib.GetClipboardText_() ?? "";
        }
        set
        {
            own = value;
            if (!Window.IsOpen) return;
            Raylib.SetClipboardText(value);
            if (OperatingSystem.IsLinux()) ClipboardOwner.Note();
        }
    }
}
