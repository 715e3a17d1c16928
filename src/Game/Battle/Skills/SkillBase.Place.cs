/*
 * Works out where a skill appears and which way it turns, from skillSpawnInfo and the cast's
 * SkillInfo. Both methods only compute and return; GetSpawnRot also needs a position, from which
 * the two look-at kinds measure their direction.
 */
using System.Numerics;

namespace Game;

/// <summary>What a skill takes its place or its turn from. BuildIn is where it was aimed; User and Target are at the chest.</summary>
public enum SkillSpawnType { User, MountPoint, BuildIn, Target, None, LookAtTarget, LookAtTargetMountPoint, TargetFoot }

[TemplateRecord]
public struct SkillSpawnInfo
{
    /// <summary>
    /// Chosen independently; left unset, both are User, the enum's zero. The look-at kinds work for
    /// rot alone.
    /// </summary>
    public SkillSpawnType pos, rot;
}

// Where it appears.
public sealed partial class SkillBase
{
    public Vector3 GetSpawnPos(in SkillInfo info)
    {
        // Only logs; the switch below then yields zero.
        if (skillSpawnInfo.pos == SkillSpawnType.LookAtTarget)
            Node.LogError("SkillSpawnType.LookAtTarget  can not used at position,please check");
        // A missing target falls back to the aimed info.position, but a missing user or mount
        // point falls through to zero.
        return skillSpawnInfo.pos switch
        {
            SkillSpawnType.User when info.user is { } user => user.Node.HigherPosition(),
            SkillSpawnType.MountPoint when info.skillMountPoint is { } point => point.WorldPosition,
            SkillSpawnType.BuildIn => info.position,
            SkillSpawnType.Target when info.target is { } target => target.Node.HigherPosition(),
            SkillSpawnType.TargetFoot when info.target is { } target => target.Position,
            SkillSpawnType.Target or SkillSpawnType.TargetFoot => info.position,
            _ => Vector3.Zero,
        };
    }

    /// <summary>Without a target it turns like its user.</summary>
    public Quaternion GetSpawnRot(in SkillInfo info, Vector3 pos) => skillSpawnInfo.rot switch
    {
        SkillSpawnType.None => Quaternion.Identity,
        SkillSpawnType.BuildIn => info.rotation,
        SkillSpawnType.MountPoint => info.skillMountPoint?.WorldRotation,
        SkillSpawnType.Target or SkillSpawnType.TargetFoot => info.target?.Node.WorldRotation,
        SkillSpawnType.LookAtTarget => Looking(info.target?.Node.HigherPosition() - pos),
        SkillSpawnType.LookAtTargetMountPoint => Looking(info.target?.characterSkill.mountPointsDic[mpType].WorldPosition - pos),
        _ => null,
    } ?? info.user?.Node.WorldRotation ?? Quaternion.Identity;

    /// <summary>
    /// Null when there is no target or it stands exactly at pos, since a zero vector has no
    /// direction; GetSpawnRot then takes the user's rotation, or identity without a user.
    /// </summary>
    static Quaternion? Looking(Vector3? way) => way is { } along && along != default ? Turn.Looking(along) : null;
}
