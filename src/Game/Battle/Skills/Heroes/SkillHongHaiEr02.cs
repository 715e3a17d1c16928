/*
 * Arms its user's blows; a magicEarning of 1.5 reaches them as 150, after Damage.
 */
namespace Game;

public sealed class SkillHongHaiEr02 : SkillSpecialAttacks
{
    public SkillArg Damage = new();

    protected override float?[] Numbers => [Read(Damage), 100 * Cast.magicEarning];
}
