using System.Numerics;

namespace Game;

/// <summary>
/// What all fights against another player's heroes have in common: both sides begin at the <see cref="ArenaSpawn"/> and fight by
/// themselves, the camera goes to whoever has struck somebody down, and a fight whose time runs out is lost.
/// </summary>
public abstract class GameModeDuel : GameModeBase
{
    const float FightDistance = 20, SecondsBetweenBars = 1 / 6f;

    float herosHpTotal, enemiesHpTotal, sinceBars;

    public IArenaUI? uiInterface => gameUIInterface as IArenaUI;

    /// <summary>The other side's fighters who still stand.</summary>
    public List<Rival> enemies { get; } = [];

    protected MapInfo Level { get; private set; } = null!;

    /// <summary>The seconds that the fight may take.</summary>
    protected abstract float TimeLimit { get; }

    /// <summary>Whether the player gives orders, rather than watches.</summary>
    protected virtual bool IsSteered => false;

    protected static ArenaSpawn Ground => ArenaSpawn.Ins ?? throw new InvalidOperationException("The scene has no ArenaSpawn");

    static GameEvent Events => GameEvent.Ins!;

    // The player may leave in the moment between the end and its report.
    protected bool IsLeft => Client.Game.MapInfo != Level;

    public static float CalcHpTotal(IEnumerable<CharacterCom> side) => side.Sum(static fighter => Math.Max(fighter.characterHealth.HP, 0));

    public override void OnModeBegin()
    {
        Level = Client.Game.MapInfo!;
        DamageStatis = new();
        gameManager.AreaTime = TimeLimit;
        gameManager.HoldGame(); // until the loading screen has gone
        Events.OnCharacterSpawn += OnCharacterSpawn;
        Events.OnCharacterDead += OnCharacterDead;
        PlayerController.Ins?.Enabled = IsSteered;
        gameManager.AutoUseSkill = !IsSteered;
        CharacterManager.LoadPreloadTeam(Level.LevelData.Enemies.Select(static enemy => enemy.HeroInfo), isEnemy: true);
        SpawnSides();
        FillBars();
        SpawnArtifactSkill();
        SpawnEnemyArtifactSkill();
    }

    public override void OnModeFrame()
    {
        if (gameManager.NotInBattle && HaveMet()) gameManager.NotInBattle = false;
        sinceBars += gameManager.Time.RealDelta;
        if (sinceBars >= SecondsBetweenBars) ShowBars();
    }

    public override void OnLoadFinish() => gameManager.OnStartGame();

    public override void OnStartGame()
    {
        gameManager.gameStarted = true;
        if (!gameManager.gameIsOver) gameManager.ResumeHoldGame();
    }

    public override void PauseGame() => gameManager.IsPaused = true;
    public override void ResumeGame() => gameManager.IsPaused = false;
    public override void OnCloseGame() => gameManager.HoldGame();
    public override void GameWin(CharacterCom? c) => Events.OnOutcome?.Invoke(true);
    public override void GameFail() => Events.OnOutcome?.Invoke(false);

    public override void GameWinDelay()
    {
        if (!IsLeft) Client.Game.GameWin(CampaignInfo.AllStars, true, null);
    }

    public override void GameFailDelay()
    {
        if (!IsLeft) Client.Game.GameFail();
    }

    public override void GameTimeUpDelay()
    {
        if (!IsLeft) Client.Game.GameTimeUp();
    }

    /// <summary>Sets both sides up, with <see cref="SpawnTeams"/> or in a way of the mode's own.</summary>
    protected abstract void SpawnSides();

    /// <summary>Lines two whole teams up against each other.</summary>
    protected void SpawnTeams(TeamInfo team, EnemyDef[] rivals, bool checkHP = false) =>
        LineUp(team.Heros, () => ArenaEnemy.SpawnArenEnemy(Ground.enemySpawn, rivals, checkHP, dropAfterDeath: true));

    /// <summary>
    /// Those who are made first act first in every frame, and so win nine of ten fights between equals: the lot says which side that is.
    /// </summary>
    protected void LineUp(IReadOnlyList<HeroInfo?> heroes, Func<IEnumerable<Rival>> spawnRivals)
    {
        bool areRivalsFirst = BattleRandom.Value < 0.5f;
        if (areRivalsFirst) enemies.AddRange(spawnRivals());
        foreach (var hero in Hero.CreateParty(heroes, Ground.playerSpawn)) SendIn(hero);
        if (!areRivalsFirst) enemies.AddRange(spawnRivals());
    }

    /// <summary>Lets one of the player's heroes run and strike as rivals do, or equal teams wouldn't be equal.</summary>
    protected static void SendIn(CharacterKind fighter)
    {
        fighter.characterAttack.alwaysFinishAttack = true;
        Rival.Charge(fighter.characterControl);
    }

    /// <summary>Takes the life of those in the field as the whole of each side's bar.</summary>
    protected void FillBars()
    {
        herosHpTotal = CalcHpTotal(Hero.Party);
        enemiesHpTotal = CalcHpTotal(enemies);
        ShowBars();
    }

    /// <summary>Whether the sides are near enough for skills and artifacts.</summary>
    protected virtual bool HaveMet() => Hero.CurrentAliveLeader is { } first
        && enemies.Exists(enemy => Vector3.Distance(enemy.Position, first.Position) < FightDistance);

    protected virtual void OnHeroDead(Hero hero)
    {
        if (Hero.CurrentAliveLeader is not { } next) OnSideBeaten(isWon: false, hero);
        else if (hero.isControled) next.SetControled();
    }

    protected virtual void OnArenaEnemyDead(Rival enemy)
    {
        if (enemies.Count == 0) OnSideBeaten(isWon: true, enemy);
    }

    /// <summary>The last of one side has fallen.</summary>
    protected virtual void OnSideBeaten(bool isWon, CharacterCom last)
    {
        if (isWon) gameManager.GameWin(last);
        else gameManager.GameFail();
    }

    /// <summary>Deaths after the end change nothing.</summary>
    protected virtual void OnCharacterDead(Type kind, CharacterCom fallen, CharacterCom? murderer)
    {
        if (gameManager.gameIsOver) return;
        if (fallen is Hero hero) OnHeroDead(hero);
        else if (fallen is Rival rival && enemies.Remove(rival))
        {
            uiInterface?.HeroDied(rival.index, true);
            OnArenaEnemyDead(rival);
        }
        if (murderer != null) Events.OnCameraTarget?.Invoke(murderer, true);
    }

    void OnCharacterSpawn(Type kind, CharacterCom character)
    {
        if (gameManager.holdGame) character.characterState.Hold();
    }

    void ShowBars()
    {
        sinceBars = 0;
        uiInterface?.SetHpLeftMe(Share(Hero.Party, herosHpTotal));
        uiInterface?.SetHpLeftEnemy(Share(enemies, enemiesHpTotal));

        static float Share(IEnumerable<CharacterCom> side, float whole) => whole > 0 ? Math.Min(CalcHpTotal(side) / whole, 1) : 0;
    }
}
