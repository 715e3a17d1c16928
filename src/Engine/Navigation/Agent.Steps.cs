using System.Numerics;

namespace Engine;

/// <summary>How an agent goes along its way, frame by frame.</summary>
public sealed partial class Agent
{
    const float GroundReach = 5, CheckEvery = 0.25f, ReactionTime = 0.1f, Patience = 0.5f, LeastProgress = 0.5f,
        LongestWait = 1, SlipSeconds = 1;
    const int WaitsBeforeSlip = 3;

    readonly List<Vector3> corners = new(16);
    Navigation? navigation;
    WalkGrid? grid; // the one that its tile belongs to
    int tile = -1;
    Vector2 place;
    Vector3 seen; // where its node stood when it was last placed
    Vector2 course; // the velocity that suits it and those around it
    float pace, stuckTime, squeeze, nextCheck, nextTry, waited, slipLeft;
    int waits;
    bool waysChanged;

    /// <summary>Its velocity on the ground as its way asks for it.</summary>
    internal Vector2 Wanted { get; private set; }

    internal Vector2 Place => place;
    internal float Height => seen.Y;

    /// <summary>Its size for others; who gets nowhere makes himself slim and slips through.</summary>
    internal float PresentRadius => tile < 0 || slipLeft > 0 ? 0 : Radius * (1 - squeeze);

    /// <summary>In how many seconds its way ends.</summary>
    internal float Arrival { get; private set; }

    WalkGrid Grid => (navigation ??= World.Get<Navigation>()).GridFor(WallMargin);

    /// <summary>Looks where it is and which way it wants to go, after so many seconds.</summary>
    internal void Plan(float seconds)
    {
        slipLeft -= seconds;
        if (!FindGround() || corners.Count == 0 || IsStopped || Speed <= 0)
        {
            Halt();
            return;
        }
        if (IsWaiting && (nextTry -= seconds) > 0) return;
        CheckWay(seconds);
        float left = RemainingDistance - StoppingDistance;
        if (left <= 1e-3f)
        {
            ClearPath();
            return;
        }

        var way = Vector2.Normalize(Flat(corners[0]) - place);
        if (!float.IsFinite(way.X)) way = default;
        float turn = pace > 0 ? Vector2.Dot(way, Wanted) / pace : 1;
        if (turn < 0) pace *= 1 + turn; // nobody turns round at full speed
        if (IsWaiting) pace = Speed;
        pace = MathF.Min(MathF.Min(pace + Acceleration * seconds, Speed), MathF.Sqrt(2 * Acceleration * left) + 0.05f);
        Wanted = way * pace;
        Arrival = left / Speed;
    }

    /// <summary>Takes the velocity that suits it and those around it. Who waits goes on if that brings him nearer.</summary>
    internal void Choose(Vector2 velocity)
    {
        course = velocity;
        if (!IsWaiting || Wanted == default) return;
        if (Vector2.Dot(velocity, Wanted) < LeastProgress * pace * pace) Wait();
        else
        {
            IsWaiting = false;
            stuckTime = Patience / 2;
        }
    }

    /// <summary>Moves as it has chosen.</summary>
    internal void Walk(float seconds)
    {
        if (!FindGround() || course == default && Wanted == default)
        {
            Velocity = default;
            if (IsWaiting) WaitOn(seconds);
            return;
        }
        var before = seen;
        if (course == Wanted) FollowWay(MathF.Min(pace * seconds, RemainingDistance - StoppingDistance));
        else grid!.Move(ref tile, ref place,
            Exact.Lerp(Flat(Velocity), course, 1 - MathF.Exp(-seconds / ReactionTime)) * seconds, AreaMask);
        PlaceNode();
        Velocity = (seen - before) / seconds;
        if (corners.Count > 0) NoteProgress(seconds);
        if (corners.Count > 0 && TurnsNode) TurnTowards(Flat(Velocity) + Wanted, seconds); // who is held up looks where he wants to go
    }

