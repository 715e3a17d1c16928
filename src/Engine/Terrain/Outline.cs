using System.Numerics;

namespace Engine;

/// <summary>A closed line on the ground, whose corners run with the inside on their left.</summary>
sealed class Outline
{
    public Outline(IEnumerable<Vector2> corners)
    {
        Corners = [.. corners];
        float area = 0;
        for (int i = 0; i < Corners.Length; i++) area += Corners[i].X * this[i + 1].Y - this[i + 1].X * Corners[i].Y;
        if (area < 0) Array.Reverse(Corners);
        Min = Corners.Aggregate(Vector2.Min);
        Max = Corners.Aggregate(Vector2.Max);
    }

    public Vector2[] Corners { get; }
    public Vector2 Min { get; }
    public Vector2 Max { get; }

    /// <summary>A corner; counting goes on round the line in both directions.</summary>
    public Vector2 this[int index] => Corners[(index + Corners.Length) % Corners.Length];

    /// <summary>The way out at a corner.</summary>
    public Vector2 Outward(int index) =>
        RightOf(Vector2.Normalize(this[index + 1] - this[index]) + Vector2.Normalize(this[index] - this[index - 1]));

    /// <summary>The corners, moved outwards, or inwards for a distance below 0.</summary>
    public Vector2[] Grown(float distance) => [.. Corners.Select((corner, i) => corner + Outward(i) * distance)];

    public Outline InWorld(Node node) => new(Corners.Select(corner => Flat(node.ToWorld(new(corner.X, 0, corner.Y)))));

    /// <summary>Whether the rectangles round both touch.</summary>
    public bool MayMeet(Outline other) =>
        Min.X <= other.Max.X && Min.Y <= other.Max.Y && Max.X >= other.Min.X && Max.Y >= other.Min.Y;

    public bool Contains(Vector2 point)
    {
        bool inside = false;
        var before = Corners[^1];
        foreach (var corner in Corners)
        {
            if (before.Y <= point.Y != corner.Y <= point.Y
                && point.X < before.X + (point.Y - before.Y) / (corner.Y - before.Y) * (corner.X - before.X)) inside = !inside;
            before = corner;
        }
        return inside;
    }

    /// <summary>Whether a point lies inside, or nearer to the line than a distance.</summary>
    public bool Reaches(Vector2 point, float distance) =>
        Vector2.Distance(point, Vector2.Clamp(point, Min, Max)) <= distance
            && (Contains(point) || Vector2.Distance(point, Nearest(point)) < distance);

    /// <summary>The point of the line that is nearest to another.</summary>
    public Vector2 Nearest(Vector2 point)
    {
        Vector2 nearest = Corners[0], before = Corners[^1];
        foreach (var corner in Corners)
        {
            var way = corner - before;
            var foot = before + way * Math.Clamp(Vector2.Dot(point - before, way) / MathF.Max(1e-6f, way.LengthSquared()), 0, 1);
            if (Vector2.DistanceSquared(point, foot) < Vector2.DistanceSquared(point, nearest)) nearest = foot;
            before = corner;
        }
        return nearest;
    }

    /// <summary>Points at equal distances along a line, as near to a step apart as fits; the first and the last are its ends.</summary>
    public static Vector2[] Evenly(IEnumerable<Vector2> line, float step)
    {
        var path = new PointPath([.. line.Select(static point => new Vector3(point, 0))]);
        int steps = Math.Max(1, (int)MathF.Round(path.Length / step));
        return [.. Enumerable.Range(0, steps + 1).Select(i => path.At((float)i / steps).AsVector2())];
    }

    public static Vector2 RightOf(Vector2 way) => Vector2.Normalize(new(way.Y, -way.X));

    public static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
}
