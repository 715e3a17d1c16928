using System.Numerics;

namespace Game;

/// <summary>Keeps its node at the point of the user's body that the skill left from.</summary>
public sealed class SkillFollowMoutPointPos : SkillBaseAssist
{
    public bool FollowRotation;

    protected override void OnFrame()
    {
        if (skillBase.skillInfo.skillMountPoint is { IsDestroyed: false } point) Follow(Node, point, FollowRotation);
    }

    internal static void Follow(Node follower, Node point, bool turns)
    {
        follower.WorldPosition = point.WorldPosition;
        if (turns) follower.WorldRotation = point.WorldRotation;
    }
}

/// <summary>Keeps an effect at a point of whoever it is given.</summary>
public sealed class SkillFollowTargetMountPointPos : Component
{
    public MountPointType MpType;
    public bool FollowRotation;

    [NotASetting] public CharacterCom? Target;

    protected override void OnFrame()
    {
        if (Target is not { IsDestroyed: false }) return;
        SkillFollowMoutPointPos.Follow(Node, Target.characterSkill.mountPointsDic[MpType], FollowRotation);
        Node.WorldPosition = Target.characterRenderer.Seen(Node.WorldPosition);
    }

    protected override void OnDisable() => Target = null;
}

/// <summary>Puts its node somewhere beside the user, seen from the user's feet.</summary>
public sealed class SkillSpawnAtUserOffset : SkillBaseAssist
{
    public Vector3 offset;

    protected override void OnCreate() =>
        skillBase.doSkillSpawned += () => Node.WorldPosition = User.Position + Vector3.Transform(offset, User.Node.WorldRotation);
}

/// <summary>Puts its node over whom its channel brings, as high as it was.</summary>
public sealed class SkillPositionToTarget : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character) =>
        Node.WorldPosition = character.Position with { Y = Node.WorldPosition.Y };
}
