using System.Numerics;

namespace Engine;

/// <summary>What a motion changes on its node.</summary>
public enum MotionOf { Position, Angles, Scale, Size, Opacity, Fill }

/// <summary>
/// A tween that content files set up: <c>Motion what=scale from=0 to=1 seconds=0.3 curve="0,0 0.7,1.1 1,1"</c>.
/// A node may have several.
/// </summary>
public sealed class Motion : TimedMotion
{
    PointPath? path;

    public MotionOf What { get; set; }

    /// <summary>Where it starts. On interface nodes a position is seen from the anchors; opacity and fill use the first number.</summary>
    public Vector3 From { get; set; }

    /// <summary>Where it ends.</summary>
    public Vector3 To { get; set; }

    /// <summary>Places to pass through at an even speed, for a position that doesn't go straight.</summary>
    public Vector3[] Path { get; set { field = value; path = value.Length > 0 ? new(value) : null; } } = [];

    protected override void Apply(float way)
    {
        var value = path?.At(way) ?? From + (To - From) * way;
        switch (What)
        {
            case MotionOf.Position when Node.Rect is { } rect: rect.AnchoredPosition = value.AsVector2(); break;
            case MotionOf.Position: Node.Position = value; break;
            case MotionOf.Angles: Node.Angles = value; break;
            case MotionOf.Scale: Node.Scale = value; break;
            case MotionOf.Size when Node.Rect is { } rect: rect.Size = value.AsVector2(); break;
            case MotionOf.Opacity when Get<IHasOpacity>() is { } fading: fading.Opacity = value.X; break;
            case MotionOf.Opacity when Get<IHasColor>() is { } colored: colored.Color = colored.Color.WithAlpha(value.X); break;
            case MotionOf.Fill when Get<IHasFill>() is { } filled: filled.Fill = value.X; break;
        }
    }
}
