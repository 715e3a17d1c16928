namespace Game;

/// <summary>
/// What all modes have in common in which the player's party meets a level's waves: it is set up and steered, kills bring loot,
/// bosses have their bar, and the end has its stars. A mode says where the party stands and how the waves come.
/// </summary>
public abstract partial class GameModeLevel : GameModeBase
{
    /// <summary>The board, if it is one for levels.</summary>
    public ICampaignUI? uiInterface => gameUIInterface as ICampaignUI;

    /// <summary>Whether the battle has begun and has neither ended nor been left.</summary>
    public bool inGame { get; private set; }

    protected MapInfo Level { get; private set; } = null!;
    protected EnemyGroup[] enemygroups { get; private set; } = [];

    static GameEvent Events => GameEvent.Ins!;

    public override void OnModeBegin()
    {
        Level = Client.Game.MapInfo!;
        DamageStatis = new();
        gameManager.ResetTimer();
        gameManager.PauseTimer(); // until the loading screen has gone
        enemygroups = ChooseWaves();
        if (enemygroups.Length == 0 || ChooseStart() is not { } start)
        {
            Refuse();
            return;
        }
        inGame = true;
        Events.OnCharacterSpawn += OnCharacterSpawn;
        Events.OnCharacterDead += OnCharacterDead;
        Events.OnSkillPrepare += OnSkillPrepare;
        Client.Game.GameInfo.HasUnusedSkills = true;
        PreloadEnemies();
        Hero.CreateParty(Client.Game.GameInfo.Team!.Heros, start);
        MoxCamera.Instance?.SetAngleY(enemygroups[0].Camera, false);
        Events.OnCameraTarget?.Invoke(Hero.currentControledHero!, false);
        SpawnLevelBuffs();
        OnPartyPlaced();
        SpawnArtifactSkill();
    }

    public override void OnLoadFinish() => gameManager.OnStartGame();

    public override void OnStartGame()
    {
        gameManager.gameStarted = true;
        gameManager.ResumeHoldGame();
    }

    public override void OnModeFrame()
    {
        if (!inGame || !gameManager.NotInBattle) return;
        foreach (var hero in Hero.HeroList) hero?.characterBuff.RemoveDebuff();
    }

    public override void PauseGame() => gameManager.IsPaused = true;
    public override void ResumeGame() => gameManager.IsPaused = false;

    /// <summary>Pauses for so many real seconds.</summary>
    public void PauseGameAutoResume(float time)
    {
        PauseGame();
        gameManager.AfterReal(time, ResumeGame);
    }

    // The scene stays until the next one is loaded, but its level is gone.
    public override void OnCloseGame()
    {
        inGame = false;
        gameManager.HoldGame();
    }

    protected virtual EnemyGroup[] ChooseWaves() => Level.LevelData.EnemyGroups;

    /// <summary>Where the party begins; null when the scene has no place for this level.</summary>
    protected abstract Node? ChooseStart();

    protected abstract void OnPartyPlaced();

    /// <summary>An enemy has died, and its loot has been given.</summary>
    protected abstract void OnEnemyGone(Enemy enemy);

    /// <summary>Who comes while the battle is held is held too.</summary>
    protected virtual void OnCharacterSpawn(Type type, CharacterCom character)
    {
        if (gameManager.holdGame) character.characterState.Hold();
    }

    /// <summary>Shows the bar of the first boss who lives, or none.</summary>
    protected virtual void DealWithBoss()
    {
        if (Boss.bossList.Find(static boss => boss.IsAlive) is not { } boss) uiInterface?.HideBossHP();
        else uiInterface?.ShowBossHP(boss.EnmeyCom.enemyDef!, boss.characterHealth);
    }

    /// <summary>Tells scripts that a wave has begun or ended; in the campaign also how often the level has been played.</summary>
    protected void SendWaveEvent(EventEnum what, int wave)
    {
        int? timesPlayed = (Level as CampaignInfo)?.ClearTime;
        Client.EventMgr.Send(new WaveChanged(gameManager.GameMode, Level.Data.MapID, wave, timesPlayed) { What = what });
    }

    /// <summary>Does something some seconds after the story has been told, unless the battle is over by then.</summary>
    protected IEnumerator<Wait> AfterStory(float seconds, Action action)
    {
        while (gameManager.holdGame || !gameManager.gameStarted) yield return Wait.Frame;
        gameManager.NotInBattle = false;
        yield return Wait.Seconds(seconds);
        if (inGame) action();
    }

    /// <summary>Stops the area's clock, and the party's skills with it.</summary>
    protected void EndWave(int wave)
    {
        gameManager.PauseTimer();
        gameManager.NotInBattle = true;
        foreach (var hero in Hero.Party) hero.characterSkill.ForgetWishes(); // they were meant for this wave
        SendWaveEvent(EventEnum.GameScene_EndWave, wave);
    }

    static void OnSkillPrepare(CharacterCom caster, SkillUseInfo use, CharacterSkillSlot slot)
    {
        if (slot.controlByPlayer && caster.characterState.union == CharacterUnion.Union_2) Client.Game.GameInfo.HasUnusedSkills = false;
    }

    void Refuse()
    {
        Log.Error($"[Game] Level {Level.Data.MapID} has no waves, or scene {Level.Data.SceneName} has no room for them");
        gameManager.PauseTimer();
        gameManager.After(0, static () => UI.Interface.ExitGame(UIBackType.Back));
    }

    void PreloadEnemies() => CharacterManager.LoadPreloadTeam(
        enemygroups.Where(static group => !group.Finished).SelectMany(static group => group.Enemys).Select(static enemy => enemy.HeroInfo),
        isEnemy: true);

    void SpawnLevelBuffs()
    {
        const CharacterUnion party = CharacterUnion.Union_2;
        foreach (var skill in Level.Data.LevelBuff)
            if (SceneObjectUtility.LoadSkillFromUpdate(skill.Data.Prefab) is { } sample)
                SpawnWithoutUser(skill, sample.affectUnionType == AffectUnionType.Enemy ? ~party : party);
    }
}
