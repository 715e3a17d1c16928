namespace Game;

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
