using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Puts a mesh together from points and triangles; the way round a triangle is found from its normals.</summary>
public sealed class MeshBuilder
{
    const int None = -1;

    readonly List<ushort> indices = [];
    List<Corner> corners = [];

    /// <summary>Adds a point and gives its number. The height, from 0 to 1, leads from the lower to the upper color.</summary>
    public int Point(Vector3 position, Vector3 normal, float height, float around = 0, float shade = 1)
    {
        uint part = (uint)Math.Clamp(shade * 255, 0, 255);
        corners.Add(new(position, Vector3.Normalize(normal), default, part | part << 8 | part << 16 | 0xff000000, new(around, height)));
        return corners.Count - 1;
    }

    /// <summary>Joins three points; one without surface is left out.</summary>
    public void Triangle(int a, int b, int c)
    {
        var p = corners[a];
        var q = corners[b];
        var r = corners[c];
        var outward = Vector3.Cross(r.Position - p.Position, q.Position - p.Position);
        if (outward.LengthSquared() < 1e-14f) return;
        if (Vector3.Dot(outward, p.Normal + q.Normal + r.Normal) < 0) (b, c) = (c, b);
        indices.Add((ushort)a); indices.Add((ushort)b); indices.Add((ushort)c);
    }

    /// <summary>Joins four points that run round a square.</summary>
    public void Quad(int a, int b, int c, int d) { Triangle(a, b, c); Triangle(a, c, d); }

    /// <summary>Joins two rows of equally many points.</summary>
    public void Strip(int firstRow, int secondRow, int count)
    {
        for (int i = 0; i < count - 1; i++) Quad(firstRow + i, firstRow + i + 1, secondRow + i + 1, secondRow + i);
    }

    /// <summary>Closes a ring of points that exist already with a flat lid.</summary>
    public void Lid(int first, int count, Vector3 normal)
    {
        int start = corners.Count;
        for (int i = 0; i < count; i++) corners.Add(corners[first + i] with { Normal = Vector3.Normalize(normal) });
        for (int i = 1; i < count - 1; i++) Triangle(start, start + i, start + i + 1);
    }

    /// <summary>The finished mesh; a faceted one shows its flat faces.</summary>
    public Mesh Build(bool faceted = false)
    {
        int points = corners.Count;
        if (faceted) Facet();
        if (corners.Count > ushort.MaxValue) throw new InvalidOperationException($"A mesh can't have {corners.Count} corners");
        var array = corners.ToArray();
        SetGrow(array, points);
        return new(array, [.. indices]);
    }

    void Facet()
    {
        var old = corners;
        corners = new(indices.Count);
        for (int i = 0; i < indices.Count; i += 3)
        {
            var a = old[indices[i]];
            var b = old[indices[i + 1]];
            var c = old[indices[i + 2]];
            var normal = Vector3.Normalize(Vector3.Cross(c.Position - a.Position, b.Position - a.Position));
            corners.Add(a with { Normal = normal }); corners.Add(b with { Normal = normal }); corners.Add(c with { Normal = normal });
            for (int k = 0; k < 3; k++) indices[i + k] = (ushort)(i + k);
        }
    }

    // Corners at one place grow the same way, or the outline would tear open at every edge.
    static void SetGrow(Corner[] corners, int mostPlaces)
    {
        static (int, int, int) Place(Vector3 p) => (Step(p.X), Step(p.Y), Step(p.Z));
        static int Step(float length) => (int)MathF.Round(length * 2000);
        Dictionary<(int, int, int), int> firsts = new(mostPlaces);
        int[] next = new int[corners.Length]; // the corner at the same place that has yet another normal
        for (int i = 0; i < corners.Length; i++)
        {
            next[i] = None;
            ref int first = ref CollectionsMarshal.GetValueRefOrAddDefault(firsts, Place(corners[i].Position), out bool isKnown);
            if (isKnown) Join(corners, next, first, i);
            else first = i;
        }
        foreach (ref var corner in corners.AsSpan())
        {
            var sum = Vector3.Zero;
            for (int i = firsts[Place(corner.Position)]; i != None; i = next[i]) sum += corners[i].Normal;
            corner.Grow = sum.LengthSquared() > 1e-4f ? Vector3.Normalize(sum) : corner.Normal;
        }
    }

    /// <summary>Puts a corner behind the others at its place, unless one of them has its normal.</summary>
    static void Join(Corner[] corners, int[] next, int first, int corner)
    {
        int last = first;
        for (int i = first; i != None; i = next[i])
        {
            if (Vector3.Dot(corners[i].Normal, corners[corner].Normal) > 0.99f) return;
            last = i;
        }
        next[last] = corner;
    }
}
