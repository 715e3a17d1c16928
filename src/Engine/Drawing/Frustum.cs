using System.Numerics;

namespace Engine;

/// <summary>The part of the world that a camera or the sun's shadow covers.</summary>
readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        var columns = Matrix4x4.Transpose(m);
        Vector4 x = columns.X, y = columns.Y, z = columns.Z, w = columns.W;
        left = Unit(w + x);
        right = Unit(w - x);
        bottom = Unit(w + y);
        top = Unit(w - y);
        near = Unit(w + z);
        far = Unit(w - z);
    }

    /// <summary>Whether a ball may be in it.</summary>
    public bool Sees(Vector3 center, float radius) => MarginAt(center) > -radius;

    /// <summary>How far inside its nearest side a point is; below 0 for one that is outside.</summary>
    public float MarginAt(Vector3 place)
    {
        var point = new Vector4(place, 1);
        float aside = MathF.Min(Vector4.Dot(left, point), Vector4.Dot(right, point));
        float upright = MathF.Min(Vector4.Dot(bottom, point), Vector4.Dot(top, point));
        float ahead = MathF.Min(Vector4.Dot(near, point), Vector4.Dot(far, point));
        return MathF.Min(ahead, MathF.Min(aside, upright));
    }

    static Vector4 Unit(Vector4 plane) => plane / MathF.Max(1e-6f, new Vector3(plane.X, plane.Y, plane.Z).Length());
}
