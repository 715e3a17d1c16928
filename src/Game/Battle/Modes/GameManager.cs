namespace Game;

/// <summary>Drives the battle of its scene: keeps the clocks, holds the fighters, lets it end once, and tells the mode of it all.</summary>
public sealed class GameManager : Component
{
    const string DebugTitle = "Battle";

    Action? unreported;

    /// <summary>The seconds from a win or loss until the mode reports it.</summary>
    public float delayTime = 1;

    /// <summary>What the modes play at the end: how time slows, how the view narrows, and how it darkens after a loss.</summary>
    public Curve? timeScaleCurve, fovCurve, failCurve;
    public float timeScaleTime, fovTime, failCurveTime;

    /// <summary>Whether the party is between fights, and casts nothing.</summary>
    [NotASetting] public bool NotInBattle = true;

    [NotASetting] public bool GameOverOnTimeUp = true;

    /// <summary>Whether the fight has begun. Until then its time stands still, or it would go otherwise after a longer loading.</summary>
    [NotASetting] public bool gameStarted { get; set { field = value; ApplySpeed(); } }

    /// <summary>Whether the player's own team waits to come back, against a boss.</summary>
    [NotASetting] public bool WaitTeamRevive;

    /// <summary>The seconds left for this area.</summary>
    [NotASetting] public float AreaTime = 90;

    /// <summary>Chosen by the kind of battle, unless one is given before the scene begins.</summary>
    [NotASetting] public GameModeBase gameModeBase = null!;

    /// <summary>Sent in each frame in which the clocks ran, and whenever the developers' window is filled.</summary>
    public event Action? update, guiCallback;

    /// <summary>Null outside of battles.</summary>
    public static GameManager? ins { get => field.OrNull(); private set; }

    /// <summary>Whether the area's time is real time, which no boost shortens.</summary>
    public static bool IsOnline { get; set; }

    public GameMode GameMode { get; private set; }
    public float TotalTime { get; private set; }

    /// <summary>The seconds of battle since the area's time began.</summary>
    public float AreaPassed { get; private set; }

    /// <summary>The speed that the player has chosen.</summary>
    public float TimeScale { get; private set; } = 1;

    /// <summary>The battle's speed has one owner: a pause goes before slow motion, and that before what the player has chosen.</summary>
    [NotASetting] public bool IsPaused { get; set { field = value; ApplySpeed(); } }
    [NotASetting] public float? SlowMotion { get; set { field = value; ApplySpeed(); } }

    public bool pauseTime { get; private set; }
    public bool holdGame { get; private set; }
    public bool gameIsOver { get; private set; }

    [NotASetting]
    public bool IsBoostingGame
    {
        get => TimeScale == Client.Game.BoostTimeScale;
        set
        {
            TimeScale = value ? Client.Game.BoostTimeScale : 1;
            ApplySpeed();
        }
    }

    [NotASetting]
    public bool AutoFindPath
    {
        get;
        set => gameModeBase.OnAutoFindPathChange(field = value);
    }

    /// <summary>Whether the heroes fight all by themselves; their walking goes on and off with it.</summary>
    [NotASetting]
    public bool AutoUseSkill
    {
        get;
        set
        {
            gameModeBase.OnAutoUseSkillChange(field = value);
            AutoFindPath = value;
        }
    }

    public void PauseTimer() => pauseTime = true;
    public void ResumeTimer() => pauseTime = false;
    public void ResetTimer()
    {
        AreaTime = Client.Game.TimeLimit;
        AreaPassed = 0;
    }
    public void PauseGame() => gameModeBase.PauseGame();
    public void ResumeGame() => gameModeBase.ResumeGame();
    public void OnLoadFinish() => gameModeBase.OnLoadFinish();

    public void OnStartGame()
    {
        World.AlignFixedSteps(); // loading has taken any number of frames
        gameModeBase.OnStartGame();
    }

    public void OnCloseGame()
    {
        GameEvent.Ins?.OnCloseGame?.Invoke();
        gameModeBase.OnCloseGame();
    }

    /// <summary>Stops the clocks and keeps everybody still.</summary>
    public void HoldGame()
    {
        pauseTime = holdGame = true;
        foreach (var character in CharacterManager.Everybody().ToList()) character.characterState.Hold();
        gameModeBase.HoldGame();
    }