    /// <summary>Where others stand on its target, it has arrived once it gets no nearer; farther off it waits for room.</summary>
    void NoteProgress(float seconds)
    {
        bool isHeldUp = IsWaiting || Vector2.Dot(Flat(Velocity), Wanted) < LeastProgress * pace * pace;
        stuckTime = MathF.Max(stuckTime + (isHeldUp ? seconds : -seconds), 0);
        squeeze = Math.Clamp(squeeze + (stuckTime > 0.2f ? 3 * seconds : -seconds / 3), 0, 0.5f);
        if (stuckTime <= Patience) return;
        if (!IsWaiting) Wait();
        if (RemainingDistance < StoppingDistance + 4 * Radius * MathF.Min(stuckTime, 2)) ClearPath();
    }

    /// <summary>Nobody waits for ever: it pushes on from time to time, and at last straight through those who stand.</summary>
    void WaitOn(float seconds)
    {
        waited += seconds;
        if (waited <= LongestWait)
        {
            if (corners.Count > 0) NoteProgress(seconds);
            return;
        }
        IsWaiting = false;
        stuckTime = 0;
        if (++waits % WaitsBeforeSlip == 0) slipLeft = SlipSeconds;
    }

    void Wait()
    {
        if (!IsWaiting) waited = 0;
        IsWaiting = true;
        nextTry = CheckEvery;
        pace = 0;
        Wanted = course = default;
    }

    void Halt()
    {
        pace = 0;
        squeeze = 0;
        Wanted = course = default;
        Velocity = default;
    }

    void FollowWay(float distance)
    {
        while (distance > 0 && corners.Count > 0)
        {
            var to = Flat(corners[0]) - place;
            float length = to.Length();
            grid!.Move(ref tile, ref place, length <= distance ? to : to * (distance / length), AreaMask);
            if (length <= distance) corners.RemoveAt(0);
            distance -= length;
        }
        if (corners.Count == 0) ClearPath();
    }

    /// <summary>Leaves out corners that others made it pass, and looks for a new way when it has lost its own.</summary>
    void CheckWay(float seconds)
    {
        while (corners.Count > 1 && Vector2.DistanceSquared(place, Flat(corners[0])) < 1 && CanSee(corners[1])) corners.RemoveAt(0);
        nextCheck -= seconds;
        if (nextCheck > 0 && !waysChanged) return;
        nextCheck = CheckEvery;
        if (waysChanged || grid!.IsOpen(tile, AreaMask) && !CanSee(corners[0]) || stuckTime > CheckEvery) FindWayAgain();
    }

    void FindWayAgain()
    {
        waysChanged = false;
        Path = Grid.FindPath(seen, Target, AreaMask, corners);
    }

    bool CanSee(Vector3 corner)
    {
        int at = tile;
        var from = place;
        return grid!.Look(ref at, ref from, Flat(corner), AreaMask);
    }

    /// <summary>Makes sure that it stands on the ground, which it may not after its node was moved or the ground changed.</summary>
    bool FindGround()
    {
        var position = Node.WorldPosition;
        if (ReferenceEquals(grid, Grid) && Vector3.DistanceSquared(position, seen) < 1e-6f) return tile >= 0;
        waysChanged |= !ReferenceEquals(grid, Grid);
        grid = Grid;
        tile = grid.TileAt(position);
        place = Flat(position);
        seen = position;
        if (grid.CanStand(tile, place, AreaMask))
        {
            PlaceNode();
            return true;
        }
        tile = grid.NearestOpen(position, GroundReach, AreaMask);
        if (tile < 0) return false;
        place = grid.MiddleOf(tile);
        PlaceNode();
        return true;
    }

    void PlaceNode()
    {
        Node.WorldPosition = seen = grid!.PointOn(tile, place); // not read back, which would cost a matrix
    }

    void TurnTowards(Vector2 way, float seconds)
    {
        if (way.LengthSquared() < 0.1f) return;
        var forward = Node.Forward;
        float angle = MathF.IEEERemainder(MathF.Atan2(way.X, way.Y) - MathF.Atan2(forward.X, forward.Z), MathF.Tau);
        if (MathF.Abs(angle) < 1e-3f) return;
        float most = TurnSpeed * seconds * MathF.PI / 180;
        Node.WorldRotation =
            Quaternion.Normalize(Quaternion.CreateFromAxisAngle(Vector3.UnitY, Math.Clamp(angle, -most, most)) * Node.WorldRotation);
    }

    static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
}
