namespace Game;

/// <summary>The effects, texts and bars that all battles have in common; parts/battle/BattleServices says which they are.</summary>
public sealed class SceneObjectManager : Singleton<SceneObjectManager>
{
    /// <summary>Paths of the effects for those whom nothing hurts, no magic, and no weapon.</summary>
    public string commonInvicibleEffect = "", commonMInvicibleEffect = "", commonPInvicibleEffect = "";

    public Template? EnemySpawnEffect, HeroSpawnEffect, EnemySpawnWithSmokeEffect;

    /// <summary>The rings under the fighters of a duel, for a body of radius 1.</summary>
    public Template? ownSideRes, rivalSideRes;

    /// <summary>In what the fallen go.</summary>
    public Template? RemainsEffect;

    /// <summary>The aura of a hero who is an enemy, and the dust at the feet of a marching party.</summary>
    public Template? EnchantEffect, DashEffect;

    public Template? runePreWarnCircleRes, runePreWarnLineRes, runePreWarnSectorRes;
    public Template? coinEffectRes, dropItemRes, dropCoinRes, focusFireRes, PotionHpRes, bossEggRes, bossIndicatorRes, daluandouEffect,
        BattlePreparationTrigger;
    public Template? tutorialSmoke, tutorialBoss;

    /// <summary>What lies over an enemy for players without a pointer.</summary>
    public Template? enemyTargetRes;

    /// <summary>Bars, speech bubbles and plates.</summary>
    public Template? progressHUDRes, simpleRedProgHUDRes, dialogHUDRes, hud_name_res, hud_skill_timer_res;

    /// <summary>One for each <see cref="FloatingText"/>.</summary>
    public Template? lessHPHUDRes, lessAllyHPHUDRes, lessHPCriticalHUD_Res, lessHPExtraHUDRes, addHPHUDRes, addHPHUDCriticalRes,
        oneHitKillHUDRes, missHUDRes, mImmunityHUDRes, pImmunityHUDRes, hud_buff_res, hud_debuff_res, hudSkillNameAlly, hudSkillNameEnemy,
        hudSkillNameBoss, hudBrokenTrick;
}

/// <summary>Marks six places at which a team may begin: those named, or else the nodes "1" to "6" below it.</summary>
public sealed class PVPSpawn : Singleton<PVPSpawn>
{
    public Node?[] spawns = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        if (spawns.Length == 0) spawns = [.. Enumerable.Range(1, 6).Select(number => Node.Find($"{number}"))];
    }
}
