namespace Game;

/// <summary>
/// Works with a flat amount and a share of an attribute of the artifact that its user's side has; without one with nothing.
/// </summary>
public abstract class SkillArtifactEffect(Func<PrimaryAttr, float> attribute) : SkillListener
{
    public SkillArg damageBasic = new(), damageGrowth = new();

    protected float Power => Client.Game.GetAllyArtifact(User.characterState.union) is { } artifact
        ? damageBasic.Value(skillBase) + damageGrowth.Value(skillBase) * attribute(artifact.Attr) : 0;
}

public sealed class SkillArtifactCure() : SkillArtifactEffect(static attr => attr.Life)
{
    protected override void HandleOnSkillAffect(CharacterCom character) => character.characterHealth.Cure(Power, User);
}

public sealed class SkillArtifactDamageMagic() : SkillArtifactEffect(static attr => attr.MAttack)
{
    protected override void HandleOnSkillAffect(CharacterCom character) =>
        character.characterHealth.Damage(skillBase.Critial, Power, true, false, User, false);
}

public sealed class SkillArtifactDamagePhysic() : SkillArtifactEffect(static attr => attr.PAttack)
{
    protected override void HandleOnSkillAffect(CharacterCom character) =>
        character.characterHealth.Damage(skillBase.Critial, Power, false, false, User, false);
}

/// <summary>Stuns, but only while its user's side is outnumbered.</summary>
public sealed class SkillArtifactFaint : SkillListener
{
    public string buffEffect = "faintEffect_yellow";
    public SkillArg faintTime = new();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        bool isOutnumbered = User.characterState.union == CharacterUnion.Union_2 ? Hero.Lead < 0 : Hero.Lead > 0;
        if (!isOutnumbered || character.characterBuff.BuffImmunityControl.isAffect) return;
        BuffFaint.Faint(character, MathF.Max(faintTime.Value(skillBase), 0), buffEffect, 0);
        character.characterHealth.hud.ShowDeBuff("晕眩");
    }
}

/// <summary>Executes those below a percentage of their life, if its user's side has an artifact.</summary>
public sealed class SkillArtifactKill : Skill_KillCharacter
{
    public SkillArg damagePercent = new();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (Client.Game.GetAllyArtifact(User.characterState.union) is not null && IsBelow(character, damagePercent))
            Execute(character, null);
    }
}
