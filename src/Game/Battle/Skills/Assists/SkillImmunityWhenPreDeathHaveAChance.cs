namespace Game;

/// <summary>From when its channel fires, a deadly blow on its user may come to nothing.</summary>
public sealed class SkillImmunityWhenPreDeathHaveAChance : SkillListener
{
    /// <summary>In percent.</summary>
    public SkillArg Rate = new();
    public string HudText = "";

    bool guards;

    protected override void OnEnable() => guards = false;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (!guards) BeforeUserIsHurt(OnBeforeHurt);
        guards = true;
    }

    float OnBeforeHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        if (suffer.characterHealth.HP > damage || Rate.Value(skillBase) < BattleRandom.Range(0, 100)) return damage;
        suffer.characterHealth.hud.ShowBuff(HudText);
        return 0;
    }
}
