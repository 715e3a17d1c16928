using System.Numerics;

namespace Engine;

/// <summary>Whether a way leads to the place that was asked for.</summary>
public enum PathState
{
    /// <summary>There is no way at all.</summary>
    None,

    /// <summary>It ends at the nearest place that can be reached.</summary>
    Partial,

    /// <summary>It leads there.</summary>
    Complete,
}

/// <summary>The search for ways over the grid.</summary>
sealed partial class WalkGrid
{
    /// <summary>How far off the ground a start may be.</summary>
    const float StartReach = 3;

    readonly List<(int Tile, Vector2 Place)> turns = [];
    bool[] reachable = [];

    /// <summary>Finds the shortest way and fills a list with its corners, the last one being its end.</summary>
    public PathState FindPath(Vector3 from, Vector3 to, int areas, List<Vector3> corners)
    {
        corners.Clear();
        var (start, startPlace) = Start(from, areas);
        if (start < 0) return PathState.None;
        MarkReachable(tiles[start].Region, areas);

        int goal = TileAt(to);
        var end = Flat(to);
        bool complete = IsOpen(goal, areas) && reachable[tiles[goal].Region] && MathF.Abs(tiles[goal].Height - to.Y) < 2;
        if (!complete)
        {
            goal = NearestOpen(to, float.PositiveInfinity, areas, reachable);
            end = MiddleOf(goal);
            // Ground too near to a wall to stand on is as good as reached.
            complete = Vector3.DistanceSquared(to, PointOn(goal, end)) <= 4 * Margin * Margin;
        }

        turns.Clear();
        turns.Add((start, startPlace));
        if (start == goal || Sees(turns[0], (goal, end), areas)) turns.Add((goal, end));
        else
        {
            turns.Add((goal, end));
            Search(start, goal, areas);
            for (int tile = goal; tile >= 0; tile = cameFrom[tile]) turns.Insert(1, (tile, MiddleOf(tile)));
            Tighten(areas);
        }
        for (int i = 1; i < turns.Count; i++) corners.Add(PointOn(turns[i].Tile, turns[i].Place));
        return complete ? PathState.Complete : PathState.Partial;
    }

    /// <summary>The open tile on which a way from a point begins; close to a wall that isn't the point's own.</summary>
    public (int Tile, Vector2 Place) Start(Vector3 from, int areas)
    {
        int own = TileAt(from);
        if (IsOpen(own, areas) && MathF.Abs(tiles[own].Height - from.Y) < StartReach) return (own, Flat(from));
        int start = NearestOpen(from, StartReach, areas);
        return (start, start < 0 ? default : MiddleOf(start));
    }

    bool Sees((int Tile, Vector2 Place) from, (int Tile, Vector2 Place) to, int areas) =>
        Look(ref from.Tile, ref from.Place, to.Place, areas) && from.Tile == to.Tile;

    void MarkReachable(int region, int areas)
    {
        if (reachable.Length == 0) reachable = new bool[RegionCount + 1];
        Array.Clear(reachable);
        reachable[region] = true;
        for (bool grown = true; grown;)
        {
            grown = false;
            foreach (var (a, b, areaA, areaB) in links)
            {
                if (reachable[a] == reachable[b] || (areas >> areaA & areas >> areaB & 1) == 0) continue;
                reachable[a] = reachable[b] = grown = true;
            }
        }
    }

    /// <summary>Pulls the way taut like a rope, so that it clings to the corners of walls.</summary>
    void Tighten(int areas)
    {
        LeaveOutTurns(areas);
        for (int pass = 0; pass < 3; pass++)
        {
            for (int i = 1; i + 1 < turns.Count; i++) Pull(i, i + 1, areas);
            for (int i = turns.Count - 2; i > 0; i--) Pull(i, i - 1, areas);
            LeaveOutTurns(areas);
        }
    }

    void LeaveOutTurns(int areas)
    {
        for (int i = 1; i + 1 < turns.Count; i++) if (Sees(turns[i - 1], turns[i + 1], areas)) turns.RemoveAt(i--);
    }

    /// <summary>Moves a turn towards one beside it as far as the way stays free.</summary>
    void Pull(int turn, int towards, int areas)
    {
        var (from, to) = (turns[turn], turns[towards]);
        float pulled = 0;
        for (float pull = 0.5f; pull > 0.01f; pull /= 2)
        {
            var tried = from;
            // Both legs are looked along the way they are walked, since the other way round a wall they graze may be in the way.
            if (!Look(ref tried.Tile, ref tried.Place, Vector2.Lerp(from.Place, to.Place, pulled + pull), areas)
                || !Sees(turns[turn - 1], tried, areas) || !Sees(tried, turns[turn + 1], areas)) continue;
            pulled += pull;
            turns[turn] = tried;
        }
    }
}
