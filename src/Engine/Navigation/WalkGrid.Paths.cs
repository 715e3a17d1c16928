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
    const float StartReach = 3; // how far off the ground a way may begin
    const float GoalReach = 1; // how near to its target it counts as complete, as beside a wall nobody can stand

    readonly List<(int Tile, Vector2 Place)> turns = [];
    bool[] reachable = [];

    /// <summary>Finds the shortest way and fills a list with its corners, the last one being its end.</summary>
    public PathState FindPath(Vector3 from, Vector3 to, int areas, List<Vector3> corners)
    {
        corners.Clear();
        var start = Start(from, areas);
        if (start.Tile < 0) return PathState.None;
        var goal = (Tile: TileAt(to), Place: Flat(to));
        bool complete = IsOpen(goal.Tile, areas) && MathF.Abs(tiles[goal.Tile].Height - to.Y) < GoalReach;
        if (!complete || !Sees(start, goal, areas))
        {
            MarkReachable(tiles[start.Tile].Region, areas);
            if (!complete || !reachable[tiles[goal.Tile].Region])
            {
                goal.Tile = NearestOpen(to, float.PositiveInfinity, areas, reachable);
                goal.Place = MiddleOf(goal.Tile);
                complete = Vector3.DistanceSquared(to, PointOn(goal.Tile, goal.Place)) < GoalReach * GoalReach;
            }
            FindTurns(start, goal, areas);
            for (int i = 1; i + 1 < turns.Count; i++) corners.Add(PointOn(turns[i].Tile, turns[i].Place));
        }
        corners.Add(PointOn(goal.Tile, goal.Place));
        return complete ? PathState.Complete : PathState.Partial;
    }

    void FindTurns((int Tile, Vector2 Place) start, (int Tile, Vector2 Place) goal, int areas)
    {
        turns.Clear();
        turns.Add(start);
        turns.Add(goal);
        if (start.Tile == goal.Tile || Sees(start, goal, areas)) return;
        Search(start.Tile, goal.Tile, areas);
        for (int tile = goal.Tile; tile >= 0; tile = cameFrom[tile]) turns.Insert(1, (tile, MiddleOf(tile)));
        Tighten(areas);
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
        var from = turns[turn];
        var to = turns[towards];
        float pulled = 0;
        for (float pull = 0.5f; pull > 0.01f; pull /= 2)
        {
            var tried = from;
            // Both legs are looked along the way they are walked, since the other way round a wall they graze may be in the way.
            if (!Look(ref tried.Tile, ref tried.Place, Exact.Lerp(from.Place, to.Place, pulled + pull), areas)
                || !Sees(turns[turn - 1], tried, areas) || !Sees(tried, turns[turn + 1], areas)) continue;
            pulled += pull;
            turns[turn] = tried;
        }
    }
}
