using System.Numerics;

namespace Engine;

/// <summary>The outline that walkable ground and what is cut out of it have in common.</summary>
public abstract class WalkOutline : Component
{
    /// <summary>Its width and depth.</summary>
    public Vector2 Size = new(10);

    /// <summary>Its corners, right and forward from its node, for another outline than a rectangle.</summary>
    public Vector2[] Corners = [];

    /// <summary>Rounds the rectangle into an ellipse.</summary>
    public bool Round;

    internal ReadOnlySpan<Vector2> Outline()
    {
        if (Corners.Length > 2) return Corners;
        var outline = new Vector2[Round ? 16 : 4];
        for (int i = 0; i < outline.Length; i++)
        {
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / outline.Length);
            outline[i] = Size / 2 * (Round ? new Vector2(cos, sin) : new(MathF.Sign(cos), MathF.Sign(sin)));
        }
        return outline;
    }

    protected internal override void OnEnable() => AskForSurvey();

    protected internal override void OnDisable() => AskForSurvey();

    // Trees and tables also stand on the sets that screens film, outside of the scene, where nobody walks.
    void AskForSurvey()
    {
        var top = Node;
        while (top.Parent is { } above) top = above;
        if (top == World.Scene) World.Get<Navigation>().Rebuild();
    }
}

/// <summary>
/// Ground on which agents walk: flat, a ramp, or tilted with its node. Grounds that meet at about the same height join;
/// where they overlap, the later one counts. It stays where it was when it was switched on.
/// </summary>
public sealed class WalkArea : WalkOutline
{
    /// <summary>Its number, 0 to 31, by which agents may be kept off it.</summary>
    public int Area;

    /// <summary>How much higher its front edge is than its back edge.</summary>
    public float Rise;

    /// <summary>On the first area of a place that was built ahead: the ground of it all.</summary>
    internal Survey? Survey;
}

/// <summary>A hole in the walkable ground, around a house or a tree.</summary>
public sealed class WalkObstacle : WalkOutline
{
    /// <summary>How far up it reaches; ground above that, such as a bridge, stays whole.</summary>
    public float Height = 2;
}
