using System.Numerics;

namespace Engine;

/// <summary>One visual as it stands on the screen in this frame.</summary>
struct Shown
{
    public Visual Visual;
    public Vector2 X, Y, Origin;
    public Bounds Seen, Clip; // what it draws on, and what of that may be seen
    public float Opacity, Shade;
    public bool Grey, Touchable;

    public readonly Matrix3x2 ToScreen => new(X.X, X.Y, Y.X, Y.Y, Origin.X, Origin.Y);

    public readonly UiBrush Brush => new(ToScreen, Clip, Opacity, Grey) { Shade = Shade };
}
