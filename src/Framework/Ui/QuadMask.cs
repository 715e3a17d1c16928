using System.Numerics;
using Engine;

namespace OrvPlugin;

/// <summary>
/// Darkens the whole screen but for a hole with soft light around it, to which it draws the player's eye and through which the pointer
/// reaches what lies below.
/// </summary>
public class QuadMask : Visual
{
    const float Feather = 14;

    public QuadMask() => Color = new(0, 0, 0, 0.7f);

    /// <summary>The camera that sees the places for <see cref="SetByWorld"/>; by default the one that films to the screen.</summary>
    [NotASetting] public Camera? Camera { get; set; }

    /// <summary>The hole, in the node's own space.</summary>
    [NotASetting] public Bounds rect { get; private set; }

    /// <summary>Puts the hole on a part of the screen, given in pixels from its lower left corner.</summary>
    public void Set(Bounds screenRect) => rect = new(Node.Rect!.FromScreen(screenRect.Min), Node.Rect.FromScreen(screenRect.Max));

    /// <summary>Puts the hole round a place in the world; the size is in pixels.</summary>
    public void SetByWorld(Vector3 position, Vector2 size)
    {
        if (OnScreen(position) is { } middle) Set(new(middle - size / 2, middle + size / 2));
        else Log.Error("camera not found");
    }

    protected virtual Vector2? OnScreen(Vector3 place) =>
        (Camera.OrNull() ?? World.Get<Drawing>().MainCamera)?.ToScreen(place).AsVector2();

    protected override bool IsHitAt(Vector2 point) => !rect.Contains(point);

    protected override void Draw(UiBatch batch, in UiBrush brush)
    {
        var all = Node.Rect!.Bounds;
        var soft = new Vector2(MathF.Min(Feather, MathF.Min(rect.Size.X, rect.Size.Y) / 2)); // so that it can close wholly
        var hole = new Bounds(rect.Min - soft, rect.Max + soft).Cut(all);
        if (hole.IsEmpty)
        {
            batch.AddPlain(brush, all, Color);
            return;
        }
        batch.AddPlain(brush, all with { Max = new(all.Max.X, hole.Min.Y) }, Color);
        batch.AddPlain(brush, all with { Min = new(all.Min.X, hole.Max.Y) }, Color);
        batch.AddPlain(brush, new(new(all.Min.X, hole.Min.Y), new(hole.Min.X, hole.Max.Y)), Color);
        batch.AddPlain(brush, new(new(hole.Max.X, hole.Min.Y), new(all.Max.X, hole.Max.Y)), Color);
        DrawEdge(batch, brush, soft);
    }

    /// <summary>Four strips round the hole, from nothing to the dark. What of them lies beyond the screen isn't seen.</summary>
    void DrawEdge(UiBatch batch, in UiBrush brush, Vector2 soft)
    {
        uint dark = Ink.Pack(Color);
        Vector2 inner = rect.Size / 2, outer = inner + soft;
        ReadOnlySpan<Vector2> corners = [new(-1, -1), new(1, -1), new(1, 1), new(-1, 1), new(-1, -1)];
        UiVertex At(Vector2 offset, uint ink) => new(rect.Center + offset, default, ink, default);
        for (int i = 0; i < 4; i++)
        {
            var from = corners[i];
            var to = corners[i + 1];
            batch.AddShape([At(from * outer, dark), At(to * outer, dark), At(to * inner, 0), At(from * inner, 0)], brush);
        }
    }
}
