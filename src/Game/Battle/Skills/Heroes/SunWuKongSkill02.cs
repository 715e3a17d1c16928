/*
 * Arms its user's blows through the base class and appends four numbers to their arguments; from
 * each spawn until that cast ends, every attack the user begins also restarts Effects.
 */
namespace Game;

public sealed class SunWuKongSkill02 : SkillSpecialAttacks
{
    public SkillArg Rate = new(), ExtraDamage = new(), ArmorReduceTime = new(), ArmorReducePercent = new();

    /// <summary>Effects that begin anew whenever the user begins to attack.</summary>
    public Node[] Effects = [];

    protected override float?[] Numbers => [Read(Rate), Read(ExtraDamage), Read(ArmorReduceTime), Read(ArmorReducePercent)];

    protected override void OnCreate()
    {
        base.OnCreate();
        skillBase.doSkillSpawned += () =>
        {
            var states = User.characterState.fsm;
            states.OnAttackEnter += Replay;
            // Unsubscribes from the captured states, the same machine it joined; left behind,
            // handlers would pile up cast by cast.
            skillBase.WhenCastEnds(() => states.OnAttackEnter -= Replay);
        };
    }

    void Replay(object? _)
    {
        foreach (var effect in Effects)
        {
            effect.Active = false;
            effect.Active = true;
        }
    }
}
