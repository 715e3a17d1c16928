using System.Numerics;

namespace GameUI;

/// <summary>Describes something beside it while it is held down; see <see cref="HeldTip"/>.</summary>
public abstract class HeldTipDialog : DialogUI
{
    const float Gap = 8;
    Node? described;

    /// <summary>The panel, which stands where the described thing is.</summary>
    public UiRect pos { get; set; } = null!;

    /// <summary>Stands above the anchor, or below it where there is no room, and always inside the window.</summary>
    private protected void StandBeside(Node anchor)
    {
        described = anchor;
        World.Get<UiSystem>().Layout();
        var room = pos.Node.Parent!.Rect!.Bounds;
        var beside = anchor.Rect is { } rect ? pos.Node.Parent.Rect.BoundsOf(rect) : new Bounds();
        var size = pos.Size;
        float bottom = beside.Max.Y + Gap;
        if (bottom + size.Y > room.Max.Y - Gap) bottom = beside.Min.Y - Gap - size.Y;
        Vector2 edge = new(Gap), least = room.Min + edge, most = Vector2.Max(least, room.Max - edge - size);
        pos.Node.Position = new(Vector2.Clamp(new(beside.Center.X - size.X / 2, bottom), least, most) - pos.Bounds.Min, 0);
    }

    // There is nothing on it to press, and what it lies over can still be reached with keys.
    protected override void OnCreate() => Node.GetOrAdd<Fade>().Touchable = false;

    // A list may still scroll to it.
    protected override void OnLateFrame()
    {
        if (described is { IsActive: true } anchor) StandBeside(anchor);
    }
}
