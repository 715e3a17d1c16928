using System.Runtime.CompilerServices;
using GameClient;

namespace Game.Tests;

/// <summary>Gives each test's luck to the fights, which have dice of their own.</summary>
static class GameLuck
{
    [ModuleInitializer]
    internal static void Share() => Luck.Begun += static () =>
    {
        BattleRandom.Seed(Luck.Of());
        MapInfo.Chance = Random.Shared;
    };
}
