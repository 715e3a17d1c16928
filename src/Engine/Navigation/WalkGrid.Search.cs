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
    int[] stops = []; // four a tile
    int search, goal, areas;

    /// <summary>Finds the way, which then leads back through <see cref="cameFrom"/>.</summary>
    void Search(int start, int goal, int areas)
    {
        this.goal = goal;
        this.areas = areas;
        search++;
        waiting.Clear();
        waiting.Enqueue(start, 0);
        visits[start] = search;
        lengths[start] = 0;
        cameFrom[start] = -1;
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
            int wayX = Math.Sign(tiles[tile].X - tiles[from].X), wayZ = Math.Sign(tiles[tile].Z - tiles[from].Z);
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
        int wayX = x > 0 ? 0 : 1, wayZ = z > 0 ? 2 : 3;
        int found = x == 0 ? RunStraight(tile, wayZ) : z == 0 ? RunStraight(tile, wayX) : RunSlanting(tile, wayX, wayZ);
        if (found < 0 || visits[found] == -search) return;
        float length = lengths[tile] + Distance(tile, found);
        if (visits[found] == search && lengths[found] <= length) return;
        visits[found] = search;
        lengths[found] = length;
        cameFrom[found] = tile;
        waiting.Enqueue(found, length + Distance(found, goal));
    }

    /// <summary>The length of the shortest way between two tiles if nothing were between them.</summary>
    float Distance(int a, int b)
    {
        int x = Math.Abs(tiles[a].X - tiles[b].X), z = Math.Abs(tiles[a].Z - tiles[b].Z);
        return Math.Max(x, z) + (Slant - 1) * Math.Min(x, z);
    }

    /// <summary>Runs along a row to the next tile where a way may turn, or to the goal; -1 if a wall comes first.</summary>
    int RunStraight(int tile, int way)
    {
        if ((tiles[tile].OpenWays >> way & 1) == 0) return IsWayOpen(tile, way) ? Neighbor(tile, steps[way]) : -1;
        int stop = stops[tile * 4 + way];
        bool ahead = way < 2 ? tiles[goal].Z == tiles[tile].Z && tiles[goal].X > tiles[tile].X == (way == 0)
            : tiles[goal].X == tiles[tile].X && tiles[goal].Z > tiles[tile].Z == (way == 2);
        if (!ahead) return stop;
        while (tile != stop && tile != goal && (tiles[tile].OpenWays >> way & 1) != 0) tile = Neighbor(tile, steps[way]);
        return tile == goal ? goal : stop;
    }

    /// <summary>Runs aslant until a run to one of its sides would find something. Corners aren't cut.</summary>
    int RunSlanting(int tile, int wayX, int wayZ)
    {
        while (IsWayOpen(tile, wayX) && IsWayOpen(tile, wayZ))
        {
            int beside = Neighbor(tile, steps[wayX]);
            if (!IsWayOpen(beside, wayZ)) return -1;
            tile = Neighbor(beside, steps[wayZ]);
            if (tile == goal || RunStraight(tile, wayX) >= 0 || RunStraight(tile, wayZ) >= 0) return tile;
        }
        return -1;
    }

    bool IsWayOpen(int tile, int way)
    {
        int ways = tiles[tile].OpenWays >> way;
        return (ways & 1) != 0 || (ways & 16) != 0 && IsIn(Neighbor(tile, steps[way]), areas);
    }

    /// <summary>Notes for each tile where a run along its row would stop, so that searches needn't go through the tiles between.</summary>
    void MeasureRuns()
    {
        stops = new int[count * 4];
        visits = new int[count];
        cameFrom = new int[count];
        lengths = new float[count];
        for (int column = 0; column < tops.Length; column++)
            for (int tile = tops[column]; tile >= 0; tile = tiles[tile].Below)
            {
                MeasureRun(tile, 1);
                MeasureRun(tile, 3);
            }
        for (int column = tops.Length - 1; column >= 0; column--)
            for (int tile = tops[column]; tile >= 0; tile = tiles[tile].Below)
            {
                MeasureRun(tile, 0);
                MeasureRun(tile, 2);
            }
    }

    void MeasureRun(int tile, int way)
    {
        int stop = -1, ways = tiles[tile].OpenWays, sides = way < 2 ? 12 : 3;
        if ((ways >> way & 1) != 0)
        {
            int next = Neighbor(tile, steps[way]), nextWays = tiles[next].OpenWays;
            // A way may turn where a wall at its side ends, and where another area begins.
            stop = nextWays > 15 || (nextWays & ~ways & sides) != 0 ? next : stops[next * 4 + way];
        }
        stops[tile * 4 + way] = stop;
    }
}
