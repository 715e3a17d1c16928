using System.Numerics;

namespace Engine;

/// <summary>A curve that runs smoothly through points.</summary>
public static class Spline
{
    /// <summary>The place between a point and the next, 0 being the first and 1 the second.</summary>
    public static Vector3 At(ReadOnlySpan<Vector3> points, int piece, float t)
    {
        Vector3 a = points[Math.Max(0, piece - 1)], b = points[piece], c = points[piece + 1],
            d = points[Math.Min(points.Length - 1, piece + 2)];
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}
