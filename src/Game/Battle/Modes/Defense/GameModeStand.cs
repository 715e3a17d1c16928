namespace Game;

/// <summary>A level in one place: the party stands, and a wave comes when the one before is beaten.</summary>
public abstract class GameModeStand : GameModeLevel
{
    const float SecondsBeforeFirstWave = 0.5f, SecondsBetweenWaves = 1;

    List<Enemy>? enemies; // null unless the wave is complete and is being fought

    public DefenseRoadLine roadLine { get; private set; } = null!;

    /// <summary>Whether each wave has the whole time, or all share it.</summary>
    protected abstract bool TimeStartsOver { get; }

    public override void GameWinDelay()
    {
        if (Hero.currentControledHero is { } hero) GameEvent.Ins!.OnCameraTarget?.Invoke(hero, true);
        base.GameWinDelay();
    }

    public override void OnCloseGame()
    {
        base.OnCloseGame();
        roadLine?.Node.Active = false; // and with it the waves that were to come
    }

    protected override Node? ChooseStart() =>
        DefenseRoadLineManager.Ins is { } places ? (roadLine = places.ChooseRoadLine(Level.LevelData.RoadLine)).Node : null;

    protected override void OnPartyPlaced() => roadLine.Run(AfterStory(SecondsBeforeFirstWave, SpawnWave));

    protected override void OnCharacterSpawn(Type type, CharacterCom character)
    {
        base.OnCharacterSpawn(type, character);
        if (type == typeof(Enemy) && SceneObjectManager.Ins?.EnemySpawnEffect is { } effect) Pool.SpawnEffect(effect, character.Position);
    }

    protected override void OnEnemyGone(Enemy enemy) => EndWaveIfBeaten(enemy);

    void SpawnWave()
    {
        roadLine.Spawn(enemygroups, OnSpawnEnemyFinish);
        uiInterface?.UpdateWave(roadLine.CurrentArea + 1);
        DealWithBoss();
    }

    void OnSpawnEnemyFinish(List<Enemy> placed)
    {
        if (!inGame) return;
        enemies = placed;
        if (TimeStartsOver) gameManager.ResetTimer();
        gameManager.ResumeHoldGame();
        SendWaveEvent(EventEnum.GameScene_StartWave, roadLine.CurrentArea);
        EndWaveIfBeaten(null); // they may all have died while the others came
    }

    void EndWaveIfBeaten(CharacterCom? last)
    {
        if (enemies is null || enemies.Exists(static enemy => enemy.IsAlive)) return;
        enemies = null;
        EndWave(roadLine.CurrentArea);
        if (roadLine.CurrentArea + 1 < enemygroups.Length) roadLine.Run(AfterStory(SecondsBetweenWaves, SpawnWave));
        else WinAfterStory(last);
    }
}

/// <summary>The campaign's defence: each wave has to be beaten in its time.</summary>
public sealed class GameModeDefense : GameModeStand
{
    /// <summary>Null unless such a battle is on.</summary>
    public static GameModeDefense? Ins => GameManager.ins?.gameModeBase as GameModeDefense;

    protected override bool TimeStartsOver => true;
}

/// <summary>The defence that main tasks ask for: who holds out until the time is up has won as well.</summary>
public sealed class GameModeTaskDefense : GameModeStand
{
    /// <summary>Null unless such a battle is on.</summary>
    public static GameModeTaskDefense? Ins => GameManager.ins?.gameModeBase as GameModeTaskDefense;

    protected override bool TimeStartsOver => false;

    public override void GameTimeUpDelay() => GameWinDelay();
}
