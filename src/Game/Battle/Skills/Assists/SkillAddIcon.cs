namespace Game;

/// <summary>Shows an icon on somebody's strip, as soon as the board has made that.</summary>
public sealed class SkillAddIcon : SkillListener
{
    public int IconId;

    protected override void HandleOnSkillAffect(CharacterCom character) => skillBase.Run(Announce(character.characterSkill));

    IEnumerator<Wait> Announce(CharacterSkill skills)
    {
        while (skills.OnSkillIconAdd is null) yield return Wait.Frame;
        if (IconId != 0) skills.OnSkillIconAdd(skillBase, IconId);
    }
}
