using System.Runtime.CompilerServices;
using GameClient;
using Realm;

namespace Game.Tests;

/// <summary>Gives each test's luck to what has dice of its own: the realms that are started, and fights.</summary>
static class GameLuck
{
    [ModuleInitializer]
    internal static void Share()
    {
        RealmOptions.UsualSeed = Luck.Of();
        Luck.Begun += static () =>
        {
            BattleRandom.Seed(Luck.Of());
            MapInfo.Chance = Random.Shared;
        };
    }
}
