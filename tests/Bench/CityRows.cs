using Engine;
using Engine.Tests;
using Game;
using Game.Tests.Ui;
using GameClient;
using GameUI;
using OrvPlugin.Data.Json;
using OrvPlugin.Tests;

namespace Bench;

/// <summary>The avatar walks along the market street among the main screen's buttons, with fourteen other players in sight.</summary>
abstract class DrawnCityRow(string when, string scene) : DrawnRow($"the central city by {when}", Place)
{
    protected override void Open(World world)
    {
        CityRow.Crowd(world, scene);
        while (RegionMap.Of(PortalEnum.ZhuCheng).IsAwaited) world.Step(0);
    }

    protected override void Play(int frame)
    {
        if (frame % 40 == 0) MainMenuGameCamera.Ins!.MoveToTargetPos(new(frame % 80 == 0 ? -9 : 9, 2.15f, 39), false);
    }
}

sealed class DrawnCityByDayRow() : DrawnCityRow("day", UISceneName.SCENE_MENU3D_DAY);

sealed class DrawnCityByNightRow() : DrawnCityRow("night", UISceneName.SCENE_MENU3D_NIGHT);

/// <summary>What it takes to arrive in each region, its map and its first picture included, and what a quiet frame leaves behind.</summary>
sealed class CityRow : Measurement
{
    const int Visitors = 14, QuietFrames = 300;

    public override IEnumerable<Line> Measure() => DrawnFrames.Run(() =>
    {
        WindowSize.Set(1280, 720);
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world);
        Log.InfoEnabled = false;
        world.Get<Drawing>().Quality = Quality.Low;
        List<Line> lines = [.. Client.Scene.Regions.Keys.Select(region => Arrive(world, region))];
        Crowd(world, UISceneName.SCENE_MENU3D_DAY);
        stage.Run(15);
        double bytes = Timing.Median(Enumerable.Range(0, QuietFrames).Select(_ => Allocated(world)));
        lines.Add(new("a quiet frame in the city allocates", $"{bytes:0} B", "", bytes, " B", Goal.AtMost, 0));
        return lines;
    });

    /// <summary>
    /// Loads the central city with twenty residents of high levels. Fourteen stand on the square with their pets, mounts and artifacts, the
    /// others before the temple; as online players do, they stay where they are put.
    /// </summary>
    public static void Crowd(World world, string scene)
    {
        GameUIInterface.LoadScene(scene);
        world.Step(0);
        MainUI.Show();
        MainMenuPlayerManager.MaxShowCount = 20;
        var crowd = MainMenuPlayerManager.Ins!.Get<MainboardPlayers>()!;
        crowd.Enabled = false;
        Client.DataPack.AskQuietly("Player", "GetLeaderBoard", null, null, reply =>
        {
            foreach (var (i, profile) in reply[1].AsArray().Where(static (_, place) => place % 5 == 0).Index())
            {
                profile["Position"] = new JArray { i % 7 * 3000 - 9000, 2150, i < Visitors ? 35_000 + i / 7 * 7000 : -4000 };
                crowd.SpawnPlayer(new(profile.AsObject()) { isOnline = true });
            }
        });
        world.StepUntil(() => crowd.Players.Count > 0, static () => "nobody comes");
    }

    static Line Arrive(World world, PortalEnum region)
    {
        double work = Timing.CostOf(1, () =>
        {
            GameUIInterface.LoadSceneAsync(ModScene.SceneOf(region));
            MainUI.Show();
            for (; Client.Scene.CurrentScene != region || RegionMap.Of(region).IsAwaited; Thread.Sleep(15)) world.Step(0);
            DrawFrame(world);
        }).MainThread;
        return new($"arriving in {region}, on the main thread", Timing.Text(work), "", work, " ms", Goal.AtMost, 1500);
    }

    static double Allocated(World world)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        world.Step(1 / 60f);
        DrawFrame(world);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    public static void DrawFrame(World world)
    {
        Window.BeginFrame();
        world.Get<Drawing>().Draw();
        Window.EndFrame();
    }
}
