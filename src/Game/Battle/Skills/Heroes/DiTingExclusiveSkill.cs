namespace Game;

public sealed class DiTingExclusiveSkill : SkillSpecialAttacks
{
    public SkillArg HpPct = new(), DamagePct = new();

    protected override bool ArmsUser => false;
    protected override float?[] Numbers => [Read(DamagePct), 100 * Cast.magicEarning, Read(HpPct)];
}

/// <summary>Belongs on such a blow: a flat amount and a percentage of the life that its user has now.</summary>
public sealed class DiTingSpecialAttack : SkillExtraDamage
{
    public SkillArg ExtraDamagePerHitPercent = new();

    protected override float Amount(CharacterCom character) =>
        Spread(ExtraValue.Value(skillBase) + ExtraDamagePerHitPercent.Share(skillBase) * User.characterHealth.HP);
}
