/*
 * Runs a tower battle, either as a run of repeated waves or as one fight with the keeper. Placing
 * the party starts the first SpawnWave after a pause; when the last enemy is gone, OnEnemyGone
 * sends the next wave or wins the keeper's fight. A run ends as a win both when time is up and
 * when the player leaves, so its gains get settled. ChooseStart has to come first, since it sets
 * the roadLine by which enemies are placed.
 */
namespace Game;

/// <summary>A floor of the tower: wave after wave until the time is up, or on a locked floor its keeper alone.</summary>
public sealed class GameModeExpTower : GameModeLevel
{
    const float SecondsBeforeWave = 1, Scatter = 3;
    const string RunBuff = "RadicalBuff_ImmunityDirect";

    DefenseRoadLine roadLine = null!;
    int waveCount;
    /// <summary>
    /// True from the moment a whole wave stands until its last enemy is gone.
    /// </summary>
    bool spawnDone;

    ExpTowerInfo Tower => (ExpTowerInfo)Level;

    /// <summary>A run that is left keeps what it has gathered.</summary>
    public override void Surrender()
    {
        if (Tower.IsRun) gameManager.GameWin(null);
        else base.Surrender();
    }

    public override void KeepWinnings()
    {
        // Nothing is done for a keeper's fight, which has no gathered winnings to settle.
        if (Tower.IsRun) Surrender();
    }

    public override void GameTimeUpDelay()
    {
        if (Tower.IsRun) GameWinDelay();
        else base.GameTimeUpDelay();
    }

    protected override Node? ChooseStart() => DefenseRoadLineManager.Ins is { } places ? (roadLine = places.ChooseRoadLine(0)).Node : null;

    protected override void OnPartyPlaced() => StartRoutine(AfterStory(SecondsBeforeWave, SpawnWave));

    protected override void OnEnemyGone(Enemy enemy)
    {
        // Without spawnDone, a wave whose first enemies fall while others are still being placed
        // would count as beaten.
        if (!spawnDone || Enemy.enemies.Count > 0) return;
        // Cleared at once, so that nothing can start a second wave during the pause.
        spawnDone = false;
        if (Tower.IsRun) StartRoutine(AfterStory(SecondsBeforeWave, SpawnWave));
        else WinAfterStory(enemy);
    }

    void SpawnWave()
    {
        SpawnEnemies();
        uiInterface?.UpdateWave(++waveCount);
        DealWithBoss();
        // The keeper's clock starts when it appears, whereas a run's time goes on through all
        // waves and its buff comes with the first.
        if (!Tower.IsRun) gameManager.ResetTimer();
        else if (waveCount == 1) SpawnBuff();
    }

    // Each stands somewhere near the one before.
    void SpawnEnemies()
    {
        var place = roadLine.Node.WorldPosition;
        // Chosen once, so the whole wave shares one side.
        int side = EnemyPlacing.FreeSide(place);
        foreach (var row in Tower.TowerLevelInfo.GetRandomEnemies())
        {
            var enemy = EnemyPlacing.Create(row, place, Scatter, roadLine.Node.WorldRotation, side);
            enemy.ActiveSelf();
            place = enemy.Position;
            enemy.characterAi.AutoFindPath = true;
            if (SceneObjectManager.Ins?.EnemySpawnEffect is { } effect) Pool.SpawnEffect(effect, place);
        }
        spawnDone = true;
    }

    static void SpawnBuff()
    {
        if (Hero.CurrentAliveLeader is { } user && SceneObjectUtility.LoadSkillFromUpdate(RunBuff) is { } sample)
            SkillBase.SpawnSkill(sample, new([], CharacterUnion.Union_2) { user = user }, false);
    }
}
