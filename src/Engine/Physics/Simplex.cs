using System.Numerics;

namespace Engine;

/// <summary>Finds the point of a line, triangle or tetrahedron that lies nearest to the origin.</summary>
static class Simplex
{
    /// <summary>The nearest point; only the corners that it lies between are kept. All four stay when the origin is inside.</summary>
    public static Vector3 Nearest(Span<Vector3> corners, ref int count) => count switch
    {
        1 => corners[0],
        2 => OnLine(corners, ref count),
        3 => OnTriangle(corners, ref count),
        _ => InTetrahedron(corners, ref count),
    };

    static Vector3 OnLine(Span<Vector3> c, ref int count)
    {
        var line = c[1] - c[0];
        float square = line.LengthSquared(), part = square == 0 ? 0 : -Vector3.Dot(c[0], line) / square;
        if (part > 0 && part < 1) return c[0] + part * line;
        if (part >= 1) c[0] = c[1];
        count = 1;
        return c[0];
    }

    static Vector3 OnTriangle(Span<Vector3> c, ref int count)
    {
        var normal = Vector3.Cross(c[1] - c[0], c[2] - c[0]);
        float square = normal.LengthSquared();
        if (square > 1e-12f && Within(c[0], c[1]) && Within(c[1], c[2]) && Within(c[2], c[0]))
            return normal * (Vector3.Dot(c[0], normal) / square);
        return NearestPart(c, 2, ref count);

        bool Within(Vector3 from, Vector3 to) => Vector3.Dot(Vector3.Cross(to - from, normal), from) >= 0;
    }

    static Vector3 InTetrahedron(Span<Vector3> c, ref int count)
    {
        bool inside = true;
        for (int i = 0; i < 4 && inside; i++)
        {
            Vector3 a = c[i], b = c[(i + 1) & 3], d = c[(i + 2) & 3], opposite = c[(i + 3) & 3], normal = Vector3.Cross(b - a, d - a);
            inside = Vector3.Dot(normal, a) * Vector3.Dot(normal, a - opposite) > 0;
        }
        return inside ? Vector3.Zero : NearestPart(c, 3, ref count);
    }

    /// <summary>The nearest point on the sides: the lines of a triangle or the triangles of a tetrahedron.</summary>
    static Vector3 NearestPart(Span<Vector3> c, int size, ref int count)
    {
        Span<Vector3> part = stackalloc Vector3[4], best = stackalloc Vector3[4];
        var nearest = new Vector3(float.MaxValue / 4);
        float nearestSquare = float.PositiveInfinity;
        for (int left = 0; left <= size; left++)
        {
            int kept = 0;
            for (int i = 0; i <= size; i++) if (i != left) part[kept++] = c[i];
            var point = Nearest(part, ref kept);
            if (point.LengthSquared() >= nearestSquare) continue;
            nearest = point;
            nearestSquare = point.LengthSquared();
            count = kept;
            part.CopyTo(best);
        }
        best[..count].CopyTo(c);
        return nearest;
    }
}
