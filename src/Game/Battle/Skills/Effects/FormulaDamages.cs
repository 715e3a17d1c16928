namespace Game;

/// <summary>Hurts whom its channel brings, by the formula.</summary>
public class SkillDamageSimple : SkillListener
{
    /// <summary>What comes on top of the user's power.</summary>
    public SkillArg damagePower = new();

    /// <summary>Over how many hits the damage is spread.</summary>
    public int damageSeparate = 1;

    /// <summary>Whether it passes armor and immunities.</summary>
    public bool IsDirect;

    public virtual void DamageObjectOnce(CharacterCom character) => Hurt(character, Amount(character), IsDirect);

    protected virtual float Amount(CharacterCom character) => FormulaDamage(character);

    protected override void HandleOnSkillAffect(CharacterCom character) => DamageObjectOnce(character);

    protected float FormulaDamage(CharacterCom character)
    {
        ref var cast = ref skillBase.skillInfo;
        if (cast.DirectDamagePercentage) return FixedShareOf(character);
        float power = damagePower.Value(skillBase);
        return GameFormula.CalcDamage(skillBase.Critial, User, cast.Earning, power, character, cast.isMagicDamage, IsDirect)
            / Math.Max(damageSeparate, 1);
    }

    protected float FixedShareOf(CharacterCom character) => User.characterAttack.DirectDamagePercentage * character.characterHealth.HPMax;

    protected void HurtAndFeed(CharacterCom character, float amount, bool direct, float cure)
    {
        var user = User;
        Hurt(character, amount, direct);
        user.characterHealth.Cure(cure, user);
    }
}

/// <summary>All in an area share the damage.</summary>
public sealed class SkillDamageAverage : SkillDamageSimple
{
    protected override void OnCreate()
    {
        base.OnCreate();
        skillBase.OnAffectPre += group => damageSeparate = group.Count;
    }
}

/// <summary>Passes the armor from every so manieth blow of its user until the next.</summary>
public sealed class SkillDamageDirectByAttackCount : SkillDamageSimple
{
    public SkillArg DirectCount = new();

    public override void DamageObjectOnce(CharacterCom character)
    {
        int blows = User.characterAttack.BlowsBegun;
        int every = (int)DirectCount.Value(skillBase);
        IsDirect = blows > 0 && every > 0 && blows % every == 0;
        base.DamageObjectOnce(character);
    }
}

/// <summary>Grows with each of its user's casts that hits.</summary>
public sealed class SkillDamageSimpleGrowing : SkillDamageSimple
{
    public SkillArg GrowthPct = new();

    SkillGrowth growth;

    protected override float Amount(CharacterCom character) => FormulaDamage(character) * growth.Ratio(this, GrowthPct);
    protected override void OnEnable() => growth = default;
}

/// <summary>How far something has grown that counts each cast once. Each cast begins with <c>default</c>.</summary>
struct SkillGrowth
{
    const int skillOverlayLimit = 15;

    int? level;

    public float Ratio(SkillBaseAssist grower, SkillArg percent)
    {
        level ??= Math.Min(grower.skillBase.Tally(grower), skillOverlayLimit - 1);
        return 1 + level.Value * percent.Share(grower.skillBase);
    }
}

/// <summary>Adds a share of its user's armor and a flat amount.</summary>
public sealed class SkillDamageSimpleWithArmorEarning : SkillDamageSimple
{
    public SkillArg Pct = new(), Earning = new();
    public bool IsMagic;

    protected override float Amount(CharacterCom character)
    {
        float armor = IsMagic ? User.characterHealth.originMagicArmor : User.characterHealth.originPhysicsArmor;
        return armor * Pct.Share(skillBase) + Earning.Value(skillBase) + FormulaDamage(character);
    }
}

/// <summary>Raised by a percentage and a flat amount.</summary>
public sealed class SkillDamageSimpleWithImprove : SkillDamageSimple
{
    public SkillArg Percent = new(), Value = new();

    protected override float Amount(CharacterCom character) =>
        FormulaDamage(character) * (1 + Percent.Share(skillBase)) + Value.Value(skillBase);
}

/// <summary>Is shown as an execution, and has a limit.</summary>
public sealed class SkillDamageSimpleWithSpecialShow : SkillDamageSimple
{
    public const int SkillDamageMax = 500000;

    public override void DamageObjectOnce(CharacterCom character) =>
        Hurt(character, MathF.Min(FormulaDamage(character), SkillDamageMax), IsDirect, HitArgs.Die);
}

/// <summary>Heals its user by a flat amount and a share of the damage.</summary>
public sealed class SkillDamageVampirism : SkillDamageSimple
{
    /// <summary>Above 0, it takes its user's fixed share of the victim's life instead of what the formula says.</summary>
    public SkillArg DamPctBaseOnHpMax = new();

    public SkillArg VampPct = new(), VampValue = new();

    public override void DamageObjectOnce(CharacterCom character)
    {
        float amount = DamPctBaseOnHpMax.Value(skillBase) > 0 ? FixedShareOf(character) : FormulaDamage(character);
        HurtAndFeed(character, amount, false, VampValue.Value(skillBase) + amount * VampPct.Share(skillBase));
    }
}

/// <summary>Heals its user by a share of the damage.</summary>
public sealed class SkillCureWhenDamageTarget : SkillDamageSimple
{
    public SkillArg CurePct = new();

    public override void DamageObjectOnce(CharacterCom character)
    {
        float amount = FormulaDamage(character);
        HurtAndFeed(character, amount, IsDirect, amount * CurePct.Share(skillBase));
    }
}
