namespace Game;

/// <summary>One team against another until one is down: in the arena, at a mine, and between guilds.</summary>
public sealed class GameModeArena : GameModeDuel
{
    public static GameModeArena? Ins => GameManager.ins?.gameModeBase as GameModeArena;

    protected override float TimeLimit => Client.Arena.TimeLimit;

    protected override void SpawnSides()
    {
        SpawnTeams(Client.Game.GameInfo.Team!, Level.LevelData.EnemyGroups[0].Enemys);
        SpawnRadicalBuff(GameMode.Arena);
    }
}
