using System.Numerics;

namespace GameUI;

/// <summary>Dims its whole rectangle but for a hole with a soft edge, through which the pointer reaches what lies below.</summary>
public sealed class DarkHole : Visual
{
    const float Feather = 14;

    /// <summary>How much the dark hides, from 0 to 1.</summary>
    public float Alpha = 0.5f;

    public DarkHole() => Color = Color.Black;

    public static DarkHole? ins { get => field.OrNull(); private set; }

    /// <summary>The hole, in the node's own space.</summary>
    [NotASetting] public Bounds rect { get; private set; }

    /// <summary>Puts the hole round a point of the interface, this many pixels wide and high.</summary>
    public void SetByWorld(Vector3 worldPos, Vector2 wh)
    {
        var middle = Node.Rect!.ToScreen(Node.ToLocal(worldPos).AsVector2());
        Set(new(middle - wh / 2, middle + wh / 2));
    }

    /// <summary>Puts the hole on a rectangle of the screen, in pixels.</summary>
    public void Set(Bounds screenRect) => rect = new(Node.Rect!.FromScreen(screenRect.Min), Node.Rect.FromScreen(screenRect.Max));

    protected override void OnCreate() => ins = this;

    protected override bool IsHitAt(Vector2 point) => !rect.Contains(point);

    protected override void Draw(UiBatch batch, in UiBrush brush)
    {
        var dark = Color.WithAlpha(Color.A * Alpha);
        var (all, hole) = (Node.Rect!.Bounds, rect.Cut(Node.Rect.Bounds));
        if (hole.IsEmpty)
        {
            batch.AddPlain(brush, all, dark);
            return;
        }
        batch.AddPlain(brush, all with { Max = new(all.Max.X, hole.Min.Y) }, dark);
        batch.AddPlain(brush, all with { Min = new(all.Min.X, hole.Max.Y) }, dark);
        batch.AddPlain(brush, new(new(all.Min.X, hole.Min.Y), new(hole.Min.X, hole.Max.Y)), dark);
        batch.AddPlain(brush, new(new(hole.Max.X, hole.Min.Y), new(all.Max.X, hole.Max.Y)), dark);
        DrawEdge(batch, brush, hole, Ink.Pack(dark));
    }

    /// <summary>Four strips that run from the dark at the hole's edge to nothing further in.</summary>
    static void DrawEdge(UiBatch batch, in UiBrush brush, Bounds hole, uint dark)
    {
        Vector2 outer = hole.Size / 2, inner = Vector2.Max(outer - new Vector2(Feather), default);
        ReadOnlySpan<Vector2> corners = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1), new(-1, -1)];
        UiVertex At(Vector2 offset, uint ink) => new(hole.Center + offset, default, ink, default);
        for (int i = 0; i < 4; i++)
        {
            var (from, to) = (corners[i], corners[i + 1]);
            batch.AddShape([At(from * outer, dark), At(to * outer, dark), At(to * inner, 0), At(from * inner, 0)], brush);
        }
    }
}
