using System.Numerics;

namespace Engine;

/// <summary>
/// Knows the walkable ground of the world, finds ways over it and moves all <see cref="Agent"/>s once a frame.
/// Reached with <c>World.Get&lt;Navigation&gt;()</c>. The ground is made from the working <see cref="WalkArea"/>s and
/// <see cref="WalkObstacle"/>s of the scene when it is first needed, and again when one is switched on or off.
/// </summary>
public sealed class Navigation : WorldService
{
    /// <summary>An area mask that lets pass everywhere.</summary>
    public const int AllAreas = -1;

    /// <summary>How far the middle of a usual agent stays from walls and edges.</summary>
    public const float UsualMargin = 0.4f;

    readonly Crowd crowd = new();
    readonly Dictionary<float, WalkGrid> grids = []; // by their margins
    WalkGrid? usual; // nearly all ask for this one, several times a frame

    /// <summary>Surveys the ground now, so that the first who walks doesn't hold up a frame.</summary>
    public void Prepare() => _ = Grid;

    /// <summary>The nearest place to stand within a distance of a point.</summary>
    public bool TryFindGround(Vector3 near, float distance, out Vector3 ground, int areas = AllAreas)
    {
        int tile = Grid.TileAt(near);
        ground = tile >= 0 ? Grid.PointOn(tile, new(near.X, near.Z)) : near;
        if (Grid.CanStand(tile, new(near.X, near.Z), areas) && MathF.Abs(ground.Y - near.Y) <= distance) return true;
        tile = Grid.NearestOpen(near, distance, areas);
        if (tile >= 0) ground = Grid.PointOn(tile, Grid.MiddleOf(tile));
        return tile >= 0;
    }

    /// <summary>Finds the shortest way between two points and fills a list with its corners; the last is its end.</summary>
    public PathState FindPath(Vector3 from, Vector3 to, List<Vector3> corners, int areas = AllAreas) =>
        Grid.FindPath(from, to, areas, corners);

    /// <summary>Looks straight along the ground; tells whether the way is free, and where it ends if not.</summary>
    public bool IsFree(Vector3 from, Vector3 to, out Vector3 end, int areas = AllAreas)
    {
        end = from;
        var (tile, place) = Grid.Start(from, areas);
        if (tile < 0) return false;
        bool free = Grid.Look(ref tile, ref place, new(to.X, to.Z), areas);
        end = Grid.PointOn(tile, place);
        return free;
    }

    internal WalkGrid Grid => GridFor(UsualMargin);

    internal WalkGrid GridFor(float margin)
    {
        if (margin == UsualMargin && usual is not null) return usual;
        if (!grids.TryGetValue(margin, out var grid)) grid = grids[margin] = MakeGrid(margin);
        if (margin == UsualMargin) usual = grid;
        return grid;
    }

    internal void Rebuild()
    {
        grids.Clear();
        usual = null;
    }

    internal void Add(Agent agent) => crowd.Add(agent);

    internal void Remove(Agent agent) => crowd.Remove(agent);

    protected internal override void Frame() { if (World.Time.Delta > 0) crowd.Step(World.Time.Delta); }

    /// <summary>Surveys a place that is built on another thread; where nothing else is to be walked on or round, that is all.</summary>
    internal static void SurveyAhead(Node place)
    {
        var areas = Find<WalkArea>(place);
        var obstacles = Find<WalkObstacle>(place);
        if (areas.Count > 0)
            areas[0].Survey = new(areas, obstacles, areas[0].Node.WorldMatrix, new(areas, obstacles, UsualMargin));
    }

    WalkGrid MakeGrid(float margin)
    {
        var areas = Find<WalkArea>(World.Scene);
        var obstacles = Find<WalkObstacle>(World.Scene);
        if (margin != UsualMargin || areas is not [{ Survey: { } survey } first, ..]) return new(areas, obstacles, margin);
        first.Survey = null; // whatever has moved when the next is made
        return survey.IsOf(areas, obstacles) ? survey.Grid : new(areas, obstacles, margin);
    }

    static List<T> Find<T>(Node top) where T : WalkOutline
    {
        List<T> found = [];
        top.GetAllBelow(found);
        return found.FindAll(static one => one.Enabled && one.Node.IsActive);
    }
}

/// <summary>Ground that was surveyed ahead, and of what.</summary>
sealed record Survey(List<WalkArea> Areas, List<WalkObstacle> Obstacles, Matrix4x4 Place, WalkGrid Grid)
{
    public bool IsOf(List<WalkArea> areas, List<WalkObstacle> obstacles) =>
        areas.SequenceEqual(Areas) && obstacles.SequenceEqual(Obstacles) && areas[0].Node.WorldMatrix == Place;
}
