/*
 * Arms whom the channel brings, not the user; the blows find these numbers by position, so their
 * order matters.
 */
namespace Game;

public sealed class SkillBenBoErBa03 : SkillSpecialAttacks
{
    public SkillArg HpPct = new(), DamagePct = new(), MaxDamage = new();

    protected override bool ArmsUser => false;
    protected override float?[] Numbers => [Read(HpPct), Cast.physicsEarning, Read(DamagePct), Read(MaxDamage)];
}
