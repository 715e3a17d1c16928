/*
 * Arms its user's own blows, which find HpPct, AttackCount and MaxDamage by position.
 */
namespace Game;

public sealed class KuiMuLangSkill03 : SkillSpecialAttacks
{
    public SkillArg HpPct = new(), AttackCount = new(), MaxDamage = new();

    protected override float?[] Numbers => [Read(HpPct), Read(AttackCount), Read(MaxDamage)];
}
