using System.Numerics;

namespace Engine;

/// <summary>
/// The rectangle of an interface node. Its edges keep to two anchors, given as parts of the parent's rectangle:
/// with equal anchors it has a size of its own, else it stretches along with its parent.
/// Where no size is given, it takes the size that its content prefers.
/// </summary>
public sealed partial class UiRect : Component
{
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), sizeDelta = new(100), size = new(100);
    Vector2 reference; // where the point that its position counts from lies in the parent's space
    Vector2? early; // a position given before it had a node

    /// <summary>The lower left anchor, from 0,0 (the parent's lower left corner) to 1,1.</summary>
    public Vector2 AnchorMin { get => anchorMin; set { if (anchorMin != value) { anchorMin = value; FollowParent(); } } }

    /// <summary>The upper right anchor.</summary>
    public Vector2 AnchorMax { get => anchorMax; set { if (anchorMax != value) { anchorMax = value; FollowParent(); } } }

    /// <summary>The point of the rectangle that stands at the node's position, from 0,0 to 1,1.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            if (pivot == value) return;
            pivot = value;
            FollowParent();
            TellChildren();
        }
    }

    /// <summary>How much larger than the span of its anchors it is; with equal anchors, its size.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set
        {
            AutoWidth = AutoHeight = false;
            if (sizeDelta == value) return;
            sizeDelta = value;
            Resize();
            AskForLayout();
        }
    }

    // These two come after SizeDelta, which ends them: copies take settings over in this order.

    /// <summary>Whether it is as wide as its content likes; giving it a size ends that.</summary>
    public bool AutoWidth { get; set { if (field != value) { field = value; Resize(); AskForLayout(); } } } = true;

    /// <summary>Whether it is as high as its content likes; giving it a size ends that.</summary>
    public bool AutoHeight { get; set { if (field != value) { field = value; Resize(); AskForLayout(); } } } = true;

    /// <summary>Where its pivot stands, seen from its anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => Node is null ? early ?? default : Flat(Node.Position) - reference;
        set
        {
            if (Node is null) early = value;
            else Node.Position = new(reference + value, Node.Position.Z);
        }
    }

    /// <summary>Its width and height.</summary>
    [NotASetting] public Vector2 Size { get => size; set => SizeDelta = value - Span(ParentBounds); }

    /// <summary>Its rectangle in its node's own space.</summary>
    public Bounds Bounds => new(-pivot * size, (Vector2.One - pivot) * size);

    /// <summary>Told whenever its size changes.</summary>
    public event Action? Resized;

    /// <summary>Makes it cover its parent but for a margin.</summary>
    public void Fill(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new(-2 * margin);
        AnchoredPosition = (Vector2.One - pivot * 2) * margin;
    }

    /// <summary>Takes its place when it joins its node, which may be switched off.</summary>
    internal void Join()
    {
        var anchored = early ?? Flat(Node.Position);
        reference = Reference(ParentBounds);
        AnchoredPosition = anchored;
        NoticeAll();
        Resize();
        TellChildren();
    }

    /// <summary>Keeps its distance from its anchors after the parent's rectangle changed, or the parent itself.</summary>
    internal void FollowParent()
    {
        if (Node is null) return;
        var now = Reference(ParentBounds);
        if (now != reference)
        {
            Node.Position += new Vector3(now - reference, 0);
            reference = now;
        }
        Resize();
    }

    protected internal override void OnEnable() => AskForLayout();

    Bounds ParentBounds => Node?.Parent?.Rect is { } parent ? parent.Bounds : default;

    Vector2 Span(in Bounds parent) => parent.Size * (anchorMax - anchorMin);

    Vector2 Reference(in Bounds parent) => parent.Min + parent.Size * (anchorMin + (anchorMax - anchorMin) * pivot);

    static Vector2 Flat(Vector3 v) => new(v.X, v.Y);

    void Resize()
    {
        if (Node is null) return;
        var wanted = Span(ParentBounds) + sizeDelta;
        SetSize(new(IsSizedByLayout(0) ? size.X : wanted.X, IsSizedByLayout(1) ? size.Y : wanted.Y));
    }

    void SetSize(Vector2 wanted)
    {
        if (wanted == size) return;
        size = wanted;
        TellChildren();
        if (HasContent) AskForLayout();
        Resized?.Invoke();
    }

    void TellChildren()
    {
        if (Node is null) return;
        var children = Node.ChildList;
        for (int i = 0; i < children.Count; i++) children[i].Rect?.FollowParent();
    }
}
