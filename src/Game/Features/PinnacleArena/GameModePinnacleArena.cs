namespace Game;

/// <summary>The board of a match of several bouts.</summary>
public interface IPinnacleArenaUI : IArenaUI
{
    /// <summary>A bout has ended and the field is empty; the one of this number follows.</summary>
    void WaveFinish(int wave, bool isWin);

    void SetWinCount(int myWin, int enemyWin);
}

/// <summary>Each of the player's teams meets the rival's of the same number, one pair after the other; the most bouts win.</summary>
public sealed class GameModePinnacleArena : GameModeDuel
{
    public const float CdReduce = 0.5f;

    const float SecondsBetweenWaves = 0.5f;

    /// <summary>Whether the field is being cleared; what happens meanwhile decides nothing.</summary>
    bool inClearWave;

    public static GameModePinnacleArena? Ins => GameManager.ins?.gameModeBase as GameModePinnacleArena;

    /// <summary>The bout that is on, from 1.</summary>
    public int nowWave => Match.resultDetail.Count + 1;

    public override float SkillCdReduce => CdReduce;
    protected override float TimeLimit => Client.Game.TimeLimit;

    PinnacleArenaInfo Match => (PinnacleArenaInfo)Level;
    IPinnacleArenaUI? Board => gameUIInterface as IPinnacleArenaUI;
    int Waves => Level.LevelData.EnemyGroups.Length;
    bool IsWon => Match.MyWins > Waves / 2;

    /// <summary>Whether the bouts that are left can change nothing.</summary>
    bool IsDecided => IsWon || Waves - Match.EnemyWins <= Waves / 2;

    public override void OnModeFrame()
    {
        if (!inClearWave) base.OnModeFrame();
    }

    /// <summary>Whoever has won most bouts only spares everybody the rest.</summary>
    public override void Surrender()
    {
        if (IsWon) gameManager.GameWin(null);
        else base.Surrender();
    }

    public override void KeepWinnings()
    {
        if (IsWon) gameManager.GameWin(null);
    }

    public override void GameTimeUp() => StartNextWave(isWin: false, null);
    public override void GameTimeUpDelay() { }

    protected override void SpawnSides()
    {
        gameManager.GameOverOnTimeUp = false;
        Board?.SetWinCount(0, 0);
        CharacterManager.LoadPreloadTeam(Match.BattleTeam.Values.SelectMany(static team => team.Heros), isEnemy: false);
        SpawnWave();
    }

    protected override bool HaveMet() => Hero.CurrentAliveLeader is { } first
        && enemies.Exists(enemy => first.characterAttack.Reaches(enemy) || enemy.characterAttack.Reaches(first));

    protected override void OnSideBeaten(bool isWon, CharacterCom last) => StartNextWave(isWon, last);

    protected override void OnCharacterDead(Type kind, CharacterCom fallen, CharacterCom? murderer)
    {
        if (!inClearWave) base.OnCharacterDead(kind, fallen, murderer);
    }

    // A side that has nobody for a bout loses it without a fight.
    void SpawnWave()
    {
        var rivals = Level.LevelData.EnemyGroups[nowWave - 1].Enemys;
        if (rivals is [] || !Match.BattleTeam.TryGetValue(nowWave, out var team)) StartNextWave(isWin: rivals is [], null);
        else SpawnTeams(team, rivals);
    }

    void StartNextWave(bool isWin, CharacterCom? finalCom)
    {
        if (inClearWave || gameManager.gameIsOver) return;
        Match.resultDetail.Add(isWin);
        Board?.SetWinCount(Match.MyWins, Match.EnemyWins);
        if (nowWave <= Waves && !(IsDecided && Client.Game.IsAutoSettlement)) ChangeWave(isWin);
        else if (IsWon) gameManager.GameWin(finalCom);
        else gameManager.GameFail();
    }

    void ChangeWave(bool isWin)
    {
        inClearWave = true;
        gameManager.PauseTimer();
        StartRoutine(Steps());

        IEnumerator<Wait> Steps()
        {
            yield return Wait.Frame; // the blow that has ended the bout is still being dealt
            yield return Wait.Until(() => gameManager.gameStarted);
            ClearField();
            Board?.WaveFinish(nowWave, isWin);
            yield return Wait.Seconds(SecondsBetweenWaves);
            if (gameManager.gameIsOver || IsLeft) yield break; // given up meanwhile
            inClearWave = false;
            gameManager.ResetTimer();
            gameManager.ResumeTimer();
            SpawnWave();
            FillBars();
        }
    }

    // The fallen too, and all skills: nothing of one bout reaches into the next.
    void ClearField()
    {
        List<CharacterKind> everybody = [.. ArenaEnemy.arenaEnemies.OfType<Rival>(), .. Hero.Party];
        foreach (var fighter in everybody) fighter.characterHealth.Withdraw();
        OnSpawnNextWave?.Invoke();
        foreach (var fighter in everybody) fighter.Node.Destroy();
        enemies.Clear();
    }
}
