namespace Game;

/// <summary>One channel marks somebody. Of those whom another brings, the marked goes to AffectIndex2 and all others to 1.</summary>
public sealed class SkillBaBoErBen03 : SkillBaseAssist
{
    public SkillAffectIndex AcceptAffectIndex1, AcceptAffectIndex2, AffectIndex1, AffectIndex2;

    CharacterCom? marked;

    protected override void OnCreate()
    {
        Listen(AcceptAffectIndex1, character => marked = character);
        Listen(AcceptAffectIndex2, character => skillBase.Affect(character.Is(marked) ? AffectIndex2 : AffectIndex1, character));
    }

    protected override void OnDisable() => marked = null;
}