    public void ResumeHoldGame()
    {
        pauseTime = holdGame = false;
        foreach (var character in CharacterManager.Everybody().ToList()) character.characterState.UnHold();
        gameModeBase.ResumeHoldGame();
    }

    /// <param name="c">On whom the win is shown, if on anybody.</param>
    public void GameWin(CharacterCom? c)
    {
        if (!GameOver()) return;
        Cheer(CharacterUnion.Union_2);
        ReportSoon(gameModeBase.GameWinDelay);
        gameModeBase.GameWin(c);
    }

    public void GameFail()
    {
        if (!GameOver()) return;
        Cheer(CharacterUnion.Union_4);
        ReportSoon(gameModeBase.GameFailDelay);
        gameModeBase.GameFail();
    }

    /// <summary>The player is about to be gone: reports at once what is won by now.</summary>
    public void Settle()
    {
        if (gameStarted && !gameIsOver) gameModeBase.KeepWinnings();
        Report();
        Client.Game.SendAgain();
    }

    protected override void OnCreate()
    {
        GameMode = Client.Game.Mode;
        Enabled = GameMode != GameMode.None; // a battle's place may be shown without a battle
        if (!Enabled) return;
        ins = this;
        gameModeBase ??= GameModeBase.ChooseGameMode(GameMode);
        gameModeBase.gameManager = this;
        ApplySpeed();
        World.Get<AppEvents>().Quitting += Settle;
        World.Get<DebugWindows>().Add(DebugTitle, FillDebugWindow);
        gameModeBase.OnModeCreate();
    }

    protected override void OnStart()
    {
        if (Client.Game.Mode == GameMode.None) // left behind the loading screen, while its place was still beginning
        {
            Enabled = false;
            return;
        }
        World.AlignFixedSteps();
        gameModeBase.OnModeBegin();
        Node.Add<LastTouches>();
    }

    protected override void OnFrame()
    {
        gameModeBase.OnModeFrame();
        if (pauseTime) return;
        TotalTime += Time.Delta;
        AreaPassed += Time.Delta;
        AreaTime -= IsOnline ? Time.RealDelta : Time.Delta;
        if (AreaTime <= 0)
        {
            GameTimeUp();
            pauseTime = true;
        }
        update?.Invoke();
    }

    protected override void OnLateFrame() => gameModeBase.OnModeLateFrame();

    protected override void OnDestroy()
    {
        World.Get<AppEvents>().Quitting -= Settle;
        if (!ReferenceEquals(ins, this)) return;
        gameModeBase?.OnModeTeardown();
        World.Get<DebugWindows>().Remove(DebugTitle);
        ins = null;
        IsOnline = false;
        Time.Scale = 1;
    }

    static void Cheer(CharacterUnion winners)
    {
        foreach (var winner in CharacterManager.Everybody(winners)) winner.characterState.animator.SetBool("win", true);
    }

    void ApplySpeed() => Time.Scale = IsPaused ? 0 : SlowMotion ?? (gameStarted ? TimeScale : 0);

    /// <summary>False when it was over already.</summary>
    bool GameOver()
    {
        if (gameIsOver) return false;
        gameIsOver = true;
        SceneAudioController.FadeOutAll();
        HoldGame();
        return true;
    }

    void ReportSoon(Action outcome)
    {
        unreported = outcome;
        After(delayTime, Report);
    }

    void Report()
    {
        var outcome = unreported;
        unreported = null;
        outcome?.Invoke();
    }

    void GameTimeUp()
    {
        if (gameIsOver) return;
        if (GameOverOnTimeUp) GameOver();
        After(0, gameModeBase.GameTimeUpDelay);
        gameModeBase.GameTimeUp();
    }

    void FillDebugWindow()
    {
        guiCallback?.Invoke();
        gameModeBase.OnModeGui();
    }
}

/// <summary>
/// Begins after all whom a battle has brought in, behind the loading screen in a later frame, and does what would hold up the fight.
/// </summary>
sealed class LastTouches : Component
{
    protected override void OnStart()
    {
        World.Get<Navigation>().Prepare();
        Tidying.Settle(compacting: true);
    }
}
