namespace Game;

/// <summary>Starts another skill with a copy of its cast, for each whom its channel brings.</summary>
public class SkillSpawnSubSkill : SkillBaseAssist
{
    public SkillAffectIndex AcceptIndex;
    public Template SubSkill = null!;

    public override Template? Spawns => SubSkill;

    protected virtual SkillInfo CastFor(CharacterCom character) => skillBase.skillInfo;

    protected override void OnCreate() => Listen(AcceptIndex, character => SpawnSub(SubSkill, CastFor(character)));
}

/// <summary>It leaves from another point of the user's body.</summary>
public class SkillSpawnSubSkillAtNewMp : SkillSpawnSubSkill
{
    public MountPointType NewMp;

    protected override SkillInfo CastFor(CharacterCom character) =>
        skillBase.skillInfo with { skillMountPoint = User.characterSkill.mountPointsDic[NewMp] };
}

/// <summary>The same, aimed at whom the channel has brought.</summary>
public sealed class SkillSpawnSubSkillAtNewMpWithTarget : SkillSpawnSubSkillAtNewMp
{
    protected override SkillInfo CastFor(CharacterCom character) => base.CastFor(character) with { target = character };
}

/// <summary>It leaves from the feet of whom the channel has brought.</summary>
public sealed class SkillSpawnSubSkillAtTarget : SkillSpawnSubSkill
{
    protected override SkillInfo CastFor(CharacterCom character) => skillBase.skillInfo with { skillMountPoint = character.Node };
}

/// <summary>Leaves a skill to be started at its user's death, once, even if this one is long over by then.</summary>
public abstract class SkillLegacy : SkillBaseAssist
{
    protected void Bequeath(Template skill)
    {
        if (skillBase.Tally(this) > 0) return;
        var cast = skillBase.skillInfo;
        User.characterHealth.doDeath += _ => SpawnSub(skill, cast);
    }
}

public sealed class SkillBlew : SkillLegacy
{
    public Template subSkill = null!;

    protected override void OnCreate() => skillBase.doSkillSpawned += () => Bequeath(subSkill);
}

/// <summary>Only if its channel has fired.</summary>
public sealed class SkillSpawnedSkillOnDeath : SkillLegacy
{
    public SkillAffectIndex AffectIndex;
    public Template Skill = null!;

    protected override void OnCreate() => Listen(AffectIndex, _ => Bequeath(Skill));
}

/// <summary>Shows an effect at the feet of whom the components before it have reached at once.</summary>
public sealed class SkillSpawnEffect : SkillBaseAssist
{
    public Template Effect = null!;
    public bool NeedFollow;

    protected override void OnCreate() => skillBase.doSkillSpawned += () =>
    {
        foreach (var character in skillBase.CharacterAffected)
        {
            var feet = character.characterRenderer.Seen(character.Position);
            var shown = Pool.SpawnEffect(Effect, feet, System.Numerics.Quaternion.Identity);
            if (NeedFollow) shown.Get<SkillFollowTargetMountPointPos>()?.Target = character;
        }
    };
}
