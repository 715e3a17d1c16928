namespace Game;

/// <summary>
/// Raises or lowers an attribute by so many percent of its value without buffs, and by something on top. The tough shake a loss off sooner.
/// </summary>
public abstract class SkillBuffAttribute : SkillBuffTimed
{
    public bool add;
    public SkillArg pct = new(), value = new();

    protected abstract BuffAttribute Attribute(CharacterBuff of);

    /// <summary>What the percentage is taken of.</summary>
    protected virtual float BaseOf(CharacterCom c) => Attribute(c.characterBuff).Origin;

    protected virtual float TimeFor(CharacterCom c, float seconds) => add ? seconds : seconds * GameFormula.CalcTough(c);

    protected float AmountFor(CharacterCom c) => Scale(BaseOf(c), pct, value, add);

    protected override void Apply(CharacterCom c, float seconds) =>
        Attribute(c.characterBuff).Start(TimeFor(c, seconds), AmountFor(c), buffEffect, IconId);
}

public sealed class SkillBuffDodge : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffDodge;
}

public sealed class SkillBuffHit : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffHit;
}

public sealed class SkillBuffGod : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffGod;
}

public sealed class SkillBuffMagicDeArmor : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffMagicDeArmor;
}

public sealed class SkillBuffPhysicsDeArmor : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffPhysicsDeArmor;
}

public sealed class SkillBuffTough : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.BuffTough;
    protected override float BaseOf(CharacterCom c) => c.characterHealth.Tough;
}

public sealed class SkillBuffCriticalLv : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.BuffCriticalLv;
    protected override float BaseOf(CharacterCom c) => c.characterAttack.CriticalLv;
}

public sealed class SkillBuffCounter : SkillBuffAttribute
{
    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffCounter;

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (c.characterHealth.OriginCounter is not null) base.Apply(c, seconds);
    }
}

public sealed class SkillBuffCritical : SkillBuffAttribute
{
    public bool isMagic;

    /// <summary>Whether the percentage is taken of the other sort.</summary>
    public bool AddOppsite;

    protected override BuffAttribute Attribute(CharacterBuff of) => of.Critical(isMagic);
    protected override float BaseOf(CharacterCom c) => c.characterBuff.Critical(isMagic ^ AddOppsite).Origin;
}

public sealed class SkillBuffVampire : SkillBuffAttribute
{
    public bool isMagic;

    protected override BuffAttribute Attribute(CharacterBuff of) => of.Vampire(isMagic);
    protected override float TimeFor(CharacterCom c, float seconds) => seconds;
}

/// <summary>Life changes with its limit.</summary>
public sealed class SkillBuffMaxHp : SkillBuffAttribute
{
    /// <summary>How often one user can raise with this skill in a battle.</summary>
    public int skillOverlayLimit = 15;

    protected override BuffAttribute Attribute(CharacterBuff of) => of.buffMaxHp;
    protected override float TimeFor(CharacterCom c, float seconds) => seconds;

    protected override void Apply(CharacterCom c, float seconds)
    {
        if (add && skillBase.Tally(this) >= skillOverlayLimit) return;
        float life = c.characterHealth.HP; // before a lower limit cuts it
        base.Apply(c, seconds);
        c.characterHealth.HP = life + AmountFor(c);
    }
}

public sealed class SkillBuffAttackPower : SkillBuffAttribute
{
    public bool isMagicPower;

    /// <summary>Whether the percentage is taken of the power without buffs, and whether of the other sort.</summary>
    public bool isOriginPower = true, AddOpposite;

    /// <summary>For how many seconds its words wait, to let others go first.</summary>
    public float hudDelay;

    protected override BuffAttribute Attribute(CharacterBuff of) => of.Power(isMagicPower);

    protected override float BaseOf(CharacterCom c) =>
        isOriginPower ? c.characterBuff.Power(isMagicPower ^ AddOpposite).Origin : c.characterAttack.Power(isMagicPower ^ AddOpposite);

    protected override void Apply(CharacterCom c, float seconds)
    {
        string words = (isMagicPower ? "魔攻" : "物攻") + (add ? "提升" : "下降");
        if (hudDelay > 0) TellLater(c, words);
        else Tell(c, words, add);
        base.Apply(c, seconds);
    }

    // On the character's clock, since the cast may be over by then.
    void TellLater(CharacterCom c, string words) => c.After(hudDelay, () => Tell(c, words, add));
}

/// <summary>Turns so many percent of somebody's armor into power.</summary>
public sealed class SkillBuffAttackPowerBaseOnArmor : SkillBuffAttribute
{
    public bool isMagicArmor, isMagicPower;

    protected override BuffAttribute Attribute(CharacterBuff of) => of.Power(isMagicPower);
    protected override float BaseOf(CharacterCom c) => c.characterBuff.Armor(isMagicArmor).Origin;
    protected override float TimeFor(CharacterCom c, float seconds) => seconds;
}
