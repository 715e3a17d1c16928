/*
 * Works out the corners and faces of tapered boxes, sharp or rounded, and of blades. Each method
 * fills a MeshBuilder of its own and returns it unbuilt, so the caller chooses how to build it.
 * The sharp box is made face by face. The other two lay ring after ring and join each to the one
 * before, which works because their rings have equally many points.
 */
using System.Numerics;

namespace Engine;

/// <summary>Builds the shapes that have sides and edges.</summary>
static class BoxShapes
{
    public static MeshBuilder Sharp(Vector3 size, float taper)
    {
        var build = new MeshBuilder();
        var half = size / 2;
        ReadOnlySpan<Vector3> ways = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        foreach (var way in ways)
        {
            var side = way.Y != 0 ? Vector3.UnitX : Vector3.UnitY;
            var other = Vector3.Cross(way, side);
            Vector3 Place(Vector3 unit) => unit * half * (unit.Y > 0 ? new Vector3(taper, 1, taper) : Vector3.One);
            Vector3 a = Place(way - side - other), b = Place(way + side - other);
            Vector3 c = Place(way + side + other), d = Place(way - side + other);
            // The diagonals give a normal that follows the slope of a tapered side, and zero for a
            // face without area. In this order of corners it points inwards, so it is turned round
            // below.
            var normal = Vector3.Cross(c - a, b - d);
            if (normal.LengthSquared() < 1e-14f) continue; // a top that ends in a point
            if (Vector3.Dot(normal, way) < 0) normal = -normal;
            int Add(Vector3 p, float u) => build.Point(p, normal, p.Y > 0 ? 1 : 0, u);
            build.Quad(Add(a, 0), Add(b, 0), Add(c, 1), Add(d, 1));
        }
        return build;
    }

    /// <summary>A ball pulled apart: each eighth of it moves to its corner of the box.</summary>
    public static MeshBuilder Rounded(Vector3 size, float taper, float round, int steps)
    {
        // Each quarter has both its ends, so neighbours share a direction but not a corner, and
        // the flat sides span the gap. 3 steps make 16 points; 0 would divide by zero below.
        int around = 4 * (steps + 1);
        var build = new MeshBuilder();
        // Beyond half the shortest edge the inner box would turn inside out.
        round = MathF.Min(round, MathF.Min(size.X, MathF.Min(size.Y, size.Z)) / 2);
        var inner = size / 2 - new Vector3(round);
        int before = -1;
        for (int row = 0; row < 2 * (steps + 1); row++)
        {
            bool upper = row > steps;
            // The equator comes twice, once for each half: 1 step gives rows at -90, 0, 0 and 90
            // degrees.
            var (y, ring) = MathF.SinCos(((upper ? row - 1 : row) / (2f * steps) - 0.5f) * MathF.PI);
            int first = -1;
            for (int k = 0; k <= around; k++)
            {
                int quarter = k / (steps + 1) % 4, step = k % (steps + 1);
                var (sin, cos) = MathF.SinCos((quarter + (float)step / steps) * MathF.PI / 2);
                var way = new Vector3(ring * cos, y, ring * sin);
                var corner = new Vector3(quarter is 0 or 3 ? 1 : -1, upper ? 1 : -1, quarter < 2 ? 1 : -1);
                var place = corner * inner + way * round;
                float height = place.Y / size.Y + 0.5f, narrow = 1 + (taper - 1) * height;
                // Tilts the normal up by the slope that taper gives the side; ring fades this out
                // towards top and bottom.
                var lean = new Vector3(0, (1 - taper) * ring * size.X / size.Y / 2, 0);
                int at = build.Point(place * new Vector3(narrow, 1, narrow), way + lean, height, (float)k / around);
                if (first < 0) first = at;
            }
            if (before >= 0) build.Strip(before, first, around + 1);
            if (row == 0 || row == 2 * steps + 1) build.Lid(first, around, new(0, upper ? 1 : -1, 0));
            before = first;
        }
        return build;
    }

    public static MeshBuilder Blade(Vector3 size, float taper, float bend, ReadOnlySpan<float> rings)
    {
        var build = new MeshBuilder();
        int before = -1;
        for (int i = 0; i < rings.Length; i++)
        {
            // Full width below 0.78, then a rounded tip: about 0.71 of it at 0.89, none at 1.
            float t = rings[i], point = t < 0.78f ? 1 : MathF.Sqrt(MathF.Max(0, (1 - t) / 0.22f));
            float wide = size.X / 2 * (1 + (taper - 1) * t) * point, thick = size.Z / 2 * MathF.Max(point, 0.05f);
            var middle = new Vector3(bend * t * t, size.Y * t, 0);
            ReadOnlySpan<Vector3> ring = [new(wide, 0, 0), new(0, 0, thick), new(-wide, 0, 0), new(0, 0, -thick), new(wide, 0, 0)];
            int first = -1;
            foreach (var edge in ring)
            {
                // At the tip the width is 0, so without the small upward part two normals would be
                // zero.
                int at = build.Point(middle + edge, edge + new Vector3(0, 1e-4f, 0), t);
                if (first < 0) first = at;
            }
            if (i > 0) build.Strip(before, first, 5);
            before = first;
        }
        return build;
    }
}
