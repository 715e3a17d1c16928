using System.Numerics;

namespace Engine;

/// <summary>Builds the shapes that have a round cross-section.</summary>
static class RoundShapes
{
    const float SharpEdge = 0.72f; // cosine between neighbouring slopes from which an edge stays visible
    const float FoldShade = 2.2f; // how much darker than deep a fold is

    /// <param name="folds">How far every second side turns inwards at the foot, as cloth does that hangs from a belt.</param>
    public static MeshBuilder Turned(Vector2[] profile, float depth, int sides, float folds = 0)
    {
        if (profile.Length < 2) throw new ArgumentException("A turned shape needs at least two profile points");
        var build = new MeshBuilder();
        float low = float.MaxValue, high = float.MinValue;
        foreach (var p in profile) (low, high) = (MathF.Min(low, p.Y), MathF.Max(high, p.Y));
        bool closed = Vector2.Distance(profile[0], profile[^1]) < 1e-4f;
        int last = profile.Length - 1;

        Vector2 Slope(int i) // outward normal of the piece from point i on
        {
            var way = profile[i + 1] - profile[i];
            return way.LengthSquared() < 1e-12f ? Vector2.UnitX : Vector2.Normalize(new(way.Y, -way.X));
        }
        int Ring(int i, Vector2 slope)
        {
            int first = -1;
            float height = (profile[i].Y - low) / MathF.Max(1e-4f, high - low);
            for (int k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                float fold = k % 2 * folds * (1 - height), radius = profile[i].X * (1 - fold);
                var place = new Vector3(radius * sin, profile[i].Y, radius * cos * depth);
                var normal = new Vector3(slope.X * sin, slope.Y, slope.X * cos / depth);
                int at = build.Point(place, normal, height, (float)k / sides, 1 - FoldShade * fold);
                if (first < 0) first = at;
            }
            return first;
        }

        int below = -1, lowest = -1;
        for (int i = 0; i < last; i++)
        {
            var slope = Slope(i);
            Vector2? before = i > 0 ? Slope(i - 1) : closed ? Slope(last - 1) : null;
            Vector2? after = i < last - 1 ? Slope(i + 1) : closed ? Slope(0) : null;
            if (below < 0) below = Ring(i, Blend(slope, before));
            if (lowest < 0) lowest = below;
            int above = Ring(i + 1, Blend(slope, after));
            build.Strip(below, above, sides + 1);
            below = after is { } next && Vector2.Dot(next, slope) > SharpEdge ? above : -1;
            if (i == last - 1 && !closed && profile[last].X > 0.002f)
                build.Lid(above, sides, Vector3.UnitY * Side(profile[last].Y, profile[last - 1].Y));
        }
        if (!closed && profile[0].X > 0.002f) build.Lid(lowest, sides, Vector3.UnitY * Side(profile[0].Y, profile[1].Y));
        return build;
    }

    public static MeshBuilder Ball(Vector3 size, int sides)
    {
        var build = new MeshBuilder();
        int rows = sides <= 4 ? 2 : Math.Max(4, sides / 2), before = 0;
        for (int i = 0; i <= rows; i++)
        {
            var (ring, height) = MathF.SinCos(MathF.PI * i / rows);
            int first = -1;
            for (int k = 0; k <= sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / sides);
                var way = new Vector3(ring * sin, -height, ring * cos);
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
                int at = build.Point(place, side * cos * flat + up * sin, along, (float)k / sides);
                if (first < 0) first = at;
            }
            if (i > 0) build.Strip(before, first, sides + 1);
            else if (radius > 0.002f) build.Lid(first, sides, -way);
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
            most = MathF.Max(most, Vector3.Cross(middle - from, piece).Length() / MathF.Max(1e-6f, piece.Length()));
        }
        return most;
    }

    static Vector2 Blend(Vector2 slope, Vector2? neighbour) =>
        neighbour is { } other && Vector2.Dot(slope, other) > SharpEdge ? Vector2.Normalize(slope + other) : slope;

    static float Side(float end, float inner) => end >= inner ? 1 : -1;

    static Vector3 At(Vector3[] points, float t)
    {
        int i = Math.Min((int)t, points.Length - 2);
        return points.Length == 2 ? Vector3.Lerp(points[0], points[1], t) : Spline.At(points, i, t - i);
    }
}
