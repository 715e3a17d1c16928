using System.Numerics;

namespace Engine;

/// <summary>Straight ways over the grid: looking along them and moving on them.</summary>
sealed partial class WalkGrid
{
    /// <summary>
    /// Goes straight from a place on an open tile towards another as long as the ground is open.
    /// Tells whether it got there; the tile and the place become those where it ended.
    /// </summary>
    public bool Look(ref int tile, ref Vector2 from, Vector2 to, int areas)
    {
        Vector2 start = from, way = to - from, place = (from - corner) / cell;
        int x = tiles[tile].X, z = tiles[tile].Z;
        int stepX = way.X < 0 ? -1 : 1, stepZ = way.Y < 0 ? -1 : 1;
        // How much of the way one column takes, and how much is gone at the next border.
        float paceX = cell / MathF.Max(MathF.Abs(way.X), 1e-9f), paceZ = cell / MathF.Max(MathF.Abs(way.Y), 1e-9f);
        float nextX = paceX * (stepX > 0 ? x + 1 - place.X : place.X - x), nextZ = paceZ * (stepZ > 0 ? z + 1 - place.Y : place.Y - z);
        while (MathF.Min(nextX, nextZ) < 1)
        {
            bool across = nextX < nextZ;
            int next = Neighbor(tile, across ? stepX : stepZ * width);
            if (!IsOpen(next, areas))
            {
                from = start + way * MathF.Max(0, MathF.Min(nextX, nextZ) - 1e-3f);
                return false;
            }
            tile = next;
            if (across) nextX += paceX; else nextZ += paceZ;
        }
        from = to;
        return true;
    }

    /// <summary>Moves an agent's middle by an offset, sliding along walls and edges; it never leaves the ground.</summary>
    public void Move(ref int tile, ref Vector2 place, Vector2 offset, int areas)
    {
        int steps = (int)(offset.Length() / (cell * 0.9f)) + 1;
        offset /= steps;
        for (; steps > 0; steps--)
            if (!Step(ref tile, ref place, offset, areas) && !Step(ref tile, ref place, offset with { Y = 0 }, areas)
                && !Step(ref tile, ref place, offset with { X = 0 }, areas)) return;
    }

    bool Step(ref int tile, ref Vector2 place, Vector2 offset, int areas)
    {
        var to = place + offset;
        int next = tile;
        for (int correction = 0; correction < 4; correction++)
        {
            next = TileBeside(next, to);
            // Who stands on closed ground already, behind a door that has shut, may still walk there.
            if (next < 0 || !IsIn(next, areas) && IsIn(tile, areas)) return false;
            if (tiles[next].Clearance >= margin + 1.5f * cell) break;
            var (_, clearance, offWall) = Sample(next, to);
            if (clearance >= margin - Tolerance / 2) break;
            if (correction == 3 || offWall.LengthSquared() < 0.01f) return false;
            var push = offWall * ((margin - clearance) / offWall.LengthSquared());
            to += push.Length() > cell ? push * (cell / push.Length()) : push;
        }
        tile = next;
        place = to;
        return true;
    }

    /// <summary>The tile that holds a place no more than a column away from another tile, or -1.</summary>
    int TileBeside(int tile, Vector2 place)
    {
        var at = (place - corner) / cell;
        int x = Math.Clamp((int)at.X - tiles[tile].X, -1, 1), z = Math.Clamp((int)at.Y - tiles[tile].Z, -1, 1);
        if (x == 0 || z == 0) return x == 0 && z == 0 ? tile : Neighbor(tile, z * width + x);
        int side = Neighbor(tile, x);
        if (side >= 0) return Neighbor(side, z * width);
        side = Neighbor(tile, z * width);
        return side < 0 ? -1 : Neighbor(side, x);
    }
}
