namespace Game;

/// <summary>
/// Lets the skills of its sides be seen coming, and reaches whoever is at one, or at what it is known for, when the player begins a main
/// skill against them. Then its own name is called over the first of them.
/// </summary>
public sealed class SkillAffectThoseInTrick : SkillAffector
{
    protected override void skillBase_doSkillSpawned()
    {
        if (GameEvent.Ins is not { } events) return;
        events.OnSkillPrepare += Answer;
        skillBase.WhenCastEnds(() => events.OnSkillPrepare -= Answer);
    }

    void Answer(CharacterCom caster, SkillUseInfo use, CharacterSkillSlot slot)
    {
        var sides = skillBase.skillInfo.affectUnion;
        if (caster.IsInUnion(sides)) caster.characterSkill.BeginTrick(slot.TriggerTime);
        else if (use.IsByHand && slot.controlByPlayer) Break(sides);
    }

    void Break(CharacterUnion sides)
    {
        var caught = CharacterManager.Everybody(sides).ToList().FindAll(static one => one.characterSkill.IsInTrick);
        if (caught.Count > 0 && skillBase.skillInfo.ClientInfo is { } rule)
            caught[0].characterHealth.hud.ShowBrokenTrick(rule.Data.Name);
        foreach (var one in caught)
        {
            one.characterSkill.EndTrick(); // or who reels already could be reached by each further press
            Reach(one);
        }
    }
}
