namespace Game;

/// <summary>Raises a number of one of its user's skills by a percentage, for the rest of the battle and only so often.</summary>
public abstract class SkillStacking(int slot, int limit) : SkillBaseAssist
{
    /// <summary>Which of that skill's effects, such as $1.</summary>
    public SkillArg Skill03DamageArg = new();

    public int skillOverlayLimit = limit;

    protected void Stack(SkillArg percent)
    {
        var args = User.characterSkill.skillSlots[slot].args;
        int which = Skill03DamageArg.argIndex;
        if (skillBase.Tally(this) < skillOverlayLimit && which >= 0 && which < args.Length) args[which] *= 1 + percent.Share(skillBase);
    }
}
