using System.Numerics;

namespace Engine;

/// <summary>A part of the interface that can be seen, such as a picture or a text. It draws itself inside its node's rectangle.</summary>
[Needs(typeof(UiRect))]
public abstract class Visual : Component, IHasColor
{
    /// <summary>Tints it; its opacity counts as well.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Whether the pointer can hit it.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>The size it would like to have, which rows, columns and grids ask for.</summary>
    public virtual Vector2 PreferredSize => Node.Rect?.Size ?? default;

    /// <summary>Hands its quads to the batch. The opacity of the groups above it and their grey are in the brush.</summary>
    protected internal abstract void Draw(UiBatch batch, in UiBrush brush);
}

/// <summary>What a visual inherits from above while it is drawn.</summary>
public readonly record struct UiBrush(Matrix3x2 ToScreen, Bounds Clip, float Opacity, bool Grey);
