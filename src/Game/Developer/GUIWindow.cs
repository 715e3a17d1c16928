using System.Numerics;

namespace GameClient;

/// <summary>A plain window of <see cref="ClientGUI"/>; its place and size are in the units of the design.</summary>
public sealed class GUIWindow(string title, float width, float height, bool dragable = true)
{
    /// <summary>Its number while it is shown, else -1.</summary>
    public int WinID { get; internal set; } = -1;

    public string WinTitle => title;
    public bool Dragable => dragable;
    public bool IsModel { get; internal set; }

    /// <summary>Its upper left corner.</summary>
    public Vector2 Position { get; set; }
    public Vector2 Size { get; set; } = new(width, height);

    /// <summary>How dark the game is while it is the first that is shown, from 0 to 1.</summary>
    public float BlackAlpha { get; init; } = 0.7f;

    /// <summary>Its middle stays where it is.</summary>
    public void SetSize(float width, float height) =>
        (Position, Size) = (Position + (Size - new Vector2(width, height)) / 2, new(width, height));
}

/// <summary>Has a window and fills it with ImGui calls.</summary>
public interface IWindowOwner
{
    GUIWindow Window { get; }

    void WinFunc();
    void OnWinOpen() { }
    void OnWinClose() { }
}
