using System.Runtime.CompilerServices;
using Engine;
using GameClient;
using OrvPlugin.Cache;

namespace Game.Tests;

/// <summary>
/// Each test begins as on a new computer: nothing is left of what earlier players have set, seen or fetched, and the fights, which have
/// dice of their own, get the test's luck.
/// </summary>
static class FreshStart
{
    const int Usual = 80; // what a computer with five cores can be asked to do

    [ModuleInitializer]
    internal static void Share() => Luck.Begun += static () =>
    {
        BattleRandom.Seed(Luck.Of());
        MapInfo.Chance = Random.Shared;
        Directory.Delete(DataFolder.User, recursive: true);
        Settings.User.Reload();
        CacheFile.RootDir = CommonInfo.CachePath;
        ModConfig.LocalServices = "";
        DeviceLevel.Score = FrameLength.IsSlow ? 0 : Usual; // however many cores these tests run on
    };
}
