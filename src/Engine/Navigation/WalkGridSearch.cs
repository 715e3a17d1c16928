namespace Engine;

/// <summary>
/// The search for the shortest way from tile to tile. It runs straight ahead over open ground and only stops to think
/// at tiles where a wall ends, since nowhere else can a shortest way turn.
/// </summary>
sealed partial class WalkGrid
{
    const float Slant = 1.41421356f;

    readonly PriorityQueue<int, float> waiting = new();
    int[] cameFrom = [], visits = []; // visits: the number of the search that came to a tile, negative once it went on from there
    float[] lengths = [];
    int search, goal, areas;

    /// <summary>Finds the way, which then leads back through <see cref="cameFrom"/>.</summary>
    void Search(int start, int goal, int areas)
    {
        if (visits.Length == 0) (visits, cameFrom, lengths) = (new int[count], new int[count], new float[count]);
        (this.goal, this.areas) = (goal, areas);
        search++;
        waiting.Clear();
        waiting.Enqueue(start, 0);
        (visits[start], lengths[start], cameFrom[start]) = (search, 0, -1);
        while (waiting.TryDequeue(out int tile, out _) && tile != goal)
        {
            if (visits[tile] == -search) continue;
            visits[tile] = -search;
            int from = cameFrom[tile];
            if (from < 0)
            {
                for (int z = -1; z <= 1; z++) for (int x = -1; x <= 1; x++) if (x != 0 || z != 0) Run(tile, x, z);
                continue;
            }
            int wayX = Math.Sign(tiles[tile].Column % width - tiles[from].Column % width), wayZ = Math.Sign(tiles[tile].Column / width - tiles[from].Column / width);
            Run(tile, wayX, wayZ);
            if (wayX != 0 && wayZ != 0)
            {
                Run(tile, wayX, 0);
                Run(tile, 0, wayZ);
                continue;
            }
            for (int side = -1; side <= 1; side += 2)
            {
                Run(tile, wayX == 0 ? side : 0, wayZ == 0 ? side : 0);
                Run(tile, wayX == 0 ? side : wayX, wayZ == 0 ? side : wayZ);
            }
        }
    }

    void Run(int tile, int x, int z)
    {
        int wayX = x > 0 ? 0 : 1, wayZ = z > 0 ? 2 : 3, taken;
        int found = x == 0 ? RunStraight(tile, wayZ, out taken) : z == 0 ? RunStraight(tile, wayX, out taken) : RunSlanting(tile, wayX, wayZ, out taken);
        if (found < 0 || visits[found] == -search) return;
        float length = lengths[tile] + taken * (x != 0 && z != 0 ? Slant : 1);
        if (visits[found] == search && lengths[found] <= length) return;
        (visits[found], lengths[found], cameFrom[found]) = (search, length, tile);
        int farX = Math.Abs(tiles[found].Column % width - tiles[goal].Column % width), farZ = Math.Abs(tiles[found].Column / width - tiles[goal].Column / width);
        waiting.Enqueue(found, length + Math.Max(farX, farZ) + (Slant - 1) * Math.Min(farX, farZ));
    }

    /// <summary>Runs along a row until a wall at one side ends, the goal is there, or nothing is left.</summary>
    int RunStraight(int tile, int way, out int taken)
    {
        int left = way < 2 ? 2 : 0, right = left + 1;
        bool openLeft = IsWayOpen(tile, left), openRight = IsWayOpen(tile, right);
        for (taken = 1; IsWayOpen(tile, way); taken++)
        {
            tile = Neighbor(tile, steps[way]);
            if (tile == goal) return tile;
            bool nowLeft = IsWayOpen(tile, left), nowRight = IsWayOpen(tile, right);
            if (nowLeft && !openLeft || nowRight && !openRight) return tile;
            (openLeft, openRight) = (nowLeft, nowRight);
        }
        return -1;
    }

    /// <summary>Runs aslant until a run to one of its sides would find something. Corners aren't cut.</summary>
    int RunSlanting(int tile, int wayX, int wayZ, out int taken)
    {
        for (taken = 1; IsWayOpen(tile, wayX) && IsWayOpen(tile, wayZ); taken++)
        {
            int beside = Neighbor(tile, steps[wayX]);
            if (!IsWayOpen(beside, wayZ)) return -1;
            tile = Neighbor(beside, steps[wayZ]);
            if (tile == goal || RunStraight(tile, wayX, out _) >= 0 || RunStraight(tile, wayZ, out _) >= 0) return tile;
        }
        return -1;
    }

    bool IsWayOpen(int tile, int way)
    {
        int ways = tiles[tile].OpenWays >> way;
        return (ways & 1) != 0 || (ways & 16) != 0 && IsIn(Neighbor(tile, steps[way]), areas);
    }
}
