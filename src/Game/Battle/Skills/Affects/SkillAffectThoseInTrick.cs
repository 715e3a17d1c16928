namespace Game;

/// <summary>
/// Reaches those in the midst of a trick when somebody against them begins a main skill, and calls its own name over the first of them.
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
        if (!slot.controlByPlayer || caster.IsInUnion(sides)) return;
        var caught = CharacterManager.Everybody(sides).ToList().FindAll(static one => one.IsAlive && one.characterSkill.IsInTrick);
        if (caught.Count > 0 && skillBase.skillInfo.ClientInfo is { } rule)
            caught[0].characterHealth.hud.ShowSkillName(FloatingText.AllySkill, rule.Data.Name, isOwn: true);
        foreach (var one in caught) Reach(one);
    }
}
