using System.Numerics;

namespace Engine;

/// <summary>
/// The walkable ground as small square tiles, several above one another where there are bridges.
/// Tiles next to each other join when their heights differ by no more than a step.
/// </summary>
sealed partial class WalkGrid
{
    /// <summary>How far the middle of an agent stays from walls and edges.</summary>
    readonly float margin;

    const float FinestCell = 0.25f, StepHeight = 0.5f, Tolerance = 0.03f;

    struct Tile
    {
        public float Height, Clearance; // clearance: how far the next wall or edge is from its middle, up to a little more than the margin
        public int X, Z, Below, Region;
        public byte Area;
        public byte OpenWays; // a bit for each of the four steps to open ground of the same area, then four for that of another
    }

    readonly float cell;
    readonly Vector2 corner;
    readonly int width, depth; // the outermost columns stay empty, so that neighbors need no check
    readonly int[] tops; // the first tile of each column, or -1
    readonly int[] steps; // to the columns on the right, on the left, ahead and behind
    readonly Tile[] tiles;
    int count;

    /// <summary>Whether an agent may stand on the middle of a tile.</summary>
    public bool IsOpen(int tile, int areas) => tile >= 0 && tiles[tile].Clearance >= margin && IsIn(tile, areas);

    public bool IsIn(int tile, int areas) => (areas >> tiles[tile].Area & 1) != 0;

    public Vector2 MiddleOf(int tile) => corner + new Vector2(tiles[tile].X + 0.5f, tiles[tile].Z + 0.5f) * cell;

    /// <summary>The tile under or over a point that is nearest to it in height, or -1.</summary>
    public int TileAt(Vector3 point)
    {
        var place = (new Vector2(point.X, point.Z) - corner) / cell;
        if (!(place.X >= 0 && place.Y >= 0 && place.X < width && place.Y < depth)) return -1;
        int nearest = tops[(int)place.Y * width + (int)place.X];
        for (int tile = nearest; tile >= 0; tile = tiles[tile].Below)
            if (MathF.Abs(tiles[tile].Height - point.Y) < MathF.Abs(tiles[nearest].Height - point.Y)) nearest = tile;
        return nearest;
    }

    /// <summary>The nearest open tile within a distance, or -1; with regions given, only in those.</summary>
    public int NearestOpen(Vector3 point, float distance, int areas, bool[]? regions = null)
    {
        var place = (new Vector2(point.X, point.Z) - corner) / cell;
        int x = (int)Math.Clamp(place.X, 0, width - 1), z = (int)Math.Clamp(place.Y, 0, depth - 1), nearest = -1;
        float square = distance * distance;
        // Looks at ever wider rings of columns until none can hold a nearer one.
        for (int ring = 0; ring <= Math.Max(width, depth) && (ring - 1) * cell * (ring - 1) * cell <= square; ring++)
            for (int row = Math.Max(0, z - ring); row <= Math.Min(depth - 1, z + ring); row++)
            {
                int stride = Math.Abs(row - z) == ring ? 1 : Math.Max(1, 2 * ring);
                for (int column = x - ring; column <= x + ring; column += stride)
                {
                    if (column < 0 || column >= width) continue;
                    for (int tile = tops[row * width + column]; tile >= 0; tile = tiles[tile].Below)
                    {
                        if (!IsOpen(tile, areas) || regions is not null && !regions[tiles[tile].Region]) continue;
                        float away = Vector3.DistanceSquared(point, PointOn(tile, MiddleOf(tile)));
                        if (away <= square)
                        {
                            nearest = tile;
                            square = away;
                        }
                    }
                }
            }
        return nearest;
    }

    /// <summary>A point on a tile with the ground's height there.</summary>
    public Vector3 PointOn(int tile, Vector2 place) => new(place.X, Sample(tile, place).Height, place.Y);

    /// <summary>Whether an agent may stand at a place, as near to walls as the margin allows.</summary>
    public bool CanStand(int tile, Vector2 place, int areas) =>
        tile >= 0 && IsIn(tile, areas) && Sample(tile, place).Clearance >= margin - Tolerance;

    int ColumnOf(int tile) => tiles[tile].Z * width + tiles[tile].X;

    /// <summary>The joined tile in the column some steps away, or -1.</summary>
    int Neighbor(int tile, int step)
    {
        float height = tiles[tile].Height;
        int next = tops[ColumnOf(tile) + step];
        while (next >= 0 && MathF.Abs(tiles[next].Height - height) > StepHeight) next = tiles[next].Below;
        return next;
    }

    /// <summary>Height, clearance and the way off the wall at a place, blended between the middles of four tiles.</summary>
    (float Height, float Clearance, Vector2 OffWall) Sample(int tile, Vector2 place)
    {
        var offset = (place - MiddleOf(tile)) / cell;
        int right = offset.X < 0 ? -1 : 1, forward = offset.Y < 0 ? -width : width;
        float x = MathF.Min(1, MathF.Abs(offset.X)), z = MathF.Min(1, MathF.Abs(offset.Y));
        var a = Read(tile);
        var b = Read(Neighbor(tile, right));
        var c = Read(Neighbor(tile, forward));
        var d = Read(Neighbor(tile, right + forward));
        var blend = Exact.Lerp(Exact.Lerp(a, b, x), Exact.Lerp(c, d, x), z);
        var slope = new Vector2(Exact.Lerp(b.Y - a.Y, d.Y - c.Y, z) * right, Exact.Lerp(c.Y - a.Y, d.Y - b.Y, x) * MathF.Sign(forward));
        return (blend.X, blend.Y, slope / cell);

        Vector2 Read(int at) => at < 0 ? new(tiles[tile].Height, -cell / 2) : new(tiles[at].Height, tiles[at].Clearance);
    }
}
