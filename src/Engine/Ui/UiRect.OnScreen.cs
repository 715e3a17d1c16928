using System.Numerics;

namespace Engine;

/// <summary>Where a rectangle lies on the screen, in pixels from the window's lower left corner.</summary>
public sealed partial class UiRect
{
    /// <summary>The upright rectangle of the screen around it.</summary>
    public Bounds OnScreen => Bounds.Around(ScreenMatrix);

    /// <summary>Turns a point of its node's own space into one of the screen.</summary>
    public Vector2 ToScreen(Vector2 point) => Vector2.Transform(point, ScreenMatrix);

    /// <summary>Turns a point of the screen into one of its node's own space.</summary>
    public Vector2 FromScreen(Vector2 point) => Matrix3x2.Invert(ScreenMatrix, out var back) ? Vector2.Transform(point, back) : default;

    /// <summary>Turns the rectangle of a node below it, or elsewhere on the screen, into its own space.</summary>
    public Bounds BoundsOf(UiRect other) =>
        Matrix3x2.Invert(ScreenMatrix, out var back) ? other.Bounds.Around(other.ScreenMatrix * back) : default;

    Matrix3x2 ScreenMatrix => ScopeOf(Node).ToScreen;

    static UiScope ScopeOf(Node node)
    {
        if (node.Parent is null) return new() { X = Vector2.UnitX, Y = Vector2.UnitY };
        UiScope.Enter(node.Rect?.Canvas is { Above: null } top ? top.Begin() : ScopeOf(node.Parent), node, out var scope);
        return scope;
    }
}
