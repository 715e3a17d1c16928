using Game;

namespace GameClient;

public sealed partial class Client
{
    public static ModGame Game => Find<ModGame>();
}

/// <summary>
/// The battle that the player has entered, from the reply to its start until it is left. It sends nothing by itself: the level does
/// (<see cref="GameClient.MapInfo"/>).
/// </summary>
public sealed partial class ModGame : ClientModule
{
    bool isLoading;

    [NotASetting] public GameMode Mode { get; set; }

    /// <summary>The level that is fought; null outside of battles.</summary>
    [NotASetting] public MapInfo? MapInfo { get; set; }
    public MapData? MapData => MapInfo?.Data;
    [NotASetting] public GameInfo GameInfo { get; private set; } = new();

    /// <summary>Whether other players fight the same boss.</summary>
    [NotASetting] public bool IsOnline { get; set; }

    /// <summary>The seconds for each area of this battle, and of battles in general.</summary>
    [NotASetting] public int TimeLimit { get; set; }
    public int DefaultTimeLimit => Client.System.GetMiscValue<int>("Game.TimeLimit");

    /// <summary>A win with fewer seconds left than this costs a star.</summary>
    [NotASetting] public int StarLimitTime { get; set; }

    /// <summary>The other player's artifact.</summary>
    [NotASetting] public ArtifactInfo? EnemyArtifact { get; set; }

    /// <summary>Whether the player doesn't want to be told again that the team has free places.</summary>
    [NotASetting] public bool heroTipShow { get; set; }

    /// <summary>What every level does once its start is granted; anything more it sets before <see cref="StartGame"/>.</summary>
    public void SetUp(MapInfo level, GameMode mode, TeamInfo? team)
    {
        MapInfo = level;
        Mode = mode;
        IsOnline = false;
        GameInfo.Team = team;
    }

    /// <summary>Enters the battle that a level has set up.</summary>
    public void StartGame(string sceneName)
    {
        if (!Begin()) return;
        GameInfo.MakeExtraEffect();
        UI.Interface.EnterGameScene();
        LoadScene(sceneName);
    }

    /// <summary>Enters the opening battle, whose heroes are lent nothing and which has no loading screen of its own.</summary>
    public void StartTutorialGame(string sceneName)
    {
        if (!Begin()) return;
        UI.Interface.ShowPlayBoard();
        LoadScene(sceneName);
    }

    /// <summary>The loading screen has gone.</summary>
    public void OnLoadFinish()
    {
        if (!isLoading) return; // the same screen shows on the way out of a battle
        isLoading = false;
        MapInfo?.OnGameReady();
    }

    /// <summary>Lets the fight begin.</summary>
    public void ActivateGame()
    {
        if (MapInfo is null) return;
        UIInterface.OnLoadFinish();
        Client.EventMgr.Send(new BattleStarted(Mode, MapInfo.Data.MapID));
        if (MapInfo.CanAutoFight && GetAutoFightFunc() is null or { Unlocked: true }) UIInterface.ToggleAutoAttack(IsAutoFight);
    }

    /// <summary>Leaves the battle for a scene; without one for the city.</summary>
    public void CloseGame(string? sceneName)
    {
        CloseMap();
        GameUIInterface.LoadSceneAsync(sceneName ?? Client.Scene.StayScene);
    }

    /// <summary>Leaves the battle for the place from which the player walked into it.</summary>
    public void CloseBossGame() => CloseGame(null);

    /// <summary>Forgets the battle.</summary>
    public void CloseMap()
    {
        MapInfo?.CloseGame();
        GameInfo.ResetAll();
        Forget();
    }

    public override void ResetInfo()
    {
        MapInfo?.LevelData.Release();
        Forget();
        GameInfo = new();
        heroTipShow = false;
        gameSetting = null;
    }

    protected override void OnEnable() => LoadingBar.Finished += OnLoadFinish;
    protected override void OnDisable() => LoadingBar.Finished -= OnLoadFinish;

    bool Begin()
    {
        if (Mode is GameMode.None or GameMode.EvilArena || !Enum.IsDefined(Mode))
        {
            Log.Error($"[Game] There are no battles of mode {Mode}");
            CloseMap();
            return false;
        }
        GameInfo.Reset();
        GameInfo.RecodeNowExp();
        TimeLimit = DefaultTimeLimit;
        isReported = false;
        isLoading = true;
        MapInfo?.PetIsDead = false;
        AudioController.BattleMusic = MapData is { BgMusic: not "" } level ? level.BgMusic : nameof(AudioName.Music_Campaign);
        return true;
    }

    static void LoadScene(string sceneName) => GameUIInterface.LoadSceneAsync(sceneName, static () => UI.Interface.StartGame(null));

    void Forget()
    {
        Mode = GameMode.None;
        MapInfo = null;
        undelivered = null;
        EnemyArtifact = null;
        IsOnline = false;
        isLoading = false;
        TimeLimit = 0;
        StarLimitTime = 0;
        UIInterface.OnCloseGame();
    }
}
