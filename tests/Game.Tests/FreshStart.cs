using System.Runtime.CompilerServices;
using OrvPlugin.Cache;
using OrvPlugin.Http;
using OrvPlugin.Security;

namespace Game.Tests;

/// <summary>Each test begins as on a new computer, one that is neither strong nor weak, and whose browser shows nothing.</summary>
static class FreshStart
{
    const int Usual = 80; // what a computer with five cores can be asked to do

    [ModuleInitializer]
    internal static void Share()
    {
        if (OperatingSystem.IsLinux()) ReplaceBrowser();
        Luck.Begun += static () =>
        {
            SeedFights(Luck.Of());
            ModConfig.LocalServices = OwnServices.Address;
            DeviceLevel.Score = FrameLength.IsSlow ? 0 : Usual;
            Tidying.IsOn = false; // it would take a tenth of all time
            Shell.TimeUtil.Clock = null; // the casual games' goes by that of the device again
            ForgetPlayers();
            SameFrames.BeginAnew();
            Recorder.BeginTest();
        };
    }

    /// <summary>Fights and their spoils have dice of their own.</summary>
    public static void SeedFights(int luck)
    {
        BattleRandom.Seed(luck);
        MapInfo.Chance = new(luck);
    }

    /// <summary>
    /// Leaves nothing of what earlier players have set, seen or fetched on this computer. The next one has the same number.
    /// </summary>
    public static void ForgetPlayers()
    {
        Directory.Delete(DataFolder.User, recursive: true);
        Settings.User.Reload();
        SettingsAES.Use(new TestSettings(), new byte[32]);
        CacheFile.RootDir = CommonInfo.CachePath;
    }

    static void ReplaceBrowser()
    {
        string folder = Directory.CreateTempSubdirectory("browser").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, true);
        File.CreateSymbolicLink(Path.Combine(folder, "xdg-open"), "/bin/true");
        Environment.SetEnvironmentVariable("PATH", $"{folder}:{Environment.GetEnvironmentVariable("PATH")}");
    }
}
