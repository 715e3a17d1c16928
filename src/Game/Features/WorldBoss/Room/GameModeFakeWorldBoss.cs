namespace Game;

/// <summary>The board of a boss's room.</summary>
public interface IWorldBossUI : IGameUI
{
    void ShowBossHP(EnemyDef bossInfo, FakeWorldBossDamageInfo damageinfo);

    /// <summary>The seconds until the player's next hero comes.</summary>
    void ShowWaitingTime(int time);
    void UpdateWaitingTime(int time);
    void CloseWaitingTime();

    /// <summary>The seconds until the whole team may come again.</summary>
    void ShowTeamWaitingTime(int time);
    void UpdateTeamWaitingTime(int time);
    void CloseTeamWaitingTime();

    /// <summary>Whether the player's hero stands where a rock is about to fall.</summary>
    void ShowCircle(bool isInside);
}

/// <summary>
/// The room of the world boss or a guild's. The boss never falls, and nobody wins: the player's heroes come one after the other, again
/// and again, until the field closes or the player leaves. Those of other players are played here too, but their damage counts for nothing.
/// </summary>
public sealed partial class GameModeFakeWorldBoss : GameModeBase
{
    const float mineHeroActDelay = 1, ExtraReach = 2.5f, LeastEggSeconds = 5, MostEggSeconds = 15;

    readonly List<SkillBase> buffs = [];
    bool isClosed;

    /// <summary>Null outside of such rooms.</summary>
    public static GameModeFakeWorldBoss? Ins { get; private set; }

    public IWorldBossUI? uiInterface => gameUIInterface as IWorldBossUI;

    public BossInfo worldBossInfo { get; private set; } = null!;
    public ModBoss mod => worldBossInfo.Mod;
    public EnemyDef bossEnemyDef { get; private set; } = null!;

    /// <summary>Null until the room has been entered.</summary>
    public FakeWorldBoss? Boss { get; private set; }

    public OwnBossPlayer MinePlayer { get; private set; } = null!;

    public override CharacterCom? AliveLeader => MinePlayer?.GetAliveCharacter();

    public override void OnModeCreate()
    {
        Ins = this;
        GameManager.IsOnline = false;
        worldBossInfo = (BossInfo)Client.Game.MapInfo!;
    }

    public override void OnModeBegin()
    {
        OnStartGame(); // the room doesn't wait for the loading screen
        CharacterSkill.extraSkillUseDistance = CharacterAttack.extraAttackDistance = ExtraReach;
        GameEvent.Ins!.OnCharacterDead += OnCharacterDead;
        gameManager.AreaTime = worldBossInfo.TimeBeforeClose;
        var team = Client.Game.GameInfo.Team!.Heros;
        bossEnemyDef = worldBossInfo.LevelData.Enemies.First();
        CharacterManager.LoadPreloadTeam([bossEnemyDef.HeroInfo, .. team], isEnemy: false);
        MinePlayer = new(this, team.ConvertAll(static hero => new List<HeroInfo?> { hero }));
        SendEnterRoomMessage(team);
        UIInterface.ToggleAutoAttack(true);
    }

    public override void OnLoadFinish() => OnStartGame();

    public override void OnStartGame()
    {
        if (isClosed) return;
        gameManager.gameStarted = true;
        gameManager.NotInBattle = false;
        gameManager.ResumeHoldGame();
    }

    // Slow frames and a window in the background make the battle's own clock lose time.
    public override void OnModeFrame()
    {
        if (!isClosed) gameManager.AreaTime = MathF.Min(gameManager.AreaTime, worldBossInfo.TimeBeforeClose);
    }

    public override void KeepWinnings() => Close();

    public override void GameTimeUp()
    {
        uiInterface?.ShowPlayUi(false);
        Close();
    }

    public override void GameTimeUpDelay()
    {
        if (Client.Game.MapInfo == worldBossInfo) Client.Game.GameTimeUp();
    }

    public override void OnCloseGame()
    {
        Close();
        gameManager.HoldGame();
    }

    public override void OnModeTeardown()
    {
        CharacterSkill.extraSkillUseDistance = CharacterAttack.extraAttackDistance = 0;
        Ins = null;
    }

    /// <summary>Lets the buffs work that went into this attempt, and no others.</summary>
    public void UpdateWorldBossBuffs()
    {
        foreach (var skill in buffs) skill.Despawn();
        buffs.Clear();
        foreach (var buff in worldBossInfo.ActiveBuffList)
            if (CharacterManager.GetPreloadSkill(buff.Skill.Data.Prefab) is { } sample)
                buffs.Add(SpawnWithoutUser(buff.Skill, SideOf(sample))!);
    }

    public void InitBossEgg()
    {
        if (gameUIInterface is not IEggsShower board) return;
        EggsSpawner.Ins.Init(LeastEggSeconds, MostEggSeconds, board, new WorldBossEggsContainer());
        EggsSpawner.Ins.StartSpawn();
    }

    /// <summary>On whom a buff or an egg works.</summary>
    public static CharacterUnion SideOf(SkillBase skill) =>
        skill.affectUnionType == AffectUnionType.Enemy ? CharacterUnion.WorldBoss : CharacterUnion.Union_2;

    void SpawnCharacters(JArray present)
    {
        Boss = WorldBossRoadLine.Ins!.CreateBoss(bossEnemyDef);
        uiInterface?.ShowBossHP(bossEnemyDef, Boss.DamageInfo);
        SpawnOthers(present);
        gameManager.After(mineHeroActDelay, () =>
        {
            if (isClosed) return;
            MinePlayer.TrySpawnNextTeam(false);
            UpdateWorldBossBuffs();
            SpawnArtifactSkill();
            InitBossEgg();
        });
    }

    static void PutCamera()
    {
        MainUICameraFade.instance?.FadeIn(Color.Black, mineHeroActDelay);
        MoxCamera.Instance?.Enabled = false;
        if (GameModeWorldBossCamera.Ins is not { } camera) return;
        camera.target ??= WorldBossRoadLine.Ins!.CameraTarget;
        camera.Enabled = true;
        camera.InitCameraPos();
    }

    void OnCharacterDead(Type kind, CharacterCom fallen, CharacterCom? murderer)
    {
        if (isClosed) return;
        if (kind == typeof(Hero)) MinePlayer.OnHeroDead();
        else if (kind == typeof(WorldBossOtherHero))
            OtherPlayer.GetValueOrDefault(fallen.Get<WorldBossOtherHero>()!.PlayerId)?.OnHeroDead();
    }

    // Once, whether the time is up first or the player leaves first.
    void Close()
    {
        if (isClosed) return;
        isClosed = true;
        EggsSpawner.Ins.StopSpawn();
        MinePlayer?.OnGameOver();
        LeaveRoom();
    }
}
