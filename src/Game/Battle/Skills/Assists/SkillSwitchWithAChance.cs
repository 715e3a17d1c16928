namespace Game;

/// <summary>Switches other components on by chance, and otherwise off.</summary>
public sealed class SkillSwitchWithAChance : SkillListener
{
    public SkillBaseAssist[] SkillCompents = [];

    /// <summary>In percent.</summary>
    public SkillArg Rate = new();

    protected override void HandleOnSkillAffect(CharacterCom character) => Switch(BattleRandom.Range(0f, 100f) < Rate.Value(skillBase));
    protected override void OnDisable() => Switch(false);

    void Switch(bool isOn)
    {
        foreach (var component in SkillCompents) component.Enable = isOn;
    }
}
