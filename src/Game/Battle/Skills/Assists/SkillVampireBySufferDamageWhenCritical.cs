namespace Game;

/// <summary>Whom its channel brings wins back a percentage of each critical hit that it survives, or of any hit.</summary>
public sealed class SkillVampireBySufferDamageWhenCritical : SkillListener
{
    public SkillArg Pct = new();
    public bool CanBeUncritical;

    readonly HashSet<Character> watched = [];

    protected override void OnDisable() => watched.Clear();

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (watched.Add(character.c)) WhenHurt(character, Recover);
    }

    void Recover(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (critical || CanBeUncritical) suffer.characterHealth.Cure(Pct.Share(skillBase) * damage, suffer);
    }
}
