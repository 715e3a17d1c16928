using System.Globalization;
using Raylib_cs;

namespace Engine;

/// <summary>Where the window stands and how large it is. The next start finds it as the player left it.</summary>
public static class WindowPlace
{
    const string Place = "Window.Place", Filling = "Window.Filling";
    const float UsualHeight = 1080;
    const int BareHeight = 720; // Linux' screens that are no higher are mostly virtual ones, without titles and panels

    static DesktopArea? stopgap; // where it was put because the displays have no room for the player's own place

    /// <summary>Puts it where it was; the first time in the middle, as large as texts elsewhere on this display ask for.</summary>
    /// <param name="width">Its width on a display of usual fineness.</param>
    /// <param name="height">Its height there.</param>
    public static void Restore(int width, int height)
    {
        if (Kept is { } kept && DisplayBehind(kept) is { } known)
        {
            if (IsInSight(kept)) Put(kept);
            else MakeDo(kept.Within(RoomOn(known))); // the displays may be others by now
            return;
        }
        var display = Display(Raylib.GetCurrentMonitor());
        float fineness = MathF.Max(1, MathF.Max(Raylib.GetWindowScaleDPI().Y, display.Height / UsualHeight));
        fineness = MathF.Min(fineness, (float)RoomOn(display).Height / height);
        MakeDo(Centered((int)(width * fineness), (int)(height * fineness), display));
    }

    /// <summary>Has it fill the screen or be maximised, if it did so; to be called once it is shown.</summary>
    public static void RestoreFilling()
    {
        if (Settings.User.GetString(Filling) == nameof(FullScreen)) FullScreen.IsOn = true;
        if (Settings.User.GetString(Filling) == nameof(Raylib.MaximizeWindow)) Raylib.MaximizeWindow();
    }

    /// <summary>
    /// Remembers how it stands. While it fills the screen, the place that it had before is still the one to go back to, and while it
    /// stands where the player hasn't put it, their own place waits for its display.
    /// </summary>
    public static void Keep()
    {
        string filling = FullScreen.IsOn ? nameof(FullScreen) : Raylib.IsWindowMaximized() ? nameof(Raylib.MaximizeWindow) : "";
        Settings.User.Set(Filling, filling);
        if (filling == "" && !Raylib.IsWindowMinimized()) KeepPlace(); // minimised, some systems put it far outside
        Settings.User.Save();
    }

    /// <summary>Brings it back into sight where the displays are others than before it filled the screen.</summary>
    public static void StayInSight()
    {
        if ((stopgap ?? Kept) is { } left && !IsInSight(left))
            MakeDo(left.Within(RoomOn(DisplayBehind(left) ?? Display(Raylib.GetCurrentMonitor()))));
    }

    /// <summary>Makes it no larger than the display. The library has centered it with its edges outside.</summary>
    public static void Fit(int width, int height)
    {
        var display = Display(Raylib.GetCurrentMonitor());
        if (display.Width > 0 && display.Height > 0 && (width > display.Width || height > display.Height))
            Put(Centered(width, height, display));
    }

    static void KeepPlace()
    {
        var corner = Raylib.GetWindowPosition();
        var now = new DesktopArea((int)corner.X, (int)corner.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        if (stopgap is { } place && now.IsAbout(place)) return;
        stopgap = null;
        Settings.User.Set(Place, string.Create(CultureInfo.InvariantCulture, $"{now.X} {now.Y} {now.Width} {now.Height}"));
    }

    static void MakeDo(DesktopArea place)
    {
        stopgap = place;
        Put(place);
    }

    static DesktopArea Centered(int width, int height, DesktopArea display)
    {
        int x = display.X + (display.Width - width) / 2, y = display.Y + (display.Height - height) / 2;
        return new DesktopArea(x, y, width, height).Within(display);
    }

    static void Put(DesktopArea place)
    {
        if (place.Width <= 0 || place.Height <= 0) return; // no display is connected
        Raylib.SetWindowSize(place.Width, place.Height);
        Raylib.SetWindowPosition(place.X, place.Y);
    }

    // Windows puts the title above the place that a program asks for, be it off the screen. On Linux the window manager looks after it.
    static bool IsInSight(DesktopArea window) => window.IsInSight([.. Displays], hasTitle: !OperatingSystem.IsLinux());

    static DesktopArea RoomOn(DesktopArea display) =>
        OperatingSystem.IsLinux() && display.Height <= BareHeight ? display : display.RoomForWindow();

    static DesktopArea? Kept =>
        Settings.User.GetString(Place).Split(' ') is [var x, var y, var width, var height]
        && int.TryParse(x, CultureInfo.InvariantCulture, out int left) && int.TryParse(y, CultureInfo.InvariantCulture, out int top)
        && int.TryParse(width, out int wide) && int.TryParse(height, out int high) && wide > 0 && high > 0
            ? new(left, top, wide, high) : null;

    /// <summary>The display on which its middle lies; null if that was unplugged.</summary>
    static DesktopArea? DisplayBehind(DesktopArea window)
    {
        foreach (var display in Displays)
            if (display.Has(window.X + window.Width / 2, window.Y + window.Height / 2)) return display;
        return null;
    }

    static IEnumerable<DesktopArea> Displays => Enumerable.Range(0, Raylib.GetMonitorCount()).Select(Display);

    static DesktopArea Display(int number)
    {
        var corner = Raylib.GetMonitorPosition(number);
        return new((int)corner.X, (int)corner.Y, Raylib.GetMonitorWidth(number), Raylib.GetMonitorHeight(number));
    }
}
