using System.Numerics;

namespace GameUI;

/// <summary>Gives a player's picture in a corner of the screen room for a frame whose ornaments reach far over it.</summary>
public sealed class RoomForFrame : Component
{
    const float Large = 1.5f;

    bool isLarge;

    public UiRect frame = null!;

    /// <summary>How large the picture still is then, and where it moves.</summary>
    public float scale = 0.74f;
    public Vector2 shift;

    protected override void OnLateFrame()
    {
        if (frame.Size.X > Node.Rect!.Size.X * Large == isLarge) return;
        isLarge = !isLarge;
        Node.Scale = new(isLarge ? scale : 1);
        Node.Rect.AnchoredPosition += isLarge ? shift : -shift;
    }
}
