namespace Game;

/// <summary>Gives a character other blows, which find some numbers after their own: the first is their $2.</summary>
public abstract class SkillSpecialAttacks : SkillListener
{
    /// <summary>One for each blow of the chain; blows beyond them stay as they are.</summary>
    public Template[] SpecificAttacks = [];

    /// <summary>The blows of a chain are mostly alike.</summary>
    public override Template? Spawns => SpecificAttacks.FirstOrDefault();

    protected abstract float?[] Numbers { get; }

    /// <summary>Whether it is the user's blows, or else those of whom the channel brings.</summary>
    protected virtual bool ArmsUser => true;

    protected ref SkillInfo Cast => ref skillBase.skillInfo;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var armed = ArmsUser ? User : character;
        Arm(armed, SpecificAttacks);
        foreach (var slot in armed.characterAttack.AttackSlots) slot.args = [.. slot.args, .. Numbers];
    }

    protected static void Arm(CharacterCom character, Template[] blows)
    {
        foreach (var slot in character.characterAttack.AttackSlots)
            if (slot.index < blows.Length) slot.skillObject = SkillBase.Of(blows[slot.index]);
    }

    protected float Read(SkillArg number) => number.Value(skillBase);
}

public sealed class KuiMuLangSkill03 : SkillSpecialAttacks
{
    public SkillArg HpPct = new(), AttackCount = new(), MaxDamage = new();

    protected override float?[] Numbers => [Read(HpPct), Read(AttackCount), Read(MaxDamage)];
}

public sealed class SkillErYa03 : SkillSpecialAttacks
{
    public SkillArg ExtraDamage = new(), ExtraDamagePerHit = new();

    protected override bool ArmsUser => false;
    protected override float?[] Numbers => [Read(ExtraDamage), 100 * Cast.physicsEarning, Read(ExtraDamagePerHit)];
}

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

public sealed class SkillHongHaiEr02 : SkillSpecialAttacks
{
    public SkillArg Damage = new();

    protected override float?[] Numbers => [Read(Damage), 100 * Cast.magicEarning];
}

public sealed class SkillShaWuJing03 : SkillSpecialAttacks
{
    public SkillArg Rate = new(), time = new();

    protected override float?[] Numbers => [Read(Rate), Read(time)];
}

public sealed class SkillBenBoErBa03 : SkillSpecialAttacks
{
    public SkillArg HpPct = new(), DamagePct = new(), MaxDamage = new();

    protected override bool ArmsUser => false;
    protected override float?[] Numbers => [Read(HpPct), Cast.physicsEarning, Read(DamagePct), Read(MaxDamage)];
}

public sealed class SunWuKongSkill02 : SkillSpecialAttacks
{
    public SkillArg Rate = new(), ExtraDamage = new(), ArmorReduceTime = new(), ArmorReducePercent = new();

    /// <summary>Effects that begin anew whenever the user begins to attack.</summary>
    public Node[] Effects = [];

    protected override float?[] Numbers => [Read(Rate), Read(ExtraDamage), Read(ArmorReduceTime), Read(ArmorReducePercent)];

    protected override void OnCreate()
    {
        base.OnCreate();
        skillBase.doSkillSpawned += () =>
        {
            var states = User.characterState.fsm;
            states.OnAttackEnter += Replay;
            skillBase.WhenCastEnds(() => states.OnAttackEnter -= Replay);
        };
    }

    void Replay(object? _)
    {
        foreach (var effect in Effects)
        {
            effect.Active = false;
            effect.Active = true;
        }
    }
}
