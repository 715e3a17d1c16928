/*
 * Turns the outlines of areas and obstacles into a grid of square tiles on which ways are sought
 * and agents moved. Each column has a chain of tiles, one for each level of ground, which starts
 * in tops, goes on through Below and ends with -1. The constructor settles the cell size and
 * bounds, lays the areas, cuts out the obstacles, measures the distance to walls, numbers the
 * regions and finally measures the runs. These steps read what earlier ones left in the tiles, so
 * their order matters.
 */
using System.Numerics;

namespace Engine;

/// <summary>How the grid is made from walk areas and obstacles.</summary>
sealed partial class WalkGrid
{
    const int MostColumns = 1 << 20; // very large scenes get coarser tiles
    const int LeastShare = 100; // how many times larger than a nook the largest patch of ground is

    readonly List<(int A, int B, byte AreaA, byte AreaB)> links = []; // regions that touch

    public WalkGrid(List<WalkArea> areas, List<WalkObstacle> obstacles, float margin)
    {
        this.margin = margin;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var area in areas)
            foreach (var point in area.Outline())
            {
                var place = Flat(area.Node.ToWorld(new(point.X, 0, point.Y)));
                min = Vector2.Min(min, place);
                max = Vector2.Max(max, place);
            }
        if (areas.Count == 0)
        {
            min = default;
            max = default;
        }
        // Ground of 2048 by 2048 shared among 1 << 20 columns gives a cell of 2, unless FinestCell
        // is larger.
        cell = MathF.Max(FinestCell, MathF.Sqrt((max.X - min.X) * (max.Y - min.Y) / MostColumns));
        // The spare columns around the ground, with the clamps in Rows, keep the border empty, so
        // that a step from a laid tile stays inside tops.
        corner = min - new Vector2(2 * cell);
        width = (int)((max.X - min.X) / cell) + 5;
        depth = (int)((max.Y - min.Y) / cell) + 5;
        tops = new int[width * depth];
        // An upper bound, as LayTile adds at most one tile for each place in a row. A span without
        // any column has To below From and must not count as negative.
        tiles = new Tile[areas.Sum(area => Rows(area, area.Outline()).Sum(static row => Math.Max(0, row.To - row.From + 1)))];
        Array.Fill(tops, -1);
        steps = [1, -1, width, -width];
        foreach (var area in areas) Lay(area);
        foreach (var obstacle in obstacles) Cut(obstacle);
        MeasureClearance();
        FindRegions();
        CloseNooks();
        MeasureRuns();
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Z);

    void Lay(WalkArea area)
    {
        var outline = area.Outline();
        float back = float.MaxValue, front = float.MinValue;
        foreach (var point in outline)
        {
            back = MathF.Min(back, point.Y);
            front = MathF.Max(front, point.Y);
        }
        // With a Rise of 2 and an outline from -5 to 5, slope is 0.2 and the ground lies 0 high at
        // the back, 1 at the node and 2 at the front.
        float slope = area.Rise / (front - back);
        var start = area.Node.ToWorld(new(0, -slope * back, 0));
        // The normal of the ground in the world, from its forward and right directions; solving
        // its plane for the height takes in the tilt of the node as well.
        var up = Vector3.Cross(area.Node.ToWorld(new(0, slope * (1 - back), 1)) - start,
            area.Node.ToWorld(new(1, -slope * back, 0)) - start);
        foreach (var (row, from, to) in Rows(area, outline))
            for (int x = from; x <= to; x++)
            {
                var place = corner + new Vector2(x + 0.5f, row + 0.5f) * cell;
                LayTile(x, row, start.Y - (up.X * (place.X - start.X) + up.Z * (place.Y - start.Z)) / up.Y, (byte)area.Area);
            }
    }

    void LayTile(int x, int z, float height, byte area)
    {
        // Ground within StepHeight of a tile is the same level and overwrites it, so the later
        // area wins. Other levels go to the head of the chain, which is thus in the order of
        // laying: Below may lead to a higher tile.
        int column = z * width + x, tile = tops[column];
        while (tile >= 0 && MathF.Abs(tiles[tile].Height - height) > StepHeight) tile = tiles[tile].Below;
        if (tile < 0)
        {
            tile = count++;
            tiles[tile] = new() { X = x, Z = z, Below = tops[column] };
            tops[column] = tile;
        }
        tiles[tile].Height = height;
        tiles[tile].Area = area;
    }

    /// <summary>
    /// Takes tiles out of their chains but leaves them in the array, so numbers given before stay
    /// valid. With a Height of 2 at level 0, ground at 0 goes and a bridge at 3 stays.
    /// </summary>
    void Cut(WalkObstacle obstacle)
    {
        float bottom = obstacle.Node.WorldPosition.Y - StepHeight, top = obstacle.Node.WorldPosition.Y + obstacle.Height;
        foreach (var (row, from, to) in Rows(obstacle, obstacle.Outline()))
            for (int column = row * width + from; column <= row * width + to; column++)
                for (int tile = tops[column], above = -1; tile >= 0; tile = tiles[tile].Below)
                    if (tiles[tile].Height < bottom || tiles[tile].Height > top) above = tile;
                    else if (above < 0) tops[column] = tiles[tile].Below;
                    else tiles[above].Below = tiles[tile].Below;
    }

    /// <summary>The columns whose middle lies inside an outline, row by row.</summary>
    List<(int Row, int From, int To)> Rows(WalkOutline area, ReadOnlySpan<Vector2> outline)
    {
        var points = new Vector2[outline.Length];
        float low = depth, high = 0;
        for (int i = 0; i < points.Length; i++)
        {
            // Shifted by half a tile, so that whole numbers are the middles of tiles.
            points[i] = (Flat(area.Node.ToWorld(new(outline[i].X, 0, outline[i].Y))) - corner) / cell - new Vector2(0.5f);
            low = MathF.Min(low, points[i].Y);
            high = MathF.Max(high, points[i].Y);
        }
        var rows = new List<(int, int, int)>();
        var crossings = new List<float>();
        for (int row = Math.Max(1, (int)MathF.Ceiling(low)); row <= Math.Min(depth - 2, (int)high); row++)
        {
            crossings.Clear();
            for (int i = 0; i < points.Length; i++)
            {
                Vector2 a = points[i], b = points[(i + 1) % points.Length];
                // Counting only one end as on the row makes a corner there count once and leaves
                // out level edges, which would divide by zero.
                if (a.Y <= row != b.Y <= row) crossings.Add(a.X + (row - a.Y) / (b.Y - a.Y) * (b.X - a.X));
            }
            crossings.Sort();
            // Crossings at 2.3 and 5.8 give the columns 3 to 5.
            for (int i = 0; i + 1 < crossings.Count; i += 2)
                rows.Add((row, Math.Max(1, (int)MathF.Ceiling(crossings[i])), Math.Min(width - 2, (int)MathF.Floor(crossings[i + 1]))));
        }
        return rows;
    }

    /// <summary>Notes on the tiles along each wall and edge how far it is.</summary>
    void MeasureClearance()
    {
        // The two extra columns keep the starting clearance above margin + 1.5 * cell, from which
        // on Step needs no closer look at walls.
        int reach = (int)MathF.Ceiling(margin / cell) + 2;
        for (int tile = 0; tile < count; tile++) tiles[tile].Clearance = reach * cell;
        foreach (int top in tops)
            for (int tile = top; tile >= 0; tile = tiles[tile].Below)
                foreach (int step in steps)
                    if (Neighbor(tile, step) < 0) Approach(ColumnOf(tile) + step, tiles[tile].Height, reach);
    }

    /// <summary>Tells the tiles around that there is no ground of their height in a column.</summary>
    void Approach(int missing, float height, int reach)
    {
        int column = missing % width, row = missing / width;
        for (int z = Math.Max(-reach, 1 - row); z <= reach && row + z < depth - 1; z++)
            for (int x = Math.Max(-reach, 1 - column); x <= reach && column + x < width - 1; x++)
            {
                // Measured from the middle of a tile to the nearest edge of the missing one: two
                // columns across and one along make 1.5 and 0.5, about 1.58 cells.
                float across = MathF.Max(0, Math.Abs(x) - 0.5f), along = MathF.Max(0, Math.Abs(z) - 0.5f);
                float distance = MathF.Sqrt(across * across + along * along) * cell;
                for (int tile = tops[missing + z * width + x]; tile >= 0; tile = tiles[tile].Below)
                    if (distance < tiles[tile].Clearance && MathF.Abs(tiles[tile].Height - height) < 2 * StepHeight)
                        tiles[tile].Clearance = distance;
            }
    }

    /// <summary>Numbers the patches of open ground of one area, and notes which of them touch.</summary>
    void FindRegions()
    {
        var waiting = new Stack<int>();
        foreach (int top in tops)
            for (int first = top; first >= 0; first = tiles[first].Below)
            {
                if (!IsOpen(first, -1) || tiles[first].Region > 0) continue;
                tiles[first].Region = ++RegionCount;
                waiting.Push(first);
                while (waiting.TryPop(out int tile))
                    for (int way = 0; way < 4; way++)
                    {
                        int next = Neighbor(tile, steps[way]);
                        if (!IsOpen(next, -1)) continue;
                        // The low four bits are ways within the same area, the high four ways into
                        // another: steps[2] sets 4 or 64.
                        tiles[tile].OpenWays |= (byte)(tiles[next].Area == tiles[tile].Area ? 1 << way : 16 << way);
                        if (tiles[next].Region == 0 && tiles[next].Area == tiles[tile].Area)
                        {
                            tiles[next].Region = tiles[tile].Region;
                            waiting.Push(next);
                        }
                        else if (tiles[next].Region > 0 && tiles[next].Region != tiles[tile].Region)
                        {
                            // A neighbor without a region yet is passed over here; the link is
                            // noted from its side once that region is filled.
                            var link = (tiles[next].Region, tiles[tile].Region, tiles[next].Area, tiles[tile].Area);
                            if (!links.Contains(link)) links.Add(link);
                        }
                    }
            }
    }

    /// <summary>
    /// Makes walls of tiny patches of ground that touch no other, as houses leave them in their corners. Agents would slide into them, and
    /// no way leads out.
    /// </summary>
    void CloseNooks()
    {
        var sizes = new int[RegionCount + 1];
        for (int tile = 0; tile < count; tile++) if (tiles[tile].Region > 0) sizes[tiles[tile].Region]++;
        // If the largest patch has 5000 tiles, lone patches under 50 are closed; if it has fewer
        // than 100, none are. Linked patches are then set to least itself, which spares them
        // whatever their size.
        int least = sizes.Max() / LeastShare;
        foreach (var (a, b, _, _) in links) sizes[a] = sizes[b] = least;
        for (int tile = 0; tile < count; tile++)
            if (tiles[tile].Region > 0 && sizes[tiles[tile].Region] < least) tiles[tile].Clearance = 0;
    }

    /// <summary>
    /// Regions count from 1, as 0 means none, so arrays indexed by region need one place more.
    /// </summary>
    int RegionCount { get; set; }
}
