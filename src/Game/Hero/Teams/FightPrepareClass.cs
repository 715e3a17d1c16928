namespace GameClient;

/// <summary>What a team is being prepared for.</summary>
public enum FightPrepareClass
{
    None, Adventure, ArenaDefence, ArenaBattle, Trials, WorldBoss, Conquest, ImmortalTask, Mine, MineDefence, GuildAcross, GuildTask,
    PinnacleArena, ExpTower, MainTaskFight,
}
