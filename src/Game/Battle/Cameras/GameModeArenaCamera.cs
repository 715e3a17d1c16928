using System.Numerics;

namespace Game;

/// <summary>
/// Looks at a duel from the side, at a fixed angle. It glides along Z, on which the teams meet, towards the fighter it is told of, but
/// never so far that the rest of the fight leaves the picture. It comes nearer where they stand close together, and in a narrow window it
/// stands further off.
/// </summary>
public sealed class GameModeArenaCamera : Singleton<GameModeArenaCamera>, IFollowingCamera
{
    const float StepsASecond = 50, Easing = 2.5f, UsualShape = 16 / 9f;

    /// <summary>What it frames; the middle of the ground unless another is given.</summary>
    public Node? target;

    public Vector3 OffsetPos = new(15, 33, -14), CameraAngle = new(50, -36, 0);

    /// <summary>The longest way that it makes in a fiftieth of a second.</summary>
    public float smoothMoveSpeed = 0.5f;

    /// <summary>How far from the middle of those who stand it follows one of them.</summary>
    public float Lean = 2;

    /// <summary>The part of its distance to which it comes, and how much ground it sees from its whole distance.</summary>
    public float Nearest = 0.72f, Seen = 14;

    float nearness = 1;

    [NotASetting] public CharacterCom? CharacterTarget { get; private set; }
    public Node? Followed => target;

    Vector3 Offset => OffsetPos * nearness * WindowShape.StepBack(World, UsualShape);

    public void SetTarget(Node anchor, bool islerp)
    {
        target = anchor;
        if (!islerp)
        {
            Node.WorldPosition = anchor.WorldPosition + Offset;
            Node.WorldAngles = CameraAngle;
        }
    }

    public void SetCharacterTarget(CharacterCom characterCom, bool islerp)
    {
        CharacterTarget = characterCom;
        if (!islerp && target != null) SetTarget(Follow(target), false);
    }

    protected override void OnStart()
    {
        if ((target ?? ArenaSpawn.Ins?.battleArea) is { } middle) SetTarget(middle, false);
        if (GameEvent.Ins is not { } events) return;
        events.OnCameraTarget += SetCharacterTarget;
        events.OnCloseGame += () => Get<Camera>()!.Enabled = false;
    }

    protected override void OnLateFrame()
    {
        if (target == null) return;
        var way = Follow(target).WorldPosition + Offset - Node.WorldPosition;
        float far = way.Length(), step = Math.Min(far * Math.Min(1, Easing * Time.Delta), smoothMoveSpeed * StepsASecond * Time.Delta);
        if (far > 0.01f) Node.WorldPosition += way * (step / far);
    }

    Node Follow(Node anchor)
    {
        float least = float.MaxValue;
        float most = float.MinValue;
        foreach (var fighter in CharacterManager.Everybody())
        {
            least = Math.Min(least, fighter.Position.Z);
            most = Math.Max(most, fighter.Position.Z);
        }
        if (least > most) return anchor;
        nearness = Math.Clamp((most - least) / Seen, Nearest, 1);
        float middle = (least + most) / 2, wanted = CharacterTarget is { IsDestroyed: false } one ? one.Position.Z : middle;
        anchor.WorldPosition = anchor.WorldPosition with { Z = Math.Clamp(wanted, middle - Lean, middle + Lean) };
        return anchor;
    }
}
