namespace GameClient;

[Tells(EventEnum.GameScene_Start)]
public sealed record BattleStarted(GameMode Mode, int Level) : Happening;

/// <summary>Without stars when it was lost or left.</summary>
[Tells(EventEnum.GameScene_End, EventEnum.GameScene_Abort)]
public sealed record BattleEnded(GameMode Mode, int Level, int Stars) : Happening;

/// <summary>Begins or is over.</summary>
[Tells(EventEnum.GameScene_StartWave, EventEnum.GameScene_EndWave)]
public sealed record WaveChanged(GameMode Mode, int Level, int Wave, int? TimesPlayed = null) : Happening;

[Tells(EventEnum.GameScene_CreateMonsters)]
public sealed record MonstersCame(GameMode Mode, int Level, int Batch, Node[] Monsters) : Happening;

/// <summary>A listener may add to them.</summary>
[Tells(EventEnum.GameScene_CalcDrop)]
public sealed record DropsRolled(MapInfo Level, List<ItemData> Drops) : Happening;

[Tells(EventEnum.GameScene_KillEnemy)]
public sealed record EnemyBeaten(MapInfo Level, EnemyDef Enemy, GameReward Reward) : Happening;

/// <summary>The player has seen how the battle ended.</summary>
[Tells(EventEnum.UI_GameOver_Win, EventEnum.UI_GameOver_Fail)]
public sealed record ResultShown(GameMode Mode, int Level, int Stars) : Happening;

/// <summary>In the campaign and the trials; sweeping is a start and a win, too.</summary>
[Tells(EventEnum.Game_Campaign_Start, EventEnum.Game_Trial_Start)]
public sealed record LevelStarted(int Level, bool IsSwept) : Happening;

/// <param name="IsBeaten">Whether the enemies are. A guild's raid that is lost comes here, too, since its damage counts.</param>
[Tells(EventEnum.Game_Campaign_Win, EventEnum.Game_Trial_Win)]
public sealed record LevelWon(int Level, int OldStars, int Stars, bool IsSwept, bool UseGem, bool IsBeaten = true) : Happening;

[Tells(EventEnum.Game_Campaign_Fail, EventEnum.Game_Trial_Fail)]
public sealed record LevelLost(int Level) : Happening;

[Tells(EventEnum.Item_SweepTicket_Use)]
public sealed record SweepTicketsUsed(int Item, int Amount, int Level) : Happening;

/// <summary>Against other players, as far as they are told alike.</summary>
[Tells(
    EventEnum.Game_Arena_End, EventEnum.Game_PinnacleArena_End, EventEnum.Game_Conquest_End, EventEnum.Game_AcrossFight_End,
    EventEnum.Glory_GloryEnd)]
public sealed record DuelEnded(bool IsWon) : Happening;

/// <summary>A cut-scene wants a story told.</summary>
[Tells(EventEnum.CG_ShowStoryDialog)]
public sealed record StoryWanted(int Story) : Happening;
