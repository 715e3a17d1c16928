using System.Numerics;

namespace Game;

/// <summary>An enemy of a level.</summary>
public sealed class Enemy : CharacterKind
{
    const float ApproachDistance = 15, ApproachSpeedFactor = 2, GraceSeconds = 0.5f;

    /// <summary>For so long each of its skills can be seen coming.</summary>
    const float SecondsToAnswer = 1.2f;

    Node? enchantEffect;
    RunePreWarnBase? warning;

    /// <summary>All that live, hidden ones too, in the order of their making.</summary>
    public static List<Enemy> enemies { get; } = [];

    /// <summary>Whether some of a wave are still hidden, or have just appeared and can't be hurt yet.</summary>
    public static bool AreComing => enemies.Exists(static enemy => enemy.characterBuff.Clock <= GraceSeconds);

    /// <summary>Null for one that no level has described.</summary>
    public EnemyDef? enemyDef { get; private set; }

    /// <summary>Its place, even while it is still on its way there.</summary>
    public Vector3 spawnPosition { get; private set; }

    protected override FloatingText SkillNameStyle => enemyDef is { IsBoss: true } ? FloatingText.BossSkill : FloatingText.EnemySkill;

    /// <summary>Makes an enemy, hidden until its wave comes.</summary>
    public static Enemy CreateEnemy(Vector3 pos, Quaternion rot, EnemyDef enemyDef)
    {
        var enemy = SetTemplateToEnemy(CharacterManager.InsCharacterFromPreload(enemyDef.HeroInfo.Data.Prefab, pos, rot));
        enemy.enemyDef = enemyDef;
        enemy.spawnPosition = pos;
        enemy.c.ApplyAttr(enemyDef.HeroInfo, true, enemyDef.IsBoss ? enemy.BecomeBoss : null);
        if (enemyDef.LifeFactor != 1) enemy.characterHealth.ResetLife(enemy.characterHealth.HPMax * enemyDef.LifeFactor);
        enemy.characterAi.AutoFindPath = false;
        enemy.characterAi.AutoUseSkill = true;
        if (enemyDef.AppearMode == AppearMode.ApproachToHero) enemy.Node.WorldPosition -= enemy.Node.Forward * ApproachDistance;
        enemy.Node.Active = false;
        return enemy;
    }

    public static Enemy SetTemplateToEnemy(Node g)
    {
        var enemy = g.Add<Enemy>();
        enemy.characterAttack.alwaysFinishAttack = false;
        enemy.Enlist(CharacterUnion.Union_4, new EnemyAI(enemy.characterAi));
        BuffImmunityMagic.ImmunityMagic(enemy, GraceSeconds, 100, 0, "", 0);
        BuffImmunityPhysics.ImmunityPhysics(enemy, GraceSeconds, 100, 0, "", 0);
        return enemy;
    }

    public void ActiveSelf() => Node.Active = true;

    /// <summary>The party draws near: who comes from afar runs to its place.</summary>
    public void OnBattlePreparationEnter()
    {
        if (enemyDef?.AppearMode != AppearMode.ApproachToHero) return;
        float factor = TestGameLoader.Ins?.testEnemySpped ?? ApproachSpeedFactor;
        if (HeroGroup.instance is { } party) characterControl.ChangeMoveSpeed(party.groupMoveSpeed * factor, true);
        characterState.RunTo(spawnPosition);
    }

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff) =>
        Hud.InitProgress(HealthBar.Enemy);

    /// <summary>It draws back slowly, or nobody could break its skills, nor step aside where the ground warns of them.</summary>
    public override void OnFinishApplyHeroInfo()
    {
        foreach (var slot in characterSkill.skillSlots)
        {
            if (slot is not { TriggerTime: > 0, skillObject.runeInfo: var mark }) continue;
            bool isMarked = mark is { ShowPreWarn: true, runeType: not SkillRuneType.None };
            slot.WindUp(isMarked ? MathF.Max(SecondsToAnswer, mark.SecondsToLeave - mark.strikeDelay) : SecondsToAnswer);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        enemies.Add(this);
        characterSkill.OnSkillPrepare += (use, _) => warning = RunePreWarnBase.Show(characterSkill, use);
        characterSkill.OnSkillSpawned += _ => warning = null; // from here on the blow comes whatever befalls it
        characterSkill.OnSkillInterupted += () => warning?.Hide(characterSkill);
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (enemyDef is null) return;
        bool isChampion = c.heroInfo!.Data.IsHero;
        if (isChampion || enemyDef.IsSanta)
            enchantEffect = SceneObjectManager.Ins?.EnchantEffect?.Build(characterSkill.mountPointsDic[MountPointType.Body]);
        if (isChampion) GrowIntoChampion();
        if (enemyDef.FixedLife is { } life) characterHealth.ResetLife(life);
    }

    protected override void OnDestroy() => enemies.Remove(this);

    protected override void ShowHurt(float damage, CharacterCom? murderer) => characterRenderer.HurtBlink(damage, murderer);

    protected override void HandleOnDeath(CharacterCom? murderer)
    {
        enemies.Remove(this);
        enchantEffect?.Destroy();
        warning?.Hide(characterSkill);
        base.HandleOnDeath(murderer);
    }

    void BecomeBoss()
    {
        Node.Add<Boss>();
        Boss.OnBossComAdd?.Invoke();
    }

    // A hero has to stand against a whole party here.
    void GrowIntoChampion()
    {
        var rules = CharacterManager.Ins!;
        var health = characterHealth;
        Node.Scale *= rules.enemyScaleWhenIsHero;
        health.originHPMax *= rules.enemyHealthFactorWhenIsHero;
        health.HPMax *= rules.enemyHealthFactorWhenIsHero;
        health.HP *= rules.enemyHealthFactorWhenIsHero;
    }
}
