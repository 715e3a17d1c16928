namespace Game;

/// <summary>One blow of a character's chain: a skill without cooldown, aimed at whom it attacks.</summary>
public sealed class CharacterAttackSlot : CharacterSkillSlot
{
    /// <summary>Whether the body lunges forward with it.</summary>
    public bool Shift;

    public CharacterAttack characterAttack { get; private set; } = null!;

    public void InitAttackSlot(CharacterAttack attackCom, int attackIndex)
    {
        characterAttack = attackCom;
        Owner = attackCom.characterSkill;
        index = attackIndex;
        args = [0];
        isMagicDamage = attackCom.isMagicDamage;
        magicEarning = attackCom.magicEarning;
        physicsEarning = attackCom.physicsEarning;
        skillObject = CharacterManager.GetPreloadSkill(skillObjectName);
        InitGatherEffect();
    }

    public override void Prepare(SkillUseInfo? useInfo)
    {
        if (Owner == null) Log.Error($"{index}  准备攻击的时候owen 为空");
        else if (characterAttack.attackTarget is not { } target) Log.Error($"{index}  准备攻击的时候attack Target 为空");
        else Aim(target, target.Position, target.Node.WorldRotation);
    }
}
