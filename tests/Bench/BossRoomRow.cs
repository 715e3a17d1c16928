/*
 * Brings up the world boss's room for DrawnRow to measure: it sets a team of five, starts the game
 * and steps the world until the leader is alive and three other players are there.
 */
using Engine;
using Game;
using GameClient;
using OrvPlugin.Tests;

namespace Bench;

/// <summary>The world boss's room under its board, with the player's team and those of three others.</summary>
sealed class BossRoomRow() : DrawnRow("the world boss's room with four teams", Place)
{
    /// <summary>
    /// DrawnRow gives this clock to the stage instead of the system's time, so the hour at which
    /// the bench runs doesn't matter.
    /// </summary>
    protected override TimeProvider Clock { get; } = new TestClock { Time = new(2024, 1, 3, 12, 20, 0) };

    protected override void Open(World world)
    {
        var team = new TeamInfo();
        foreach (int hero in new[] { 8001, 8003, 8004, 8010, 8014 }) team.SetHero(hero, -1);
        BossSceneSelecter.SetBossCGReaded();
        Client.WorldBoss.SetTeam(team, null);
        Client.WorldBoss.GetCurrentField()!.StartGame(null);
        world.StepUntil(static () => GameModeFakeWorldBoss.Ins is { AliveLeader: not null, OtherPlayer.Count: 3 }, static () => "no room");
        world.Run(4);
    }
}
