using System.Numerics;

namespace Engine;

/// <summary>
/// A convex body in the world: a box with rounded edges. A sphere is a rounded point and a capsule a rounded line,
/// so that one set of tests serves all colliders.
/// </summary>
readonly struct Shape
{
    readonly Vector3 center, right, up, forward; // the axes are as long as the half sizes
    readonly float rounding;

    /// <summary>Makes one in a node's space; it grows with the node, its rounding staying even.</summary>
    public Shape(in Matrix4x4 place, Vector3 center, Vector3 size, float radius)
    {
        this.center = Exact.Transform(center, place);
        right = new(place.M11, place.M12, place.M13);
        up = new(place.M21, place.M22, place.M23);
        forward = new(place.M31, place.M32, place.M33);
        float width = MathF.Max(right.Length(), forward.Length()), height = up.Length();
        rounding = radius * (size.Y > 0 || radius == 0 ? width : MathF.Max(width, height));
        right *= size.X / 2;
        forward *= size.Z / 2;
        // What the rounding adds to a capsule's length is taken off its line.
        up *= height == 0 ? 0 : MathF.Max(0, size.Y / 2 - rounding / height);
    }

    public Shape(Vector3 center, float radius)
    {
        this.center = center;
        rounding = radius;
    }

    public Vector3 Center => center;

    /// <summary>How far it reaches from its center along the world's axes.</summary>
    public Vector3 Reach => Vector3.Abs(right) + Vector3.Abs(up) + Vector3.Abs(forward) + new Vector3(rounding);

    /// <summary>Whether a ray meets it from outside within a distance; the direction has length 1.</summary>
    public bool Meets(Vector3 origin, Vector3 direction, float length, out float distance)
    {
        distance = rounding == 0 ? ToBox(origin, direction) : ToCapsule(origin, direction);
        return distance >= 0 && distance <= length;
    }

    /// <summary>Whether two bodies share a point.</summary>
    public static bool Touch(in Shape a, in Shape b)
    {
        // Walks over the corners of the difference of both cores towards the origin, whose distance is theirs.
        Span<Vector3> corners = stackalloc Vector3[4];
        float reach = a.rounding + b.rounding + 1e-5f, reachSquared = reach * reach;
        var nearest = corners[0] = a.center - b.center;
        for (int count = 1, turns = 0; turns < 24; turns++)
        {
            float square = nearest.LengthSquared();
            if (square <= reachSquared) return true;
            var corner = a.Farthest(-nearest) - b.Farthest(nearest);
            float gap = Vector3.Dot(nearest, corner);
            if (gap > 0 && gap * gap > reachSquared * square) return false;
            if (square - gap <= 1e-6f * square) return false;
            corners[count++] = corner;
            nearest = Simplex.Nearest(corners, ref count);
            if (count == 4) return true;
        }
        return false;
    }

    Vector3 Farthest(Vector3 direction) => center
        + (Vector3.Dot(direction, right) < 0 ? -right : right)
        + (Vector3.Dot(direction, up) < 0 ? -up : up)
        + (Vector3.Dot(direction, forward) < 0 ? -forward : forward);

    float ToBox(Vector3 origin, Vector3 direction)
    {
        float near = float.NegativeInfinity, far = float.PositiveInfinity;
        var offset = center - origin;
        return Cut(right) && Cut(up) && Cut(forward) && near <= far ? near : -1;

        bool Cut(Vector3 axis)
        {
            float half = axis.LengthSquared(), start = Vector3.Dot(axis, offset), pace = Vector3.Dot(axis, direction);
            if (MathF.Abs(pace) < 1e-9f) return MathF.Abs(start) <= half;
            float one = (start - half) / pace, other = (start + half) / pace;
            near = MathF.Max(near, MathF.Min(one, other));
            far = MathF.Min(far, MathF.Max(one, other));
            return true;
        }
    }

    float ToCapsule(Vector3 origin, Vector3 direction)
    {
        Vector3 bottom = center - up, line = 2 * up, fromBottom = origin - bottom;
        float length = line.LengthSquared(), along = Vector3.Dot(line, direction), height = Vector3.Dot(line, fromBottom);
        float a = length - along * along, end = along > 0 ? -1 : length + 1; // the end that a parallel ray meets
        if (a > 1e-6f * length)
        {
            float b = length * Vector3.Dot(direction, fromBottom) - height * along;
            float c = length * (fromBottom.LengthSquared() - rounding * rounding) - height * height;
            float root = b * b - a * c;
            if (root < 0) return -1;
            float distance = (-b - MathF.Sqrt(root)) / a;
            end = height + distance * along;
            if (end > 0 && end < length) return distance;
        }
        var fromEnd = end <= 0 ? fromBottom : fromBottom - line;
        float closing = Vector3.Dot(direction, fromEnd), inside = closing * closing - fromEnd.LengthSquared() + rounding * rounding;
        return inside < 0 ? -1 : -closing - MathF.Sqrt(inside);
    }
}
