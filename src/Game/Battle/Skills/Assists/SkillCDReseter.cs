namespace Game;

/// <summary>Sets what is left of a cooldown of its user; as it stands, the third skill's never ends.</summary>
public sealed class SkillCDReseter : SkillListener
{
    public int slotIndex = 2;
    public float cdTime = 100000000;

    protected override void HandleOnSkillAffect(CharacterCom character) => User.characterSkill.skillSlots[slotIndex].currentCD = cdTime;
}
