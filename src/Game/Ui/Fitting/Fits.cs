using System.Numerics;

namespace GameUI;

/// <summary>Moves its rectangle out from under a notch at the screen's left edge.</summary>
[Needs(typeof(UiRect))]
public class LiuhaipingFit : Component
{
    /// <summary>How many pixels the notch takes; a window has none.</summary>
    public static float LiuhaiWidth { get; set; }

    /// <summary>The same in the units of its layout.</summary>
    protected float Inset => LiuhaiWidth / (Node.GetAbove<Canvas>()?.Top.PixelsPerUnit ?? 1);

    protected override void OnStart() => Node.Rect!.AnchoredPosition += new Vector2(Inset, 0);
}

/// <summary>Moves only the left edge, so that a board gets narrower.</summary>
public sealed class BoardFit : LiuhaipingFit
{
    protected override void OnStart()
    {
        var board = Node.Rect!;
        var place = board.AnchoredPosition;
        board.SizeDelta -= new Vector2(Inset, 0);
        board.AnchoredPosition = place + new Vector2(Inset * (1 - board.Pivot.X), 0);
    }
}

/// <summary>Makes its rectangle as high as its parent at the start, and keeps its shape.</summary>
[Needs(typeof(UiRect))]
public sealed class ScaleTools : Component
{
    /// <summary>Whether what is below it grows along.</summary>
    public bool ScaleObject;

    protected override void OnStart()
    {
        var rect = Node.Rect!;
        if (rect.Size.Y <= 0 || Node.Parent?.Rect is not { } parentRect) return;
        float scale = parentRect.Size.Y / rect.Size.Y;
        if (ScaleObject) Node.Scale *= scale;
        else rect.Size *= scale;
    }
}

/// <summary>Keeps the left edge of a centered rectangle in one place, however wide it grows.</summary>
public sealed class UISetLeftPosition : Component
{
    public UiRect? target;
    public float posX;

    protected override void OnLateFrame() => target?.Node.SetLocalPositionX(target.Size.X / 2 + posX);
}

/// <summary>A pivot that a rectangle is to get.</summary>
[TemplateRecord]
public sealed class PivotData
{
    public UiRect rectTrans = null!;
    public Vector2 pivot;

    public void SetData() => rectTrans.Pivot = pivot;
}
