namespace Game;

/// <summary>Hurts whom its channel brings, by the formula.</summary>
public class SkillDamageSimple : SkillBaseAssist
{
    public SkillAffectIndex affectIndex;

    /// <summary>What comes on top of the user's power.</summary>
    public SkillArg damagePower = new();

    /// <summary>Over how many hits the damage is spread.</summary>
    public int damageSeparate = 1;

    /// <summary>Whether it passes armor and immunities.</summary>
    public bool IsDirect;

    public virtual void DamageObjectOnce(CharacterCom character) =>
        character.characterHealth.Damage(skillBase.Critial, FormulaDamage(character), skillBase.skillInfo.isMagicDamage, false,
            User, IsDirect);

    protected override void OnCreate() => Listen(affectIndex, DamageObjectOnce);

    protected float FormulaDamage(CharacterCom character)
    {
        ref var cast = ref skillBase.skillInfo;
        if (cast.DirectDamagePercentage) return User.characterAttack.DirectDamagePercentage * character.characterHealth.HPMax;
        float power = damagePower.Value(skillBase);
        return GameFormula.CalcDamage(skillBase.Critial, User, cast.Earning, power, character, cast.isMagicDamage, IsDirect)
            / Math.Max(damageSeparate, 1);
    }
}
