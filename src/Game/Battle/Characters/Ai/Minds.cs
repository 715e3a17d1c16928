using System.Numerics;

namespace Game;

/// <summary>The player's heroes. The one that the player steers by hand doesn't dodge by itself.</summary>
public sealed class HeroAI(Hero hero) : AIBase(hero.characterAi)
{
    public override void OnSkillPrepare(CharacterCom caster, SkillUseInfo useInfo, CharacterSkillSlot slot)
    {
        if (ai.AutoUseSkill || !hero.isControled) base.OnSkillPrepare(caster, useInfo, slot);
    }
}

public sealed class EnemyAI(CharacterAI ai) : AIBase(ai);

/// <summary>Another player's heroes, who have nobody to wait for with their main skills.</summary>
public class ArenaEnemyAI(CharacterAI ai) : AIBase(ai)
{
    protected override bool CastsMainSkills => true;
}

public sealed class GloryEnemyAI(CharacterAI ai) : ArenaEnemyAI(ai);

/// <summary>Gives up a chase that takes too long, and goes for the nearest enemy.</summary>
public sealed class PVPEnemyAI(CharacterAI ai) : AIBase(ai)
{
    const float changeTargetTime = 2;

    float attackTimer;

    public override void Update()
    {
        base.Update();
        if (ai.characterState.IsCurrentState(CharacterFSM.State.Attack)) attackTimer = 0;
        else if (ai.characterAttack.attackTarget != null) attackTimer += ai.Time.Delta;
        if (attackTimer <= changeTargetTime) return;
        attackTimer = 0;
        GoForNearestEnemy();
    }
}

/// <summary>Wanders about the place where it appeared, and never fights.</summary>
public sealed class EnemyEggAI : AIBase
{
    const float escapeRadius = 35;

    readonly Vector3 spawnPos;
    float restLeft = Rest();

    public EnemyEggAI(CharacterAI ai) : base(ai)
    {
        spawnPos = ai.Position;
        ai.characterAttack.AutoFindTarget = false;
    }

    public override void Update()
    {
        ai.characterAttack.StopAttack();
        if (ai.characterState.IsCurrentState(CharacterFSM.State.Run)) return;
        restLeft -= ai.Time.Delta;
        if (restLeft > 0) return;
        restLeft = Rest();
        ai.characterState.RunTo(spawnPos + new Vector3(Aside(), 0, Aside()));
    }

    static float Rest() => BattleRandom.Range(2f, 3f);
    static float Aside() => BattleRandom.Range(-escapeRadius, escapeRadius);
}
