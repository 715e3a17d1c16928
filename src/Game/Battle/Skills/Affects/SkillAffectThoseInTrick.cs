namespace Game;

/// <summary>
/// Lets the skills of its sides be seen coming, and reaches whoever is at one, or at what it is known for, when the player begins a main
/// skill against them, or presses one that has to wait. Then its own name is called over the first of them.
/// </summary>
public sealed class SkillAffectThoseInTrick : SkillAffector
{
    protected override void skillBase_doSkillSpawned()
    {
        if (GameEvent.Ins is not { } events) return;
        events.OnSkillPrepare += Answer;
        events.OnSkillAwaited += AnswerAhead;
        skillBase.WhenCastEnds(() =>
        {
            events.OnSkillPrepare -= Answer;
            events.OnSkillAwaited -= AnswerAhead;
        });
    }

    void Answer(CharacterCom caster, SkillUseInfo use, CharacterSkillSlot slot)
    {
        var sides = skillBase.skillInfo.affectUnion;
        if (caster.IsInUnion(sides)) caster.characterSkill.BeginTrick(slot.TriggerTime);
        else if (use.IsByHand && slot.controlByPlayer) Break(sides);
    }

    // Once before each cast, or whoever takes such presses back again and again would stop the foes for nothing.
    void AnswerAhead(CharacterSkillSlot slot)
    {
        var sides = skillBase.skillInfo.affectUnion;
        if (slot is not { controlByPlayer: true, HasBrokenAhead: false }) return;
        slot.HasBrokenAhead = ThoseInTrick(sides).Count > 0; // first: to break them may end the wave, with which this is forgotten
        Break(sides);
    }

    void Break(CharacterUnion sides)
    {
        var caught = ThoseInTrick(sides);
        if (caught.Count > 0 && skillBase.skillInfo.ClientInfo is { } rule)
            caught[0].characterHealth.hud.ShowBrokenTrick(rule.Data.Name);
        foreach (var one in caught)
        {
            one.characterSkill.EndTrick(); // or who reels already could be reached by each further press
            Reach(one);
        }
    }

    static List<CharacterCom> ThoseInTrick(CharacterUnion sides) =>
        CharacterManager.Everybody(sides).ToList().FindAll(static one => one.characterSkill.IsInTrick);
}
