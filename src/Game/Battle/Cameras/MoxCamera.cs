using System.Numerics;

namespace Game;

/// <summary>Glides after one character, at a set height, distance and angle. It never aims at it.</summary>
public sealed class MoxCamera : Singleton<MoxCamera>, IFollowingCamera
{
    /// <summary>The seconds between two looks for what hides its target.</summary>
    const float BlockingsEvery = 0.1f;

    /// <summary>
    /// How much ground boards leave free in the picture, towards itself and to either side, and how far off fighters count; as shares of
    /// <see cref="Distance"/>.
    /// </summary>
    const float SeenBefore = 0.25f, SeenAside = 0.6f, Near = 0.9f;

    /// <summary>In windows down to this shape the whole party is seen without a step back.</summary>
    const float UsualShape = 4 / 3f;

    /// <summary>How far above its target it is, how far behind it, and how far it leans the way that the target looks.</summary>
    public float Height = 9, Distance = 6, Forward = 1;

    /// <summary>The way it looks, in degrees; it stands opposite to their Y.</summary>
    public Vector3 RotOffset;

    /// <summary>The share of the rest of its way and of its turn that it makes in a second.</summary>
    public float PositionDamping = 3, RotationDamping = 10;

    /// <summary>
    /// How many times as far off it goes at most, so that all who fight beside its target are in the picture; in a narrow window that comes
    /// on top of <see cref="WindowShape.StepBack"/>. At 1 the view is staged, and stays as it was set up in any window.
    /// </summary>
    public float StepBack = 1;

    /// <summary>Nearer than this to where it should be, it stays.</summary>
    public float MinFallowDis = 0.1f;

    /// <summary>Whether it is where it should be at once, for trying its values.</summary>
    public bool InEditMode;

    float currentAngleY;
    bool showsFallen; // its target lay there already, as when a win is shown on who fell last

    public static MoxCamera? Instance => Ins;

    [NotASetting] public CharacterCom? TargetCharacter { get; private set; }
    public Node? Followed => TargetCharacter?.Node;

    public void SetTarget(CharacterCom target, bool lerp)
    {
        TargetCharacter = target;
        showsFallen = !target.IsAlive;
        ProjectorShadow.Ins?.SetTarget(target.Node);
        if (!lerp) Node.WorldPosition = Behind(target, RotOffset.Y);
    }

    public void SetAngleY(float y, bool lerp)
    {
        RotOffset.Y = y;
        if (!lerp) Node.WorldAngles = RotOffset;
        currentAngleY = Node.WorldAngles.Y;
    }

    /// <summary>The middle of the heroes who live; null when none does.</summary>
    public static Vector3? CaluTeamPos() => Hero.Party.Where(static hero => hero.IsAlive).ToList() is { Count: > 0 } living
        ? living.Aggregate(Vector3.Zero, static (sum, hero) => sum + hero.Position) / living.Count : null;

    protected override void OnStart()
    {
        currentAngleY = RotOffset.Y;
        if (CameraStartPos.Ins is { Node: var start })
        {
            Node.WorldPosition = start.WorldPosition;
            Node.WorldRotation = start.WorldRotation;
        }
        Every(BlockingsEvery, LookForBlockings);
        if (GameEvent.Ins is not { } events) return;
        events.OnCameraTarget += SetTarget;
        events.OnCloseGame += () => Get<Camera>()!.Enabled = false;
    }

    protected override void OnLateFrame()
    {
        if (TargetCharacter is not { IsDestroyed: false } target || !target.IsAlive && !showsFallen) return;
        if (InEditMode)
        {
            Node.WorldPosition = Behind(target, RotOffset.Y);
            Node.WorldAngles = RotOffset;
        }
        else GlideAfter(target);
    }

    void LookForBlockings()
    {
        if (Enabled && TargetCharacter is { IsAlive: true } target) SeeThrough.CheckBlockings(Node, target);
    }

    void GlideAfter(CharacterCom target)
    {
        float moving = Math.Min(1, PositionDamping * Time.Delta), turning = Math.Min(1, RotationDamping * Time.Delta);
        currentAngleY += (float)Math.IEEERemainder(RotOffset.Y - currentAngleY, 360) * turning;
        var wanted = Behind(target, currentAngleY, FarEnough(target)) + target.Node.Forward * Forward;
        if (Vector3.Distance(Node.WorldPosition, wanted) > MinFallowDis)
            Node.WorldPosition = Vector3.Lerp(Node.WorldPosition, wanted, moving);
        Node.WorldRotation = Quaternion.Lerp(Node.WorldRotation, Turn.FromAngles(RotOffset), turning);
    }

    Vector3 Behind(CharacterCom target, float yaw, float times = 1)
    {
        if (StepBack > 1) times *= WindowShape.StepBack(World, UsualShape);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(yaw));
        var place = target.Position;
        place.Y = MathF.Max(place.Y, LandLine.Height); // bodies sink into the ground
        return place + new Vector3(-sin * Distance, Height, -cos * Distance) * times;
    }

    // How many times as far off it sees those, too, who are close but would be hidden by the boards over the fight.
    float FarEnough(CharacterCom target)
    {
        if (StepBack <= 1) return 1;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(currentAngleY));
        var middle = target.Position + target.Node.Forward * Forward;
        float times = 1;
        foreach (var fighter in CharacterManager.Everybody())
        {
            var way = (fighter.Position - middle) / Distance;
            if (fighter.IsDestructibleThing || way.Length() > Near) continue;
            float before = -(way.X * sin + way.Z * cos), aside = MathF.Abs(way.X * cos - way.Z * sin);
            times = Math.Max(times, before / SeenBefore);
            if (!target.IsAlly(fighter)) times = Math.Max(times, aside / SeenAside); // the party may trail behind
        }
        return Math.Min(times, StepBack);
    }
}
