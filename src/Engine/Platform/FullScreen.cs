using Raylib_cs;

namespace Engine;

/// <summary>Has the window fill the screen, whose resolution stays, and gives it back its place later.</summary>
static class FullScreen
{
    /// <summary>Whether the window fills the screen.</summary>
    public static bool IsOn
    {
        get => OperatingSystem.IsLinux() ? WindowManager.FillsScreen : Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);
        set
        {
            if (OperatingSystem.IsLinux()) WindowManager.FillsScreen = value;
            else if (value != IsOn)
            {
                Raylib.ToggleBorderlessWindowed();
                Raylib.ClearWindowState(ConfigFlags.TopmostWindow); // or no other program could come in front of it
            }
        }
    }
}
