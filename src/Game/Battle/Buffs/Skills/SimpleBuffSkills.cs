/*
 * Puts buff components on the node of whoever the skill affects. The base class reads the time and
 * calls Apply, where most kinds call Add for the shared fields, set their own numbers on the buff
 * it returns and announce it with Tell. The ambush kind goes without Add, because its buff is made
 * only after a delay.
 */
namespace Game;

public abstract class SkillAddSimpleBuff<T> : SkillBuffTimed where T : SimpleBuff, new()
{
    /// <summary>
    /// These fields are set within Node.Add; what a subclass sets on the returned buff comes after
    /// that.
    /// </summary>
    protected T Add(CharacterCom c, float seconds) =>
        c.Node.Add<T>(buff =>
        {
            buff.time = seconds;
            buff.buffEffect = buffEffect;
            buff.IconId = IconId;
        });
}

public sealed class SkillAddSimpleDisableCureBuff : SkillAddSimpleBuff<SimpleDisableCureBuff>
{
    protected override void Apply(CharacterCom c, float seconds)
    {
        Add(c, seconds);
        // Seconds below 0 get here only when time.argIndex is -1. The buff is then added without a
        // word, as it is with 0.
        if (seconds > 0) Tell(c, "禁疗", false);
    }
}

public sealed class SkillAddDisableCureLevelBuff : SkillAddSimpleBuff<SimpleDisableCureLevelBuff>
{
    public SkillArg cureLevel = new();

    /// <summary>
    /// The cast drops the fraction, so 2.9 becomes 2.
    /// </summary>
    protected override void Apply(CharacterCom c, float seconds) => Add(c, seconds).cureLevel = (int)Read(cureLevel);
}

/// <summary>Breaks all immunities to damage and keeps new ones off.</summary>
public sealed class SkillAddSimpleDisableImmunityBuff : SkillAddSimpleBuff<SimpleDisableImmunityBuff>
{
    const float Moment = 0.1f;

    /// <summary>With 1 new ones are kept off only for a moment.</summary>
    public SkillArg Arg = new();

    protected override void Apply(CharacterCom c, float seconds)
    {
        // Must come before Add, so that the buff, the word and the log all go by the shortened
        // time.
        if (Read(Arg) == 1) seconds = Moment;
        Add(c, seconds);
        if (seconds > 0) Tell(c, "破免", false);
        var magic = c.characterBuff.buffImmunityMagic;
        var physics = c.characterBuff.buffImmunityPhysics;
        // Logged ahead of both stops, so the counts are of the immunities about to be broken.
        if (Log.InfoEnabled) c.Node.Log($"[破免]{seconds} 个数魔免:{magic.overlayInfos.Count}物免：{physics.overlayInfos.Count}");
        magic.Stop();
        physics.Stop();
    }
}

public sealed class SkillAddSimpleReboundBuff : SkillAddSimpleBuff<SimpleReboundBuff>
{
    public SkillArg percent = new(), reboundDamage = new();

    public SkillAddSimpleReboundBuff() => buffEffect = "buff_reflect";

    protected override void Apply(CharacterCom c, float seconds)
    {
        var buff = Add(c, seconds);
        buff.percent = Read(percent);
        buff.reboundDamage = Read(reboundDamage);
        if (buff.percent > 0 || buff.reboundDamage > 0) Tell(c, "反弹伤害", true);
    }
}

/// <summary>What a silence is called when it comes.</summary>
public enum SlienceType { Slience, Seal }

public class SkillAddSimpleSlienceBuff : SkillAddSimpleBuff<SimpleSilenceBuff>
{
    public SlienceType Type;

    protected override void Apply(CharacterCom c, float seconds)
    {
        // Asked first, so whoever is spared gets neither the buff nor the word.
        if (!Takes(c)) return;
        Add(c, seconds);
        if (seconds > 0) Tell(c, Type == SlienceType.Seal ? "封印" : "沉默", false);
    }

    protected virtual bool Takes(CharacterCom c) => !Resists(c, "不被沉默");
}

/// <summary>Silences by chance, also those who are immune to control.</summary>
public sealed class SkillAddSimpleSlienceBuffHaveAChance : SkillAddSimpleSlienceBuff
{
    /// <summary>In percent.</summary>
    public SkillArg argChance = new();

    /// <summary>
    /// Strictly above a draw from 0 to 99: a chance of 20 holds for 0 to 19, 0 never holds and 100
    /// always does.
    /// </summary>
    protected override bool Takes(CharacterCom c) => Read(argChance) > Draw();
}

/// <summary>After a delay, somebody's next hit within its time does so many percent more.</summary>
public sealed class SkillAddSimpleAmbushBuff : SkillBuffTimed
{
    public SkillArg delay = new(), percent = new();

    protected override void Apply(CharacterCom c, float seconds)
    {
        float more = Read(percent); // the cast is over by then
        // The buff gets its whole time, not what the delay leaves of it. Unlike the percentage,
        // buffEffect is read only when the delay is over.
        c.After(Read(delay), () =>
            c.Node.Add<SimpleAmbushBuff>(buff =>
            {
                buff.time = seconds;
                buff.percent = more;
                buff.buffEffect = buffEffect;
            }));
    }
}
