namespace GameClient
{
    /// <summary>What a team is being prepared for.</summary>
    public enum FightPrepareClass
    {
        None, Adventure, ArenaDefence, ArenaBattle, Trials, WorldBoss, Conquest, ImmortalTask, Mine, MineDefence, GuildAcross, GuildTask,
        PinnacleArena, ExpTower, MainTaskFight,
    }
}

namespace GameUI
{
    /// <summary>The screen on which players put a team together.</summary>
    public sealed partial class FightPrepareBoard
    {
        /// <summary>What it was opened for last; stays after it has closed.</summary>
        public static GameClient.FightPrepareClass FightClass { get; set; }
    }
}
