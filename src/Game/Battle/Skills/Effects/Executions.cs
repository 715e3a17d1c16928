namespace Game;

/// <summary>Takes all the life that somebody has.</summary>
public class Skill_KillCharacter : SkillListener
{
    /// <summary>Whether it also passes what would cancel a deadly blow.</summary>
    public bool IsIgnoreImmunity;

    protected override void HandleOnSkillAffect(CharacterCom character) => Execute(character, null);

    protected void Execute(CharacterCom character, HitArgs? args) =>
        Hurt(character, character.characterHealth.HP, true, args, IsIgnoreImmunity);

    protected bool IsBelow(CharacterCom character, SkillArg percent) =>
        character.characterHealth.HP * 100 / character.characterHealth.HPMax < percent.Value(skillBase);
}

/// <summary>The same for those below a percentage of their life.</summary>
public sealed class SkillKillCharacterWhoLowHp : Skill_KillCharacter
{
    public SkillArg HpPct = new();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (IsBelow(character, HpPct)) Execute(character, HitArgs.Die);
    }
}
