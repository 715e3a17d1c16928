/*
 * Takes a picture of a running fight: Enter signs in and starts a campaign level with a team of
 * the given pace, and Skirmish waits for foes before it shoots.
 */
using GameClient;
using GameUI;

namespace Game.Tests.Battle;

static class PlayBoardSheets
{
    /// <summary>A fight under its board, as a player sees it.</summary>
    [Sheet]
    static void Skirmish(Studio studio)
    {
        Enter(studio, 7001, 50);
        PlayedLevel.Until(static () => Enemy.enemies.Count > 0);
        studio.Run(4);
        studio.Shoot("skirmish");
    }

    static void Enter(Studio studio, int mapID, int teamLevel)
    {
        studio.SignIn();
        PlayedLevel.Rehearse(Client.Campaign[mapID]!, PlayedLevel.TeamAtPace(teamLevel));
    }
}
