namespace Game;

/// <summary>The rules of one kind of battle: who comes when, and what wins it. <see cref="GameManager"/> calls all of this.</summary>
public abstract partial class GameModeBase
{
    /// <summary>The board of the present battle, which puts itself here; null without one.</summary>
    public static IGameUI? gameUIInterface { get => field is Thing { IsDestroyed: true } ? null : field; set; }

    public GameManager gameManager { get; internal set; } = null!;

    /// <summary>Made by the mode when it begins, if it counts damage.</summary>
    public DamageStatis? DamageStatis { get; protected set; }

    /// <summary>Whether the party is led on to the next area, and takes no orders.</summary>
    public bool ForceMoveAfterWave { get; set; }

    /// <summary>Sent by modes in which whole teams follow each other, before the next ones are made.</summary>
    public Action? OnSpawnNextWave { get; set; }

    /// <summary>What all cooldowns are multiplied with.</summary>
    public virtual float SkillCdReduce => 1;

    /// <summary>The first of the player's own who still stands.</summary>
    public virtual CharacterCom? AliveLeader => Hero.CurrentAliveLeader;

    static bool IsDefended => Client.Game.MapData is CampaignData { LevelMode: not LevelMode.Normal };

    public static GameModeBase ChooseGameMode(GameMode mode) => mode switch
    {
        GameMode.Campaign => IsDefended ? new GameModeDefense() : new GameModeCampaign(),
        GameMode.TaskCampaign => IsDefended ? new GameModeTaskDefense() : new GameModeTaskCampaign(),
        GameMode.PinnacleArena => new GameModePinnacleArena(),
        GameMode.Tutorial => new GameModeTutorial(),
        GameMode.Trial => new GameModeCampaign(),
        GameMode.ExpTower => new GameModeExpTower(),
        GameMode.WorldBoss or GameMode.GuildBoss => new GameModeFakeWorldBoss(),
        GameMode.Conquest => new GameModeConquest(),
        GameMode.Arena or GameMode.Mine or GameMode.GuildAcross => new GameModeArena(),
        GameMode.Glory => new GameModeGlory(),
        _ => throw new NotSupportedException($"There are no rules for battles of mode {mode}"),
    };

    /// <summary>Runs steps for as long as the scene is there.</summary>
    public Routine StartRoutine(IEnumerator<Wait> routine) => gameManager.Run(routine);

    /// <summary>While the scene is being built; what stands later in it isn't at work yet.</summary>
    public virtual void OnModeCreate() { }

    /// <summary>Before the first frame, with the whole scene at work.</summary>
    public virtual void OnModeBegin() { }

    public virtual void OnModeGui() { }
    public virtual void OnModeFrame() { }
    public virtual void OnModeLateFrame() { }
    public virtual void OnModeTeardown() { }

    /// <summary>The loading screen has gone.</summary>
    public virtual void OnLoadFinish() { }

    public virtual void OnStartGame() { }
    public virtual void HoldGame() { }
    public virtual void ResumeHoldGame() { }
    public virtual void PauseGame() { }
    public virtual void ResumeGame() { }
    public virtual void OnCloseGame() { }

    /// <summary>The player gives up.</summary>
    public virtual void Surrender() => gameManager.GameFail();

    /// <summary>The player is about to be gone: ends the battle if something has been won that only its end brings.</summary>
    public virtual void KeepWinnings() { }

    public virtual void OnAutoFindPathChange(bool on)
    {
        foreach (var hero in Hero.Party) hero.characterAi.AutoFindPath = on;
    }

    public virtual void OnAutoUseSkillChange(bool on)
    {
        foreach (var hero in Hero.Party)
        {
            hero.characterAi.AutoUseSkill = on;
            if (on) hero.characterSkill.ForgetWishedPlace();
        }
    }

    /// <summary>A boss of this number has died; the battle has heard of its death already.</summary>
    public virtual void OnTeamCampaignKillBoss(int id) { }

    /// <summary>The battle is over; at most one of the three is called.</summary>
    public virtual void GameWin(CharacterCom? c) { }
    public virtual void GameFail() { }
    public virtual void GameTimeUp() { }

    /// <summary>A moment later, when a mode reports the end to <see cref="ModGame"/>.</summary>
    public virtual void GameWinDelay() { }
    public virtual void GameFailDelay() { }
    public virtual void GameTimeUpDelay() { }
}
