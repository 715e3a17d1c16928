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

/// <summary>Once its channel has fired so often in a battle, one of its user's skills is spent.</summary>
public sealed class SkillHaveUseCountLimit : SkillListener
{
    public int SkillIndex, Count;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (skillBase.Tally(this) + 1 >= Count) User.characterSkill.skillSlots[SkillIndex].NoMoreChance = true;
    }
}

/// <summary>Sets what is left of a cooldown of its user; as it stands, the third skill's never ends.</summary>
public sealed class SkillCDReseter : SkillListener
{
    public int slotIndex = 2;
    public float cdTime = 100000000;

    protected override void HandleOnSkillAffect(CharacterCom character) => User.characterSkill.skillSlots[slotIndex].currentCD = cdTime;
}

/// <summary>Its user attacks whom the channel brings, and hates it most.</summary>
public sealed class SkillSetAttackTarget : SkillListener
{
    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        if (!character.IsAlive) return;
        User.characterAttack.AttackTarget(character);
        User.characterAttack.Hatred.PutFirst(character);
    }
}

/// <summary>Shows an icon on somebody's strip, as soon as the board has made that.</summary>
public sealed class SkillAddIcon : SkillListener
{
    public int IconId;

    protected override void HandleOnSkillAffect(CharacterCom character) => skillBase.Run(Announce(character.characterSkill));

    IEnumerator<Wait> Announce(CharacterSkill skills)
    {
        while (skills.OnSkillIconAdd is null) yield return Wait.Frame;
        if (IconId != 0) skills.OnSkillIconAdd(skillBase, IconId);
    }
}
