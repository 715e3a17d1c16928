namespace Game;

/// <summary>
/// The roads of the campaign and of trials. In the guild's campaign bosses keep their wounds, and every end has all stars.
/// </summary>
public sealed class GameModeCampaign : GameModeRoad
{
    float bloodLeft;

    /// <summary>Null unless such a battle is on.</summary>
    public static GameModeCampaign? Ins => GameManager.ins?.gameModeBase as GameModeCampaign;

    public bool isGuildCampaign => Guild is not null;

    CampaignInfo? Guild => Level is CampaignInfo { IsGuild: true } level ? level : null;

    /// <summary>The share of their life that the guild's bosses have left, on average.</summary>
    public float BossLifeLeft() => Guild!.BossLife.Values.DefaultIfEmpty(1).Average();

    public override void OnTeamCampaignKillBoss(int id) => Guild?.SetBossLife(id, 0);

    public override void GameTimeUp()
    {
        if (isGuildCampaign) GameFail();
        else base.GameTimeUp();
    }

    public override void GameTimeUpDelay()
    {
        if (isGuildCampaign) GameFailDelay();
        else base.GameTimeUpDelay();
    }

    // A lost battle counts, too, with the wounds that it has dealt.
    public override void KeepWinnings()
    {
        if (isGuildCampaign && DamageStatis!.MineTotalDamage > 0) gameManager.GameFail();
    }

    // Bosses whom the guild has beaten stay away, and a wave without any left is passed by.
    protected override EnemyGroup[] ChooseWaves()
    {
        if (Guild is not { } guild) return base.ChooseWaves();
        if (guild.BossLife.Count == 0) guild.InitBossLife();
        bloodLeft = BossLifeLeft();
        return Array.ConvertAll(base.ChooseWaves(), wave =>
        {
            List<EnemyDef> left = [.. wave.Enemys.Where(enemy => !enemy.IsBoss || LifeOf(enemy) > 0)];
            bool isBeaten = left.Count < wave.Enemys.Length && !left.Exists(static enemy => enemy.IsBoss);
            return new EnemyGroup(left) { Camera = wave.Camera, Finished = isBeaten };
        });
    }

    protected override void OnBatchMade(List<Enemy> batch)
    {
        if (!isGuildCampaign) return;
        foreach (var enemy in batch)
            if (enemy.enemyDef is { IsBoss: true } boss) enemy.characterHealth.SetHPSafe(enemy.characterHealth.HP * LifeOf(boss));
    }

    protected override void OnGameOver()
    {
        base.OnGameOver();
        if (Guild is not { } guild) return;
        foreach (var boss in Boss.bossList) guild.SetBossLife(boss.EnmeyCom.enemyDef!.ID, LifeLeft(boss));
        guild.BossDamage = DamageStatis!.MineTotalDamage;
        guild.BossDamagePercent = bloodLeft - BossLifeLeft();
        levelStar = CampaignInfo.AllStars;
    }

    // The last boss's death wins the battle before the boss tells of it.
    protected override void OnEnemyGone(Enemy enemy)
    {
        if (enemy.enemyDef is { IsBoss: true } boss) OnTeamCampaignKillBoss(boss.ID);
        base.OnEnemyGone(enemy);
    }

    // What a boss has won in the battle goes with it: some grow new life in each, which the guild would never wear down. Whoever stands on
    // that alone at the end is beaten.
    float LifeLeft(Boss boss)
    {
        var health = boss.characterHealth;
        float won = Math.Max(0, health.HPMax - health.originHPMax);
        return Math.Clamp((health.HP - won) / health.originHPMax, 0, LifeOf(boss.EnmeyCom.enemyDef!));
    }

    float LifeOf(EnemyDef boss) => Guild!.BossLife.GetValueOrDefault(boss.ID, 1);
}

/// <summary>The roads that main tasks ask for.</summary>
public sealed class GameModeTaskCampaign : GameModeRoad
{
    /// <summary>Null unless such a battle is on.</summary>
    public static GameModeTaskCampaign? Ins => GameManager.ins?.gameModeBase as GameModeTaskCampaign;
}
