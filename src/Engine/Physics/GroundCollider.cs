using System.Numerics;

namespace Engine;

/// <summary>
/// Ground that only rays meet: a flat rectangle or a surface of given heights.
/// Trigger volumes and overlap queries pass it over.
/// </summary>
public sealed class GroundCollider : Collider
{
    const int BlockSize = 16; // triangles that follow each other lie together, so a box around each few spares most tests
    Vector3[]? corners; // three a triangle
    (Vector3 Middle, Vector3 Reach)[] blocks = [];
    Vector3 middle, reach;
    Matrix4x4 toLocal;

    /// <summary>Its width and depth.</summary>
    public Vector2 Size { get; set { field = value; Rebuild(); } } = new(10);

    /// <summary>Heights of equally spaced points, row by row from the back left; flat without them.</summary>
    public float[] Heights { get; set { field = value; Rebuild(); } } = [];

    /// <summary>How many heights make a row.</summary>
    public int Columns { get; set { field = value; Rebuild(); } } = 2;

    internal override bool HasShape => false;

    internal override bool Meets(Vector3 origin, Vector3 direction, float length, out float distance)
    {
        distance = length;
        origin = Exact.Transform(origin, toLocal);
        direction = Exact.TransformNormal(direction, toLocal); // keeps its scale, so distances stay those of the world
        var pace = Box.Pace(direction);
        bool met = false;
        for (int block = 0; block < blocks.Length; block++)
        {
            if (!Box.IsMet(blocks[block].Middle, blocks[block].Reach, origin, pace, distance)) continue;
            int end = Math.Min(corners!.Length, (block + 1) * BlockSize * 3);
            for (int i = block * BlockSize * 3; i < end; i += 3)
                if (MeetsTriangle(corners[i], corners[i + 1], corners[i + 2], origin, direction, ref distance)) met = true;
        }
        return met;
    }

    private protected override void Place(in Matrix4x4 nodePlace)
    {
        if (corners is null) MakeSurface();
        var place = Exact.Multiply(Matrix4x4.CreateTranslation(Center), nodePlace);
        Exact.Invert(place, out toLocal);
        Middle = Exact.Transform(middle, place);
        Reach = Vector3.Abs(Exact.TransformNormal(new(reach.X, 0, 0), place))
            + Vector3.Abs(Exact.TransformNormal(new(0, reach.Y, 0), place))
            + Vector3.Abs(Exact.TransformNormal(new(0, 0, reach.Z), place));
    }

    void Rebuild()
    {
        corners = null;
        Reshape();
    }

    void MakeSurface()
    {
        int columns = Heights.Length == 0 ? 2 : Math.Max(2, Columns), rows = Heights.Length == 0 ? 2 : Heights.Length / columns;
        var made = new List<Vector3>();
        for (int row = 0; row + 1 < rows; row++)
            for (int column = 0; column + 1 < columns; column++)
            {
                Vector3 a = Point(column, row), b = Point(column + 1, row), c = Point(column, row + 1), d = Point(column + 1, row + 1);
                made.AddRange([a, c, b, b, c, d]);
            }
        corners = [.. made];
        blocks = [.. corners.Chunk(BlockSize * 3).Select(Box.Around)];
        (middle, reach) = Box.Around(corners);

        Vector3 Point(int column, int row) => new(
            Size.X * (column / (columns - 1f) - 0.5f), Heights.Length == 0
                ? 0
                : Heights[row * columns + column], Size.Y * (row / (rows - 1f) - 0.5f));
    }

    static bool MeetsTriangle(Vector3 a, Vector3 b, Vector3 c, Vector3 origin, Vector3 direction, ref float distance)
    {
        Vector3 one = b - a, two = c - a, across = Vector3.Cross(direction, two), from = origin - a;
        float size = Vector3.Dot(one, across);
        if (MathF.Abs(size) < 1e-12f) return false;
        float u = Vector3.Dot(from, across) / size;
        var turned = Vector3.Cross(from, one);
        float v = Vector3.Dot(direction, turned) / size, t = Vector3.Dot(two, turned) / size;
        if (u < 0 || v < 0 || u + v > 1 || t < 0 || t > distance) return false;
        distance = t;
        return true;
    }
}
