using System.Numerics;

namespace Engine;

/// <summary>Boxes along the world's axes, given by their middle and how far they reach from it.</summary>
static class Box
{
    public static (Vector3 Middle, Vector3 Reach) Around(Vector3[] points)
    {
        if (points.Length == 0) return default;
        Vector3 min = points[0], max = points[0];
        foreach (var point in points)
        {
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
        return ((min + max) / 2, (max - min) / 2);
    }

    /// <summary>How far along a ray each step of one unit takes, as <see cref="IsMet"/> wants it.</summary>
    public static Vector3 Pace(Vector3 direction)
    {
        return new(Part(direction.X), Part(direction.Y), Part(direction.Z));

        static float Part(float step) => MathF.Abs(step) < 1e-20f ? 1e20f : 1 / step; // no infinities, which make no numbers
    }

    /// <summary>Whether a ray comes through within a length.</summary>
    public static bool IsMet(Vector3 middle, Vector3 reach, Vector3 origin, Vector3 pace, float length)
    {
        Vector3 near = (middle - origin) * pace, far = Vector3.Abs(reach * pace);
        Vector3 enter = near - far, leave = near + far;
        return MathF.Max(MathF.Max(enter.X, enter.Y), MathF.Max(enter.Z, 0)) <= MathF.Min(MathF.Min(leave.X, leave.Y),
            MathF.Min(leave.Z, length));
    }
}
