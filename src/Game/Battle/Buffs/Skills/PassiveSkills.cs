/*
 * Changes attributes of the skill's own user once the skill has spawned. OnCreate only subscribes;
 * at the spawn Scale works out the amount and Change holds it on the attribute that the subclass
 * names. The one for maximum life moves the current life along with it.
 */
namespace Game;

/// <summary>Raises or lowers an attribute of its user by so many percent of its value without buffs, and by something on top.</summary>
public abstract class SkillBuffPassive : SkillBuffLasting
{
    public bool add;
    public SkillArg pct = new(), value = new();

    protected abstract BuffAttribute Attribute { get; }

    /// <summary>
    /// The numbers are read at the spawn, not here. With an Origin of 200, pct 10 and value 5 the
    /// amount is 25, or -25 without add.
    /// </summary>
    protected override void OnCreate() => skillBase.doSkillSpawned += () => Change(Scale(Attribute.Origin, pct, value, add));

    protected virtual void Change(float amount) => Hold(Attribute, amount);
}

public sealed class SkillBuffDodge_Passive : SkillBuffPassive
{
    protected override BuffAttribute Attribute => User.characterBuff.buffDodge;
}

public sealed class SkillBuffMagicArmor_Passive : SkillBuffPassive
{
    protected override BuffAttribute Attribute => User.characterBuff.buffChangeMagicDefense;
}

public sealed class SkillBuffPhysicsArmor_Passive : SkillBuffPassive
{
    protected override BuffAttribute Attribute => User.characterBuff.buffChangePhysicsDefense;
}

public sealed class SkillBuffMaxHP_Passive : SkillBuffPassive
{
    protected override BuffAttribute Attribute => User.characterBuff.buffMaxHp;

    protected override void Change(float amount)
    {
        float life = User.characterHealth.HP; // before a lower limit cuts it
        base.Change(amount);
        // With 80 of 100 life and an amount of -30 this gives 50; counted from a life already cut
        // to 70 it would give 40.
        User.characterHealth.HP = life + amount;
    }
}

public sealed class SkillBuffAttackPower_Passive : SkillBuffPassive
{
    public bool isMagic;

    protected override BuffAttribute Attribute => User.characterBuff.Power(isMagic);
}

public sealed class SkillBuffCritical_Passive : SkillBuffPassive
{
    public bool isMagic;

    protected override BuffAttribute Attribute => User.characterBuff.Critical(isMagic);
}
