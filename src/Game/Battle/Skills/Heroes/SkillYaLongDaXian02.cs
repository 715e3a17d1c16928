namespace Game;

/// <summary>Below three marks of its life, its user has other blows, then takes less damage, then hits critically more often.</summary>
public sealed class SkillYaLongDaXian02 : SkillStances
{
    public SkillArg HpPct1 = new(), HpPct2 = new(), HpPct3 = new(), Damage = new(), DamagePct = new(), Critical = new();
    public Template[] SpecificAttack = [], NormalAttack = [];
    public int IconId1, IconId2, IconId3;

    /// <summary>Three marks, of which each further stage puts one out.</summary>
    public Node[] FoxFire = [];

    protected override float?[] Numbers => [Read(Damage)];

    protected override int? StanceFor(float lifePercent) =>
        lifePercent < Read(HpPct3) ? 3 : lifePercent < Read(HpPct2) ? 2 : lifePercent < Read(HpPct1) ? 1 : null;

    protected override void Enter(int stance)
    {
        Arm(User, stance == 1 ? SpecificAttack : NormalAttack);
        if (stance == 2)
        {
            Hold(User.characterBuff.buffImmunityMagic, Read(DamagePct));
            Hold(User.characterBuff.buffImmunityPhysics, Read(DamagePct));
        }
        if (stance == 3) Hold(User.characterBuff.buffMagicCritical, User.characterAttack.originMagicCritical + Read(Critical));
        User.characterSkill.OnSkillIconChanged?.Invoke(skillBase, stance switch { 1 => IconId1, 2 => IconId2, _ => IconId3 }, 0);
        ShowFires(stance == 1 ? FoxFire.Length : 4 - stance);
    }

    protected override void OnEnable() => ShowFires(0);

    void ShowFires(int count)
    {
        for (int i = 0; i < FoxFire.Length; i++) FoxFire[i].Active = i < count;
    }
}
