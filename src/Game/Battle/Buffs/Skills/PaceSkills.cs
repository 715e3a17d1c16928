/*
 * Changes how fast characters strike, walk or get their cooldowns back. The speed buffs name the
 * attribute to change, turn a slowdown away from those who resist it and leave the rest to
 * base.Apply. The cooldown buff hands its numbers straight to BuffSpeedUpCD.
 */
namespace Game;

public sealed class SkillBuffAttackSpeed : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffAttackSpeed;

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (add || !ResistsSlowerBlows(c)) base.Apply(c, seconds);
    }
}

/// <summary>What it is called when somebody can't walk at all.</summary>
public enum ZeroSpeedType { LockFoot, Imprisoned }

public class SkillBuffMoveSpeed : SkillBuffAttribute
{
    public ZeroSpeedType ZeroSpeedType;

    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffMoveSpeed;

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (!add && Resists(c, "不被减移速")) return;
        if (!add && Read(pct) >= 100) Tell(c, ZeroSpeedType == ZeroSpeedType.Imprisoned ? "禁锢" : "锁足", false);
        base.Apply(c, seconds);
    }
}

public sealed class SkillBuffMoveSpeedToSpecificEthnicWithExtraTime : SkillBuffMoveSpeed
{
    public EthincType EthnicType;
    public SkillArg ExtraTime = new();

    /// <summary>
    /// The extra seconds go in before base.TimeFor, so it works on the sum: 3 seconds and 2 extra
    /// reach it as 5.
    /// </summary>
    protected override float TimeFor(CharacterCom c, float seconds) =>
        base.TimeFor(c, IsOf(c, EthnicType) ? seconds + Read(ExtraTime) : seconds);
}

/// <summary>Lets cooldowns pass so many percent faster or slower.</summary>
public sealed class SkillBuffSpeedUpCD : SkillBuffTimed
{
    public bool add;
    public SkillArg value = new();

    /// <summary>
    /// Toughness scales the time of a slowdown only. A value of 30 becomes 0.3 with add and -0.3
    /// without.
    /// </summary>
    protected override void Apply(CharacterCom c, float seconds) =>
        BuffSpeedUpCD.SpeedUpCD(c, add ? seconds : seconds * GameFormula.CalcTough(c), buffEffect,
            Read(value) / (add ? 100 : -100), IconId);
}
