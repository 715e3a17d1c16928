namespace Game;

/// <summary>A second hit on whom its channel brings: a percentage of the formula's damage and a flat amount.</summary>
public class SkillExtraDamage : SkillListener
{
    public SkillArg DamagePower = new(), Percent = new(), ExtraValue = new();

    /// <summary>Over how many hits it is spread.</summary>
    public int DamageSeparate = 1;

    /// <summary>Whether the formula takes the other sort of power and armor than the skill's, and whether it passes the armor.</summary>
    public bool Opposite, IsDirect;

    public virtual void DamageObjectOnce(CharacterCom character) => Hurt(character, Amount(character), false, HitArgs.Extra);

    protected virtual bool Takes(CharacterCom character) => true;
    protected virtual float Amount(CharacterCom character) => Spread(FormulaAmount(character, Opposite));

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (Takes(character)) DamageObjectOnce(character);
    }

    protected float Spread(float amount) => amount / Math.Max(DamageSeparate, 1);

    protected float FormulaAmount(CharacterCom character, bool opposite)
    {
        ref var cast = ref skillBase.skillInfo;
        float power = DamagePower.Value(skillBase);
        return GameFormula.CalcDamage(skillBase.Critial, User, cast.Earning, power, character, cast.isMagicDamage != opposite, IsDirect)
            * Percent.Share(skillBase) + ExtraValue.Value(skillBase);
    }
}

/// <summary>A percentage of the victim's armor.</summary>
public sealed class SkillExtraDamageByArmor : SkillExtraDamage
{
    public bool IsMagic;

    public override void DamageObjectOnce(CharacterCom character)
    {
        float armor = IsMagic ? character.characterHealth.MagicArmor : character.characterHealth.PhysicsArmor;
        Hurt(character, Spread(armor) * Percent.Share(skillBase), IsDirect, HitArgs.Extra);
    }
}

/// <summary>The greater, the more there are in the area.</summary>
public sealed class SkillExtraDamageByHitCount : SkillExtraDamage
{
    public SkillArg ExtraDamagePerHit = new();

    int Mul;

    protected override float Amount(CharacterCom character) =>
        Spread(FormulaAmount(character, false) + ExtraDamagePerHit.Value(skillBase) * Mul);

    protected override void OnCreate()
    {
        base.OnCreate();
        skillBase.OnAffectPre += group => Mul = group.Count;
    }

    protected override void OnEnable() => Mul = 0;
}

/// <summary>A percentage of the victim's greatest life.</summary>
public sealed class SkillExtraDamageByHp : SkillExtraDamage
{
    /// <summary>0 for no limit.</summary>
    public SkillArg MaxDamage = new();

    protected override float Amount(CharacterCom character)
    {
        float amount = Spread(character.characterHealth.HPMax) * Percent.Share(skillBase);
        float most = MaxDamage.Value(skillBase);
        return most > 0 ? MathF.Min(amount, most) : amount;
    }
}

public class SKillExtraDamageToSpecificEthnic : SkillExtraDamage
{
    public EthincType EthnicType;

    protected override bool Takes(CharacterCom character) => character.c.heroInfo?.Data.Ethnic == EthnicType;
}

/// <summary>Only while a number is 1.</summary>
public sealed class SkillExtraDamageToSpecificEthnicBySkillArg : SKillExtraDamageToSpecificEthnic
{
    public SkillArg Arg = new();

    protected override bool Takes(CharacterCom character) => MathF.Abs(Arg.Value(skillBase) - 1) < 1e-6f && base.Takes(character);
}

public sealed class SkillExtraDamageToSpecificSex : SkillExtraDamage
{
    public bool IsGirl;

    protected override bool Takes(CharacterCom character) => character.c.heroInfo?.Data.IsGirl == IsGirl;
}

public sealed class SkillExtraDamageToTargetAndSelf : SkillExtraDamage
{
    public override void DamageObjectOnce(CharacterCom character)
    {
        var user = User;
        float amount = Amount(character);
        Hurt(character, amount, false, HitArgs.Extra);
        Hurt(user, amount, false, HitArgs.Extra);
    }
}

/// <summary>Goes to the enemy with the least life, whomever the channel brings.</summary>
public class SkillExtraDamageToWhoLowestHp : SkillExtraDamage
{
    public override void DamageObjectOnce(CharacterCom character)
    {
        if (CharacterManager.FindLowestHealthEnemy(User) is { } weakest) base.DamageObjectOnce(weakest);
    }
}

public sealed class SkillExtraDamageToWhoLowestHpWhenCritical : SkillExtraDamageToWhoLowestHp
{
    protected override bool Takes(CharacterCom character) => skillBase.Critial;
}

public sealed class SkillExtraDamageToWhosPhysicsArmorReduced : SkillExtraDamage
{
    protected override bool Takes(CharacterCom character) =>
        character.characterHealth.PhysicsArmor < character.characterHealth.originPhysicsArmor;
}

public sealed class SkillExtraDamageWhenCritical : SkillExtraDamage
{
    protected override bool Takes(CharacterCom character) => skillBase.Critial;
}

/// <summary>One hit for each time that <see cref="SkillSwitchWithAChance"/> switches it on.</summary>
public sealed class SkillExtraDamageWithSwitch : SkillExtraDamage
{
    public override void DamageObjectOnce(CharacterCom character)
    {
        Enable = false;
        base.DamageObjectOnce(character);
    }

    protected override bool Takes(CharacterCom character) => Enable;
}
