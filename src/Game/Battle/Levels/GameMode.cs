namespace GameClient;

/// <summary>The kinds of battles. Tables, scripts and saved switches know these numbers.</summary>
public enum GameMode
{
    None = 0, Campaign = 1, Trial = 2, Arena = 3, WorldBoss = 5, Conquest = 6, Tutorial = 7, GuildBoss = 8, Glory = 9, EvilArena = 10,
    GuildAcross = 11, Mine = 12, PinnacleArena = 13, ExpTower = 14, TaskCampaign = 15,
}

/// <summary>How a level is fought: along a road, or in one place against waves.</summary>
public enum LevelMode { Normal = 1, Survive = 2 }
