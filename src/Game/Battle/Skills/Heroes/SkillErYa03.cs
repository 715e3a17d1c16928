/*
 * Arms whom the channel brings; a physicsEarning of 0.5 reaches their blows as 50, between the two
 * damages.
 */
namespace Game;

public sealed class SkillErYa03 : SkillSpecialAttacks
{
    public SkillArg ExtraDamage = new(), ExtraDamagePerHit = new();

    protected override bool ArmsUser => false;
    protected override float?[] Numbers => [Read(ExtraDamage), 100 * Cast.physicsEarning, Read(ExtraDamagePerHit)];
}
