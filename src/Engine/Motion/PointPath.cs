using System.Numerics;

namespace Engine;

/// <summary>A way through some points, walked at an even speed.</summary>
public sealed class PointPath
{
    readonly Vector3[] points;
    readonly float[] reached; // the length of the way up to each point

    public PointPath(params ReadOnlySpan<Vector3> points)
    {
        if (points.Length == 0) throw new ArgumentException("A path needs a point");
        this.points = points.ToArray();
        reached = new float[points.Length];
        for (int i = 1; i < points.Length; i++) reached[i] = reached[i - 1] + Vector3.Distance(points[i - 1], points[i]);
    }

    /// <summary>How long the way is.</summary>
    public float Length => reached[^1];

    /// <summary>The place at a part of the way, from 0 to 1.</summary>
    public Vector3 At(float part)
    {
        float gone = Math.Clamp(part, 0, 1) * Length;
        int next = 1;
        while (next < points.Length && reached[next] < gone) next++;
        if (next >= points.Length) return points[^1];
        float stretch = reached[next] - reached[next - 1];
        return stretch <= 0 ? points[next] : Exact.Lerp(points[next - 1], points[next], (gone - reached[next - 1]) / stretch);
    }
}
