/*
 * Arms its user's blows, adding Rate and then time behind their own numbers.
 */
namespace Game;

public sealed class SkillShaWuJing03 : SkillSpecialAttacks
{
    public SkillArg Rate = new(), time = new();

    protected override float?[] Numbers => [Read(Rate), Read(time)];
}
