using Game.Tests.Battle;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Game.Tests.Features;

static class ArenaSamples
{
    /// <summary>Both grounds from the charge to the victory.</summary>
    [Sheet]
    static void ArenaFights(Studio studio)
    {
        studio.SignIn();
        foreach (string scene in new[] { "ArenaDay", "ArenaNight" })
        {
            Duels.Rehearse(PlayedLevel.TeamAtPace(42), PlayedLevel.TeamAtPace(38), scene: scene);
            studio.Shoot(scene);
            studio.Run(7);
            studio.Shoot();
        }
        Duels.FightOut();
        studio.Run(4);
        studio.Shoot("won");
    }
}
