using System.Numerics;

namespace Engine;

/// <summary>Puts a mesh together from points and triangles; the way round a triangle is found from its normals.</summary>
public sealed class MeshBuilder
{
    const int None = -1;
    const int MostSpare = 4096; // corners for which a thread keeps room

    [ThreadStatic] static (List<Corner> Corners, List<ushort> Indices)? spare; // of the last one, grown already

    List<Corner> corners; // null once the mesh is built, as the next one may have the lists by then
    List<ushort> indices;

    public MeshBuilder()
    {
        (corners, indices) = spare ?? ([], []);
        spare = null;
    }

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

    /// <summary>The finished mesh, once; a faceted one shows its flat faces.</summary>
    public Mesh Build(bool faceted = false)
    {
        var array = faceted ? Facet() : corners.ToArray();
        if (array.Length > ushort.MaxValue) throw new InvalidOperationException($"A mesh can't have {array.Length} corners");
        SetGrow(array);
        var mesh = new Mesh(array, [.. indices]);
        LeaveLists();
        return mesh;
    }

    void LeaveLists()
    {
        corners.Clear();
        indices.Clear();
        if (corners.Capacity <= MostSpare) spare = (corners, indices);
        corners = null!;
        indices = null!;
    }

    Corner[] Facet()
    {
        var faces = new Corner[indices.Count];
        for (int i = 0; i < faces.Length; i += 3)
        {
            var a = corners[indices[i]];
            var b = corners[indices[i + 1]];
            var c = corners[indices[i + 2]];
            var normal = Vector3.Normalize(Vector3.Cross(c.Position - a.Position, b.Position - a.Position));
            faces[i] = a with { Normal = normal };
            faces[i + 1] = b with { Normal = normal };
            faces[i + 2] = c with { Normal = normal };
            for (int k = 0; k < 3; k++) indices[i + k] = (ushort)(i + k);
        }
        return faces;
    }

    // Corners at one place grow the same way, or the outline would tear open at every edge.
    static void SetGrow(Corner[] corners)
    {
        static (int, int, int) Place(Vector3 p) => (Step(p.X), Step(p.Y), Step(p.Z));
        static int Step(float length) => (int)MathF.Round(length * 2000);
        using var firsts = new FirstAlike<(int, int, int)>(corners.Length);
        using var scratch = new Scratch<int>(corners.Length);
        var next = scratch.Items; // the corner at the same place that has yet another normal
        for (int i = 0; i < corners.Length; i++)
        {
            next[i] = None;
            int first = firsts.Find(i, Place(corners[i].Position));
            if (first != i) Join(corners, next, first, i);
        }
        for (int corner = 0; corner < corners.Length; corner++)
        {
            var sum = Vector3.Zero;
            for (int i = firsts.Find(corner, Place(corners[corner].Position)); i != None; i = next[i]) sum += corners[i].Normal;
            corners[corner].Grow = sum.LengthSquared() > 1e-4f ? Vector3.Normalize(sum) : corners[corner].Normal;
        }
    }

    /// <summary>Puts a corner behind the others at its place, unless one of them has its normal.</summary>
    static void Join(Corner[] corners, Span<int> next, int first, int corner)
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
