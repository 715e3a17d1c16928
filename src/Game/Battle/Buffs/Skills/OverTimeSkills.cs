namespace Game;

public abstract class SkillBuffOverTime : SkillBuffTimed
{
    /// <summary>The seconds between two ticks.</summary>
    public SkillArg interval = new();

    /// <summary>Over how many ticks the amount is spread.</summary>
    public int separate = 1;

    protected bool IsMagic => skillBase.skillInfo.isMagicDamage;
    protected float Earning => skillBase.skillInfo.Earning;

    protected static int TicksIn(float seconds, float interval) => interval > 0 ? Math.Max((int)(seconds / interval), 1) : 1;
}

/// <summary>Spreads damage over its time; the tough shake it off before all of it is dealt.</summary>
public class SkillBuffHoldDamage : SkillBuffOverTime
{
    public SkillArg damage = new();

    /// <summary>Whether <c>separate</c> holds, or else the number of ticks in its time.</summary>
    public bool customSeparate;

    protected virtual float Interval => Read(interval);

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (!Takes(c)) return;
        BuffHoldDamage.HoldDamage(c, User, Read(damage), Interval, (seconds + LongerFor(c)) * GameFormula.CalcTough(c), IsMagic, Earning,
            customSeparate ? separate : TicksIn(seconds, Interval), buffEffect, IconId, false);
    }

    protected virtual bool Takes(CharacterCom c) => true;
    protected virtual float LongerFor(CharacterCom c) => 0;
}

public sealed class SkillBuffHoldDamageHaveAChance : SkillBuffHoldDamage
{
    /// <summary>In percent.</summary>
    public SkillArg rate = new();

    protected override bool Takes(CharacterCom c) => Read(rate) >= Draw();
}

public sealed class SkillBuffHoldDamageToSpecificEthnic : SkillBuffHoldDamage
{
    public EthincType EthnicType;

    protected override bool Takes(CharacterCom c) => IsOf(c, EthnicType);
}

public sealed class SkillBuffHoldDamageToSpecificEthnicWithExtraTime : SkillBuffHoldDamage
{
    public EthincType EthnicType;
    public SkillArg ExtraTime = new();

    protected override float LongerFor(CharacterCom c) => IsOf(c, EthnicType) ? Read(ExtraTime) : 0;
}

/// <summary>Each cast either hurts over time or, with bad luck, heals at once.</summary>
public sealed class SkillBuffHoldDamageOrCure : SkillBuffHoldDamage
{
    const float UsualInterval = 0.9f;

    /// <summary>The chance that it hurts, and what share of the damage it heals otherwise, in percent.</summary>
    public SkillArg damageRate = new(), curePct = new();

    bool? hurts;

    protected override float Interval => base.Interval == 0 ? UsualInterval : base.Interval;

    protected override void OnEnable() => hurts = null;

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (hurts ??= Read(damageRate) > Draw()) base.Apply(c, seconds);
        else Cure(c);
    }

    void Cure(CharacterCom c)
    {
        float power = Read(damage) * Read(curePct) * 0.01f;
        c.characterHealth.Cure(GameFormula.CalcCure(User, skillBase.skillInfo.magicEarning, power, c, IsMagic, out bool critical),
            User, critical);
    }
}

/// <summary>Hurts by a share of the victim's own armor, and by nothing of the user's power.</summary>
public sealed class SkillBuffHoldDamageBaseOnArmor : SkillBuffOverTime
{
    public SkillArg percent = new();
    public bool IsDirect;

    protected override void Apply(CharacterCom c, float seconds) =>
        BuffHoldDamage.HoldDamage(c, User, c.characterHealth.Armor(IsMagic) * Read(percent) * 0.01f, Read(interval),
            seconds * GameFormula.CalcTough(c), IsMagic, 0, separate, buffEffect, IconId, IsDirect);
}

public class SkillBuffHoldCure : SkillBuffOverTime
{
    public SkillArg power = new();

    protected override void Apply(CharacterCom c, float seconds) =>
        BuffHoldCure.HoldCure(c, User, PowerFor(c), Read(interval), seconds, IsMagic, Earning, separate, buffEffect, IconId);

    protected virtual float PowerFor(CharacterCom c) => Read(power);
}

public sealed class SkillBuffHoldCure_EarnFromSkillArg : SkillBuffHoldCure;

/// <summary>Its power is a percentage of the life that somebody can have, has or has lost.</summary>
public sealed class SkillBuffHoldCureBaseOnHp : SkillBuffHoldCure
{
    public CureByHpType CureType;

    protected override float PowerFor(CharacterCom c) => CureType.Of(c) * power.Share(skillBase);
}
