namespace Game;

/// <summary>Once its channel has fired so often in a battle, one of its user's skills is spent.</summary>
public sealed class SkillHaveUseCountLimit : SkillListener
{
    public int SkillIndex, Count;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (skillBase.Tally(this) + 1 >= Count) User.characterSkill.skillSlots[SkillIndex].NoMoreChance = true;
    }
}
