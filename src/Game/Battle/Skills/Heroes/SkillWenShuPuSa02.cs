namespace Game;

/// <summary>Wounded, its user strikes faster and weaker, with blows that heal by as many percent as it has lost: their $4.</summary>
public sealed class SkillWenShuPuSa02 : SkillStances
{
    const int Healthy = 1, Wounded = 2;

    public SkillArg HpPct = new(), AttackSpeedPct = new(), AttackPowerPct = new(), Damage = new();
    public Template[] SpecificAttack1 = [], SpecificAttack2 = [];

    protected override float?[] Numbers => [Read(Damage), 100 * Cast.magicEarning, Read(AttackPowerPct)];

    protected override int? StanceFor(float lifePercent) => lifePercent < Read(HpPct) ? Wounded : Healthy;

    protected override void Enter(int stance)
    {
        Arm(User, stance == Healthy ? SpecificAttack1 : SpecificAttack2);
        if (stance == Healthy) return;
        Hold(User.characterBuff.buffAttackSpeed, User.characterAttack.originAttackSpeed * AttackSpeedPct.Share(skillBase));
        Hold(User.characterBuff.buffMaigcPower, -User.characterAttack.originMagicPower * AttackPowerPct.Share(skillBase));
    }
}
