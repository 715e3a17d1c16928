using System.Numerics;

namespace Engine;

/// <summary>A rectangle given by its lower left and upper right corners.</summary>
public readonly record struct Bounds(Vector2 Min, Vector2 Max)
{
    /// <summary>A rectangle that leaves nothing out.</summary>
    public static readonly Bounds Everything = new(new(float.MinValue), new(float.MaxValue));

    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) * 0.5f;
    public float Area => IsEmpty ? 0 : Size.X * Size.Y;
    public bool IsEmpty => Max.X <= Min.X || Max.Y <= Min.Y;
    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;
    public bool Touches(in Bounds other) => Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;

    /// <summary>What both rectangles cover.</summary>
    public Bounds Cut(in Bounds other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>The upright rectangle around this one after it was moved, turned or scaled.</summary>
    public Bounds Around(in Matrix3x2 matrix)
    {
        Vector2 x = new(matrix.M11, matrix.M12), y = new(matrix.M21, matrix.M22);
        var half = Size * 0.5f;
        var reach = Vector2.Abs(x) * half.X + Vector2.Abs(y) * half.Y;
        var center = Vector2.Transform(Center, matrix);
        return new(center - reach, center + reach);
    }
}
