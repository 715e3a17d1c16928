/*
 * Sweeps rings of points into egg-shaped balls and tubes for a MeshBuilder, which the caller then
 * builds. Both go ring by ring: a strip joins each ring to the one before, whose first index is
 * kept for that. A ring holds one point more than it has sides, since the last repeats the first
 * place with 1 instead of 0 as its way around. Tubes and their error measure sample the same
 * curve.
 */
using System.Numerics;

namespace Engine;

/// <summary>Builds the shapes that have a round cross-section.</summary>
static class RoundShapes
{
    public static MeshBuilder Ball(Vector3 size, int sides)
    {
        var build = new MeshBuilder();
        // 12 sides give 6 rows and 6 give 4; with 4 there are 2, which leaves two tips and one
        // square ring.
        int rows = sides <= 4 ? 2 : Math.Max(4, sides / 2), before = 0;
        for (int i = 0; i <= rows; i++)
        {
            var (ring, height) = MathF.SinCos(MathF.PI * i / rows);
            int first = -1;
            for (int k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var way = new Vector3(ring * sin, -height, ring * cos);
                // Dividing by the size keeps normals upright on a stretched ball. At the poles the
                // ring shrinks to one place, and the builder drops the triangles without surface.
                int at = build.Point(way * size / 2, way / size, (1 - height) / 2, (float)k / sides);
                if (first < 0) first = at;
            }
            if (i > 0) build.Strip(before, first, sides + 1);
            before = first;
        }
        return build;
    }

    public static MeshBuilder Tube(Vector3[] points, float radius, float endRadius, float flat, int sides, int steps)
    {
        if (points.Length < 2) throw new ArgumentException("A tube needs at least two points");
        var build = new MeshBuilder();
        if (points.Length == 2) steps = 1;
        int count = (points.Length - 1) * steps;
        var way = Vector3.Normalize(At(points, 0.01f) - points[0]);
        // The start axis must not run along the tube, or the cross product would vanish.
        var side = Vector3.Normalize(Vector3.Cross(MathF.Abs(way.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, way));
        int before = 0;
        for (int i = 0; i <= count; i++)
        {
            float t = (float)i / steps, along = (float)i / count, thick = radius + (endRadius - radius) * along;
            way = Vector3.Normalize(At(points, MathF.Min(t + 0.02f, points.Length - 1)) - At(points, MathF.Max(t - 0.02f, 0)));
            side = Vector3.Normalize(side - way * Vector3.Dot(side, way)); // carried along, so that the tube doesn't twist
            var up = Vector3.Cross(way, side);
            int first = -1;
            for (int k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var place = At(points, t) + (side * cos + up * sin * flat) * thick;
                // Flat stretches the place along up, so the normal takes it on the other axis.
                int at = build.Point(place, side * cos * flat + up * sin, along, (float)k / sides);
                if (first < 0) first = at;
            }
            if (i > 0) build.Strip(before, first, sides + 1);
            else if (radius > 0.002f) build.Lid(first, sides, -way);
            // An end thinner than this stays a point without a lid. The lid takes only the
            // distinct points, not the repeated one.
            if (i == count && endRadius > 0.002f) build.Lid(first, sides, way);
            before = first;
        }
        return build;
    }

    /// <summary>How far the middle of a tube strays from its curve if it has so many straight pieces between two points.</summary>
    public static float Stray(Vector3[] points, int steps)
    {
        float most = 0;
        for (float i = 0; i < (points.Length - 1) * steps; i++)
        {
            Vector3 from = At(points, i / steps), piece = At(points, (i + 1) / steps) - from, middle = At(points, (i + 0.5f) / steps);
            // Distance of the curve's middle from the chord: a cross product of 0.6 over a length
            // of 2 gives 0.3. The minimum avoids dividing by zero.
            most = MathF.Max(most, Vector3.Cross(middle - from, piece).Length() / MathF.Max(1e-6f, piece.Length()));
        }
        return most;
    }

    static Vector3 At(Vector3[] points, float t)
    {
        // With 4 points, t = 3 gives stretch 2 and fraction 1, so the end stays in range.
        int i = Math.Min((int)t, points.Length - 2);
        return points.Length == 2 ? Vector3.Lerp(points[0], points[1], t) : Spline.At(points, i, t - i);
    }
}
