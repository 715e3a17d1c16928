namespace Game;

public sealed class SkillRemoveBuff : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character) => character.characterBuff.RemoveBuff();
}

public sealed class SkillRemoveDebuff : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character) => character.characterBuff.RemoveDebuff();
}

/// <summary>Ends somebody's immunities to control, magic and weapons.</summary>
public class SkillBreakImmunity : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var has = character.characterBuff;
        foreach (var immunity in (ReadOnlySpan<BuffBase>)[has.BuffImmunityControl, has.buffImmunityMagic, has.buffImmunityPhysics])
            if (immunity.isAffect) immunity.Stop();
    }
}

/// <summary>The same, once a number has reached a value.</summary>
public sealed class SkillBreakImmunityBySkillArg : SkillBreakImmunity
{
    public SkillArg Arg = new();
    public float ArgValue;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (Arg.Value(skillBase) >= ArgValue) base.HandleOnSkillAffect(character);
    }
}

/// <summary>Ends what throws damage back for a while, and keeps everything else from answering this cast.</summary>
public sealed class SkillBreakReboundDamage : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        skillBase.HitArgs = HitArgs.ReBound;
        if (character.characterBuff.buffReboundDamage is { isAffect: true } rebound) rebound.Stop();
    }
}
