using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of an interface node. Its edges keep to two anchors, given as parts of the parent's rectangle:
/// with equal anchors it has a size of its own, else it stretches along with its parent.
/// </summary>
public sealed class UiRect : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), sizeDelta = new(100), size = new(100);
    Bounds seenParent; // the parent's rectangle for which the node's position holds

    /// <summary>The lower left anchor, from 0,0 (the parent's lower left corner) to 1,1.</summary>
    public Vector2 AnchorMin { get => anchorMin; set => Change(() => anchorMin = value); }

    /// <summary>The upper right anchor.</summary>
    public Vector2 AnchorMax { get => anchorMax; set => Change(() => anchorMax = value); }

    /// <summary>The point of the rectangle that stands at the node's position, from 0,0 to 1,1.</summary>
    public Vector2 Pivot { get => pivot; set => Change(() => pivot = value); }

    /// <summary>How much larger than the span of its anchors it is; with equal anchors, its size.</summary>
    public Vector2 SizeDelta { get => sizeDelta; set { if (sizeDelta != value) { sizeDelta = value; Resize(); } } }

    /// <summary>Where its pivot stands, seen from its anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => new Vector2(Node.Position.X, Node.Position.Y) - Reference(ParentBounds);
        set => Node.Position = new(Reference(ParentBounds) + value, Node.Position.Z);
    }

    /// <summary>Its width and height.</summary>
    [NotASetting]
    public Vector2 Size { get => size; set => SizeDelta = value - Span(ParentBounds); }

    /// <summary>Its rectangle in its node's own space.</summary>
    public Bounds Bounds => new(-pivot * size, (Vector2.One - pivot) * size);

    /// <summary>Told whenever its size changes.</summary>
    public event Action? Resized;

    protected internal override void OnCreate() => FollowParent();

    /// <summary>Fits it to its parent again; needed only after it was moved below another parent.</summary>
    public void FollowParent()
    {
        var parent = ParentBounds;
        if (parent == seenParent) return;
        var anchored = new Vector2(Node.Position.X, Node.Position.Y) - Reference(seenParent);
        seenParent = parent;
        Node.Position = new(Reference(parent) + anchored, Node.Position.Z);
        Resize();
    }

    Bounds ParentBounds => Node?.Parent?.Rect is { } parent ? parent.Bounds : default;

    Vector2 Span(Bounds parent) => parent.Size * (anchorMax - anchorMin);

    Vector2 Reference(Bounds parent) => parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);

    void Change(Action change)
    {
        if (Node is null) { change(); return; }
        var anchored = AnchoredPosition;
        change();
        AnchoredPosition = anchored;
        Resize();
    }

    void Resize()
    {
        if (Node is null) return;
        var wanted = Span(ParentBounds) + sizeDelta;
        if (wanted == size && seenParent == ParentBounds) return;
        size = wanted;
        foreach (var child in Node.Children) child.Rect?.FollowParent();
        Resized?.Invoke();
    }
}

/// <summary>A rectangle given by its lower left and upper right corners.</summary>
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2;
    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;
}
