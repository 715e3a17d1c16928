using System.Numerics;

namespace Engine;

/// <summary>
/// Arithmetic that gives the same numbers on every processor. The library's own namesakes multiply and add in one where the processor can,
/// which rounds otherwise, and sooner or later a fight ends otherwise. So whatever decides where somebody stands is reckoned with these.
/// </summary>
public static class Exact
{
    public static float Lerp(float from, float to, float share) => from * (1 - share) + to * share;
    public static Vector2 Lerp(Vector2 from, Vector2 to, float share) => from * (1 - share) + to * share;
    public static Vector3 Lerp(Vector3 from, Vector3 to, float share) => from * (1 - share) + to * share;

    /// <summary>Takes a point out of a space into the one around it.</summary>
    public static Vector3 Transform(Vector3 point, in Matrix4x4 space) => TransformNormal(point, space) + space.Translation;

    /// <summary>The same for a direction.</summary>
    public static Vector3 TransformNormal(Vector3 way, in Matrix4x4 space) =>
        way.X * space.X.AsVector3() + way.Y * space.Y.AsVector3() + way.Z * space.Z.AsVector3();

    /// <summary>The place of one space in the space around another. Neither may have perspective.</summary>
    public static Matrix4x4 Multiply(in Matrix4x4 inner, in Matrix4x4 outer)
    {
        var right = outer.X;
        var up = outer.Y;
        var forward = outer.Z;
        return Matrix4x4.Create(
            inner.M11 * right + inner.M12 * up + inner.M13 * forward,
            inner.M21 * right + inner.M22 * up + inner.M23 * forward,
            inner.M31 * right + inner.M32 * up + inner.M33 * forward,
            inner.M41 * right + inner.M42 * up + inner.M43 * forward + outer.W);
    }

    /// <summary>The way back out of a space without perspective; false for one that is flat.</summary>
    public static bool Invert(in Matrix4x4 space, out Matrix4x4 back)
    {
        Vector3 right = space.X.AsVector3(), up = space.Y.AsVector3(), forward = space.Z.AsVector3(), place = space.Translation;
        Vector3 x = Vector3.Cross(up, forward), y = Vector3.Cross(forward, right), z = Vector3.Cross(right, up);
        float volume = Vector3.Dot(right, x);
        x /= volume;
        y /= volume;
        z /= volume;
        back = new(x.X, y.X, z.X, 0, x.Y, y.Y, z.Y, 0, x.Z, y.Z, z.Z, 0,
            -Vector3.Dot(place, x), -Vector3.Dot(place, y), -Vector3.Dot(place, z), 1);
        return volume != 0;
    }
}
