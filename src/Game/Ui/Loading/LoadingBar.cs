namespace GameUI;

/// <summary>The screen between two scenes, and while the game starts.</summary>
public sealed class LoadingBar : LoadUI
{
    /// <summary>What is waited for has arrived.</summary>
    public static bool IsLoaded { get; set; }

    public static bool IsShowing { get; private set; }

    /// <summary>Shows a bar that moves by itself until <see cref="IsLoaded"/>; then next follows.</summary>
    public static void Show(string updateText, Action? next) => throw new NotImplementedException();

    /// <summary>Shows a bar at a value, which moves by itself only if wanted.</summary>
    public static void Show(string updateText, float value, bool isFake, Action? next) => throw new NotImplementedException();
}
