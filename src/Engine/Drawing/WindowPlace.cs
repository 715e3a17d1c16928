using System.Globalization;
using Raylib_cs;

namespace Engine;

/// <summary>Where the window stands and how large it is. The next start finds it as the player left it.</summary>
static class WindowPlace
{
    const string Place = "Window.Place", Filling = "Window.Filling";
    const float UsualHeight = 1080, MostOfDisplay = 0.85f;

    /// <summary>Puts it where it was; the first time in the middle, as large as texts elsewhere on this display ask for.</summary>
    /// <param name="width">Its width on a display of usual fineness.</param>
    /// <param name="height">Its height there.</param>
    public static void Restore(int width, int height)
    {
        if (Kept is { } kept && DisplayBehind(kept) is { } known)
        {
            Raylib.SetWindowSize(kept.Width, kept.Height);
            Raylib.SetWindowPosition(kept.X, kept.Y);
            FitInto(known, kept.Width, kept.Height); // it may have another resolution by now
            return;
        }
        var display = Display(Raylib.GetCurrentMonitor());
        float fineness = MathF.Max(1, MathF.Max(Raylib.GetWindowScaleDPI().Y, display.Height / UsualHeight));
        // Where there is room for its title and the system's panels, they get it.
        if (display.Height > height) fineness = MathF.Min(fineness, MostOfDisplay * display.Height / height);
        Center((int)(width * fineness), (int)(height * fineness), display);
    }

    /// <summary>Has it fill the screen or be maximised, if it did so; to be called once it is shown.</summary>
    public static void RestoreFilling()
    {
        if (Settings.User.GetString(Filling) == nameof(FullScreen)) FullScreen.IsOn = true;
        if (Settings.User.GetString(Filling) == nameof(Raylib.MaximizeWindow)) Raylib.MaximizeWindow();
    }

    /// <summary>Remembers how it stands. While it fills the screen, the place that it had before is still the one to go back to.</summary>
    public static void Keep()
    {
        string filling = FullScreen.IsOn ? nameof(FullScreen) : Raylib.IsWindowMaximized() ? nameof(Raylib.MaximizeWindow) : "";
        Settings.User.Set(Filling, filling);
        if (filling == "" && !Raylib.IsWindowMinimized()) // which some systems put far outside
        {
            var corner = Raylib.GetWindowPosition();
            Settings.User.Set(Place, string.Create(CultureInfo.InvariantCulture,
                $"{corner.X} {corner.Y} {Raylib.GetScreenWidth()} {Raylib.GetScreenHeight()}"));
        }
        Settings.User.Save();
    }

    /// <summary>Centers it where the display has been unplugged on which it stood before it filled the screen.</summary>
    public static void StayInSight()
    {
        if (Kept is { } kept && DisplayBehind(kept) is null) Center(kept.Width, kept.Height, Display(Raylib.GetCurrentMonitor()));
    }

    /// <summary>Makes it no larger than the display. The library has centered it with its edges outside.</summary>
    public static void Fit(int width, int height) => FitInto(Display(Raylib.GetCurrentMonitor()), width, height);

    static void FitInto(Area display, int width, int height)
    {
        if (display.Width > 0 && display.Height > 0 && (width > display.Width || height > display.Height)) Center(width, height, display);
    }

    static void Center(int width, int height, Area display)
    {
        width = Math.Min(width, display.Width);
        height = Math.Min(height, display.Height);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowPosition(display.X + (display.Width - width) / 2, display.Y + (display.Height - height) / 2);
    }

    static Area? Kept =>
        Settings.User.GetString(Place).Split(' ') is [var x, var y, var width, var height]
        && int.TryParse(x, CultureInfo.InvariantCulture, out int left) && int.TryParse(y, CultureInfo.InvariantCulture, out int top)
        && int.TryParse(width, out int wide) && int.TryParse(height, out int high) && wide > 0 && high > 0
            ? new(left, top, wide, high) : null;

    /// <summary>The display on which its middle lies; null if that was unplugged.</summary>
    static Area? DisplayBehind(Area window)
    {
        for (int i = 0; i < Raylib.GetMonitorCount(); i++)
        {
            var display = Display(i);
            int x = window.X + window.Width / 2 - display.X, y = window.Y + window.Height / 2 - display.Y;
            if (x >= 0 && y >= 0 && x < display.Width && y < display.Height) return display;
        }
        return null;
    }

    static Area Display(int number)
    {
        var corner = Raylib.GetMonitorPosition(number);
        return new((int)corner.X, (int)corner.Y, Raylib.GetMonitorWidth(number), Raylib.GetMonitorHeight(number));
    }

    readonly record struct Area(int X, int Y, int Width, int Height);
}
