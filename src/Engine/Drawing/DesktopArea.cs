namespace Engine;

/// <summary>A part of the desktop in pixels: a display, or what a window has within its frame.</summary>
public readonly record struct DesktopArea(int X, int Y, int Width, int Height)
{
    const int LowestTitle = 20, Overlap = 8; // pixels; windows that were snapped to an edge may lie a little beyond it
    const int Frame = 40;
    const float TitleAndPanels = 0.15f; // of a display's height

    /// <summary>What a display has left between a window's title above and the system's panels, wherever they are.</summary>
    public DesktopArea RoomForWindow()
    {
        int edge = (int)(Height * TitleAndPanels / 2);
        return this with { Y = Y + edge, Height = Height - 2 * edge };
    }

    /// <summary>Whether the player sees a window here from corner to corner, even across displays, and its title.</summary>
    public bool IsInSight(DesktopArea[] displays, bool hasTitle)
    {
        int left = X + Overlap, right = X + Width - Overlap, top = hasTitle ? Y - LowestTitle : Y + Overlap, bottom = Y + Height - Overlap;
        (int X, int Y)[] corners = [(left, top), (right, top), (left, bottom), (right, bottom)];
        return corners.All(corner => displays.Any(display => display.Has(corner.X, corner.Y)));
    }

    /// <summary>Whether it is the same area, but for the little by which a window manager moves what it puts a frame around.</summary>
    public bool IsAbout(DesktopArea other) => Math.Max(Math.Abs(X - other.X), Math.Abs(Y - other.Y)) <= Frame
        && Math.Max(Math.Abs(Width - other.Width), Math.Abs(Height - other.Height)) <= Frame;

    public bool Has(int x, int y) => x >= X && y >= Y && x < X + Width && y < Y + Height;

    /// <summary>The area nearest to this one that lies within another; it is smaller only if that one is.</summary>
    public DesktopArea Within(DesktopArea other)
    {
        int width = Math.Min(Width, other.Width), height = Math.Min(Height, other.Height);
        return new(Math.Clamp(X, other.X, other.X + other.Width - width), Math.Clamp(Y, other.Y, other.Y + other.Height - height),
            width, height);
    }
}
