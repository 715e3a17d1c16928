namespace Game;

/// <summary>Which of somebody's life a percentage is taken of.</summary>
public enum CureByHpType { MaxHp, CurrentHp, LostHp }

static class LifeMeasures
{
    public static float Of(this CureByHpType measure, CharacterCom character) => measure switch
    {
        CureByHpType.MaxHp => character.characterHealth.HPMax,
        CureByHpType.CurrentHp => character.characterHealth.HP,
        _ => character.characterHealth.HPMax - character.characterHealth.HP,
    };
}

/// <summary>Takes a share of the victim's life, whatever the formula says.</summary>
public class SkillDamageBaseOnHP : SkillDamageSimple
{
    public enum Mode { Max = CureByHpType.MaxHp, Current = CureByHpType.CurrentHp, LostHp = CureByHpType.LostHp }

    public Mode mode;
    public SkillArg Pct = new();

    /// <summary>The most that the share can be; 0 for no limit.</summary>
    public SkillArg MaxDamage = new();

    /// <summary>Whether it is shown as damage on top of a blow.</summary>
    public bool IsExtra;

    public override void DamageObjectOnce(CharacterCom character) =>
        Hurt(character, LimitedShareOf(character), IsDirect, IsExtra ? HitArgs.Extra : null);

    protected float ShareOf(CharacterCom character) => ((CureByHpType)mode).Of(character) * Pct.Share(skillBase);

    protected float LimitedShareOf(CharacterCom character)
    {
        float most = MaxDamage.Value(skillBase);
        return most != 0 ? MathF.Min(ShareOf(character), most) : ShareOf(character);
    }
}

/// <summary>The formula's damage and a share of life.</summary>
public sealed class SkillDamageSimpleWithHp : SkillDamageBaseOnHP
{
    /// <summary>Whether it is the user's life that counts.</summary>
    public bool IsSelfHP;

    public override void DamageObjectOnce(CharacterCom character) =>
        Hurt(character, FormulaDamage(character) + LimitedShareOf(IsSelfHP ? User : character), IsDirect);
}

/// <summary>Takes a share of the life that the victim has after a while.</summary>
public sealed class SkillDamageBaseOnHpDelay : SkillDamageBaseOnHP
{
    public SkillArg Delay = new();

    public override void DamageObjectOnce(CharacterCom character) =>
        skillBase.After(Delay.Value(skillBase), () => base.DamageObjectOnce(character));
}

/// <summary>
/// The formula's damage raised by a factor, and a share of life; part of both heals its user. Here a limit of 0 is a limit.
/// </summary>
public sealed class SkillCureWhenDamageWithHpWithSkillEarning : SkillDamageBaseOnHP
{
    public SkillArg Earning = new(), CurePct = new();

    public override void DamageObjectOnce(CharacterCom character)
    {
        float share = ShareOf(character), most = MaxDamage.Value(skillBase);
        if (most >= 0) share = MathF.Min(share, most);
        float amount = FormulaDamage(character) * (1 + Earning.Value(skillBase)) + share;
        HurtAndFeed(character, amount, IsDirect, amount * CurePct.Share(skillBase));
    }
}
