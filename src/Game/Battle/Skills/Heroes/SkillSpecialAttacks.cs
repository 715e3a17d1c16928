namespace Game;

/// <summary>Gives a character other blows, which find some numbers after their own: the first is their $2.</summary>
public abstract class SkillSpecialAttacks : SkillListener
{
    /// <summary>One for each blow of the chain; blows beyond them stay as they are.</summary>
    public Template[] SpecificAttacks = [];

    /// <summary>The blows of a chain are mostly alike.</summary>
    public override Template? Spawns => SpecificAttacks.FirstOrDefault();

    protected abstract float?[] Numbers { get; }

    /// <summary>Whether it is the user's blows, or else those of whom the channel brings.</summary>
    protected virtual bool ArmsUser => true;

    protected ref SkillInfo Cast => ref skillBase.skillInfo;

    protected override void HandleOnSkillAffect(CharacterCom character)
    {
        var armed = ArmsUser ? User : character;
        Arm(armed, SpecificAttacks);
        foreach (var slot in armed.characterAttack.AttackSlots) slot.args = [.. slot.args, .. Numbers];
    }

    protected static void Arm(CharacterCom character, Template[] blows)
    {
        foreach (var slot in character.characterAttack.AttackSlots)
            if (slot.index < blows.Length) slot.skillObject = SkillBase.Of(blows[slot.index]);
    }

    protected float Read(SkillArg number) => number.Value(skillBase);
}
