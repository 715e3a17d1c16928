using System.Numerics;

namespace Engine;

/// <summary>
/// Walks its node over the ground: along the shortest way to a target, round others, and always on ground that its
/// area mask allows. Put elsewhere by other means, the node goes on from the nearest ground there.
/// </summary>
public sealed partial class Agent : Component
{
    /// <summary>How fast it walks, in units a second.</summary>
    public float Speed = 3.5f;

    /// <summary>How quickly it gains and loses speed, in units a second each second.</summary>
    public float Acceleration = 30;

    /// <summary>How quickly it turns its node the way it walks, in degrees a second.</summary>
    public float TurnSpeed = 720;

    public bool TurnsNode = true;

    /// <summary>How far from the target it halts.</summary>
    public float StoppingDistance;

    /// <summary>Its size for others; at 0 nobody goes round anybody.</summary>
    public float Radius = 0.5f;

    /// <summary>How much farther than its size it keeps off others while all of them stand; nobody makes a detour for that.</summary>
    public float Elbowroom;

    /// <summary>
    /// How far its middle stays from walls and edges; only sharp corners come up to 0.3 nearer. The ground is reckoned once for each
    /// margin, so use few.
    /// </summary>
    public float WallMargin = Navigation.UsualMargin;

    /// <summary>The areas where it may walk, one bit each: bit 3 stands for area 3.</summary>
    public int AreaMask { get; set { if (field != value) { field = value; waysChanged = true; } } } = Navigation.AllAreas;

    /// <summary>Where it was sent last.</summary>
    [NotASetting] public Vector3 Target { get; private set; }

    /// <summary>Whether it has a way, and one that leads to its target. An agent that has arrived has none any more.</summary>
    public PathState Path { get; private set; }

    /// <summary>Where it still has to turn, the end of its way being the last.</summary>
    public IReadOnlyList<Vector3> Corners => corners;

    /// <summary>How far it still has to walk; 0 without a way.</summary>
    public float RemainingDistance
    {
        get
        {
            float distance = 0;
            var from = Node.WorldPosition;
            foreach (var corner in corners)
            {
                distance += Vector3.Distance(from, corner);
                from = corner;
            }
            return distance;
        }
    }

    /// <summary>How it moves now.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Whether it pauses on its way.</summary>
    public bool IsStopped { get; private set; }

    /// <summary>Whether others stand where it wants to go, so that it stands too until there is room.</summary>
    public bool IsWaiting { get; private set; }

    /// <summary>Whether it has ground to walk on.</summary>
    public bool IsOnGround => IsWorking && FindGround();

    /// <summary>Sends it to a point, or as near to it as its areas allow; tells whether it can go anywhere.</summary>
    public bool SetTarget(Vector3 target)
    {
        if (Vector3.DistanceSquared(target, Target) > 1)
        {
            IsWaiting = false;
            stuckTime = 0;
            waits = 0;
        }
        if (corners.Count == 0) nextTry = 0;
        IsStopped = false;
        Target = target;
        if (!IsWorking || !FindGround()) ClearPath();
        else Path = Grid.FindPath(Node.WorldPosition, target, AreaMask, corners);
        waysChanged = false;
        return Path != PathState.None;
    }

    /// <summary>Makes it forget its way and stand.</summary>
    public void ClearPath()
    {
        corners.Clear();
        Path = PathState.None;
        Halt();
    }

    /// <summary>Makes it stand until it is told to resume or sent elsewhere.</summary>
    public void Stop()
    {
        IsStopped = true;
        Halt();
    }

    /// <summary>Lets it walk on.</summary>
    public void Resume() => IsStopped = false;

    /// <summary>Puts it on the ground nearest to a point and ends its way; tells whether there is ground within 5 units.</summary>
    public bool Warp(Vector3 point)
    {
        ClearPath();
        Node.WorldPosition = point;
        return IsWorking && FindGround();
    }

    /// <summary>Pushes it along the ground at once, without a way; walls and edges hold it.</summary>
    public void Move(Vector3 offset)
    {
        if (!IsWorking || !FindGround()) return;
        Grid.Move(ref tile, ref place, new(offset.X, offset.Z), AreaMask);
        PlaceNode();
    }

    protected internal override void OnEnable()
    {
        World.Get<Navigation>().Add(this);
        seen = new(float.NaN);
    }

    protected internal override void OnDisable()
    {
        ClearPath();
        World.Get<Navigation>().Remove(this);
    }
}
