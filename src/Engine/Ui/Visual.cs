using System.Numerics;

namespace Engine;

/// <summary>A part of the interface that can be seen, such as a picture or a text. It draws itself inside its node's rectangle.</summary>
[Needs(typeof(UiRect))]
public abstract class Visual : Component, IHasColor
{
    /// <summary>Tints it; its opacity counts as well.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Takes the color out of it.</summary>
    public bool Grey { get; set; }

    /// <summary>Whether the pointer can hit it.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>The size it would like to have, which rows, columns and grids ask for.</summary>
    public virtual Vector2 PreferredSize => Node.Rect?.SizeDelta ?? default;

    /// <summary>Where it draws, in its node's own space; what reaches over the node's rectangle has to say so here.</summary>
    protected internal virtual Bounds Extent => Node.Rect!.Bounds;

    /// <summary>Whether the pointer hits it at a point of its rectangle, such as not in a hole.</summary>
    protected internal virtual bool IsHitAt(Vector2 point) => true;

    /// <summary>Whether nothing shines through anywhere in its rectangle, so that what lies below needn't be drawn.</summary>
    protected internal virtual bool IsOpaque => false;

    /// <summary>To be called when <see cref="PreferredSize"/> has changed.</summary>
    protected void PreferredSizeChanged() { if (Node is not null) Node.Rect?.AskForLayout(); }

    /// <summary>Hands its quads to the batch. The opacity of the groups above it and their grey are in the brush.</summary>
    protected internal abstract void Draw(UiBatch batch, in UiBrush brush);
}

/// <summary>What a visual inherits from above while it is drawn.</summary>
public readonly record struct UiBrush(Matrix3x2 ToScreen, Bounds Clip, float Opacity, bool Grey)
{
    /// <summary>How bright it is, from 0 to 1; widgets darken while they are pressed.</summary>
    public float Shade { get; init; } = 1;

    /// <summary>Where it fades away.</summary>
    public FadingEdges Edges { get; init; }
}
