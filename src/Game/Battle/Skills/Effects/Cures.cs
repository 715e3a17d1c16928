namespace Game;

/// <summary>Heals whom its channel brings, by the formula.</summary>
public class SkillCureSimple : SkillListener
{
    public SkillArg power = new();

    /// <summary>Whether it heals its user instead, once for each of them.</summary>
    public bool CureSelf;

    /// <summary>What is seen at the feet of the healed.</summary>
    public Template? cureEffect;

    public override Template? Spawns => cureEffect;

    protected virtual float Amount(CharacterCom healed, out bool critical) => GameFormula.CalcCure(User, skillBase.skillInfo.magicEarning,
        power.Value(skillBase), healed, skillBase.skillInfo.isMagicDamage, out critical);

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var healed = CureSelf ? User : character;
        healed.characterHealth.Cure(Amount(healed, out bool critical), skillBase.skillInfo.user, critical);
        if (cureEffect is not null) Pool.SpawnHit(cureEffect, healed.characterRenderer.Seen(healed.Position));
    }
}

/// <summary>Its power is a percentage of the life of the healed.</summary>
public sealed class SkillCureBaseOnHp : SkillCureSimple
{
    public CureByHpType CureType;

    protected override float Amount(CharacterCom healed, out bool critical)
    {
        critical = false;
        return CureType.Of(healed) * power.Share(skillBase);
    }
}

/// <summary>Heals by a flat amount and a share of its user's magic power.</summary>
public sealed class SkillCureByUserMagicAttack : SkillCureSimple
{
    public SkillArg powerPct = new(), powerFixed = new();

    protected override float Amount(CharacterCom healed, out bool critical)
    {
        critical = false;
        return powerFixed.Value(skillBase) + User.characterAttack.magicPower * powerPct.Share(skillBase);
    }
}

/// <summary>Grows with each of its user's casts that heals.</summary>
public sealed class SkillCureSimpleGrowing : SkillCureSimple
{
    public SkillArg growthPct = new();

    SkillGrowth growth;

    protected override float Amount(CharacterCom healed, out bool critical) =>
        base.Amount(healed, out critical) * growth.Ratio(this, growthPct);

    protected override void OnEnable() => growth = default;
}
