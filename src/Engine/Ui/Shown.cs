using System.Numerics;

namespace Engine;

/// <summary>One visual as it stands on the screen in this frame.</summary>
struct Shown
{
    public Visual Visual;
    public Vector2 X, Y, Origin;
    public Bounds Seen, Clip; // what it draws on, and what of that may be seen
    public FadingEdges Edges;
    public float Opacity, Shade;
    public bool Grey, Touchable;

    public readonly Matrix3x2 ToScreen => new(X.X, X.Y, Y.X, Y.Y, Origin.X, Origin.Y);

    /// <summary>Whether it hides all of a window of this size.</summary>
    public readonly bool Covers(Vector2 window)
    {
        const float Slack = 0.5f; // a pixel counts by its middle
        var drawn = Seen.Cut(Clip);
        bool fills = drawn.Min.X < Slack && drawn.Min.Y < Slack && drawn.Max.X > window.X - Slack && drawn.Max.Y > window.Y - Slack;
        return fills && Opacity >= 1 && X.Y == 0 && Y.X == 0 && Visual.IsWorking && Visual.IsOpaque;
    }

    public readonly UiBrush Brush => new(ToScreen, Clip, Opacity, Grey) { Shade = Shade, Edges = Edges };
}
