namespace Game;

/// <summary>Works its damage out at once and deals it after a while, if the skill is still there then.</summary>
public class SkillDamageDelay : SkillDamageSimple
{
    public float delayTime;

    public override void DamageObjectOnce(CharacterCom character)
    {
        float damageValue = Amount(character);
        skillBase.After(delayTime, () => Deal(character, damageValue));
    }

    protected virtual void Deal(CharacterCom sufferer, float damageValue) => Hurt(sufferer, damageValue);
}

/// <summary>Deals a share of the victim's armor.</summary>
public class SkillDamageBaseOnArmor : SkillDamageDelay
{
    public enum Mode { Physics, Magic }

    public Mode mode;
    public SkillArg pct = new();
    public bool isExtra;

    protected override float Amount(CharacterCom character) =>
        (mode == Mode.Magic ? character.characterHealth.MagicArmor : character.characterHealth.PhysicsArmor) * pct.Share(skillBase);

    protected override void Deal(CharacterCom sufferer, float damageValue) =>
        Hurt(sufferer, damageValue, IsDirect, isExtra ? HitArgs.Extra : null);
}

/// <summary>A share of its user's armor is the percentage of the victim's life that it deals.</summary>
public sealed class SkillDamageBaseOnArmorAndHp : SkillDamageBaseOnArmor
{
    public CureByHpType CureType;

    /// <summary>Whether the victim also loses as much of its greatest life, for some seconds.</summary>
    public bool ChangeMax;
    public SkillArg time = new();

    protected override float Amount(CharacterCom character)
    {
        float armor = mode == Mode.Magic ? User.characterHealth.originMagicArmor : User.characterHealth.originPhysicsArmor;
        return armor * pct.Share(skillBase) * CureType.Of(character) * 0.01f;
    }

    protected override void Deal(CharacterCom sufferer, float damageValue)
    {
        if (ChangeMax) BuffMaxHP.ChangeMaxHP(sufferer, time.Value(skillBase), -damageValue, "", 0);
        base.Deal(sufferer, damageValue);
    }
}
