namespace Game;

/// <summary>Reaches those in the midst of a cast when somebody against them begins a main skill that strikes.</summary>
public sealed class SkillAffectThoseInCast : SkillAffector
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
        if (caster.IsInUnion(sides)) return;
        if (slot is not { controlByPlayer: true, skillObject.affectUnionType: AffectUnionType.Enemy }) return;
        foreach (var one in CharacterManager.Everybody(sides).ToList())
            if (one.characterState.IsCurrentState(CharacterFSM.State.Skill)) skillBase.Affect(affectIndex, one);
    }
}
