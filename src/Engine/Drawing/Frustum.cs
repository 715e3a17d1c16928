using System.Numerics;

namespace Engine;

/// <summary>The part of the world that a camera or the sun's shadow covers.</summary>
readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    public Frustum(in Matrix4x4 m)
    {
        Vector4 x = new(m.M11, m.M21, m.M31, m.M41), y = new(m.M12, m.M22, m.M32, m.M42), z = new(m.M13, m.M23, m.M33, m.M43), w = new(m.M14, m.M24, m.M34, m.M44);
        (left, right, bottom, top, near, far) = (Unit(w + x), Unit(w - x), Unit(w + y), Unit(w - y), Unit(w + z), Unit(w - z));
    }

    /// <summary>Whether a ball may be in it.</summary>
    public bool Sees(Vector3 center, float radius)
    {
        var point = new Vector4(center, 1);
        return Vector4.Dot(left, point) > -radius && Vector4.Dot(right, point) > -radius && Vector4.Dot(near, point) > -radius
            && Vector4.Dot(bottom, point) > -radius && Vector4.Dot(top, point) > -radius && Vector4.Dot(far, point) > -radius;
    }

    static Vector4 Unit(Vector4 plane) => plane / MathF.Max(1e-6f, new Vector3(plane.X, plane.Y, plane.Z).Length());
}
