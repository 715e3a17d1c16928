using System.Numerics;

namespace Engine;

/// <summary>Builds what a profile leaves behind that turns about the upright axis, as on a potter's wheel.</summary>
sealed class TurnedShape
{
    const float SharpEdge = 0.72f; // cosine between neighbouring slopes from which an edge stays visible
    const float FoldShade = 2.2f; // how much darker than deep a fold is
    const float Thinnest = 0.002f; // an end that is thinner needs no lid

    readonly MeshBuilder build = new();
    readonly Vector2[] profile;
    readonly float depth, folds, low, high;
    readonly int sides;

    TurnedShape(Vector2[] profile, float depth, int sides, float folds)
    {
        this.profile = profile;
        this.depth = depth;
        this.sides = sides;
        this.folds = folds;
        low = profile.Min(static point => point.Y);
        high = profile.Max(static point => point.Y);
    }

    /// <param name="folds">How far every second side turns inwards at the foot, as cloth does that hangs from a belt.</param>
    public static MeshBuilder Build(Vector2[] profile, float depth, int sides, float folds)
    {
        if (profile.Length < 2) throw new ArgumentException("A turned shape needs at least two profile points");
        var shape = new TurnedShape(profile, depth, sides, folds);
        shape.Turn();
        return shape.build;
    }

    void Turn()
    {
        int pieces = profile.Length - 1;
        bool isClosed = Vector2.Distance(profile[0], profile[^1]) < 1e-4f;
        int below = -1, lowest = -1;
        for (int i = 0; i < pieces; i++)
        {
            var slope = SlopeOf(i);
            Vector2? before = i > 0 ? SlopeOf(i - 1) : isClosed ? SlopeOf(pieces - 1) : null;
            Vector2? after = i < pieces - 1 ? SlopeOf(i + 1) : isClosed ? SlopeOf(0) : null;
            if (below < 0) below = AddRing(i, Blend(slope, before));
            if (lowest < 0) lowest = below;
            int above = AddRing(i + 1, Blend(slope, after));
            build.Strip(below, above, sides + 1);
            below = after is { } next && Vector2.Dot(next, slope) > SharpEdge ? above : -1;
            if (i == pieces - 1 && !isClosed) AddLid(above, profile[^1], profile[^2]);
        }
        if (!isClosed) AddLid(lowest, profile[0], profile[1]);
    }

    /// <summary>Where the piece from a point on faces.</summary>
    Vector2 SlopeOf(int piece)
    {
        var way = profile[piece + 1] - profile[piece];
        return way.LengthSquared() < 1e-12f ? Vector2.UnitX : Vector2.Normalize(new(way.Y, -way.X));
    }

    static Vector2 Blend(Vector2 slope, Vector2? neighbour) =>
        neighbour is { } other && Vector2.Dot(slope, other) > SharpEdge ? Vector2.Normalize(slope + other) : slope;

    /// <summary>Gives the number of its first point.</summary>
    int AddRing(int point, Vector2 slope)
    {
        int first = -1;
        float height = (profile[point].Y - low) / MathF.Max(1e-4f, high - low);
        for (int side = 0; side <= sides; side++)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            float fold = side % 2 * folds * (1 - height), radius = profile[point].X * (1 - fold);
            var place = new Vector3(radius * sin, profile[point].Y, radius * cos * depth);
            var normal = new Vector3(slope.X * sin, slope.Y, slope.X * cos / depth);
            int at = build.Point(place, normal, height, (float)side / sides, 1 - FoldShade * fold);
            if (first < 0) first = at;
        }
        return first;
    }

    void AddLid(int ring, Vector2 end, Vector2 inner)
    {
        if (end.X > Thinnest) build.Lid(ring, sides, Vector3.UnitY * (end.Y >= inner.Y ? 1 : -1));
    }
}
