using Engine;
using Game;
using Game.Tests.Ui;
using GameClient;

namespace Bench;

/// <summary>
/// A level of the campaign under its board, in which five heroes stand against fifteen, none of whom falls.
/// <c>SCENE=BattleSnow ./bench DrawnLevel</c> moves it to another land.
/// </summary>
sealed class DrawnLevelRow() : DrawnRow("a level with twenty figures and its board", Place)
{
    protected override void Open(World world)
    {
        var level = Client.Campaign[1005]!.Data;
        if (Environment.GetEnvironmentVariable("SCENE") is { } scene) level.SceneName = scene;
        level.LevelData.EnemyGroups = [new(level.LevelData.Enemies.Concat(level.LevelData.Enemies).Take(15).Select(Copy)) { Camera = 180 }];
        level.AttrFactor = level.AttrFactor with { Life = 1000, PAttack = 0.01f, MAttack = 0.01f };
        LevelRow.Enter(world, level);
        world.Run(4);

        static EnemyDef Copy(EnemyDef enemy) => new(enemy);
    }
}

/// <summary>What it takes to enter a level, and what twenty battles in a row leave behind.</summary>
sealed class LevelRow : Measurement
{
    const int Battles = 20, Seconds = 15;

    /// <summary>Starts a level without the realm, on automatic; gives the milliseconds of work until its first frame.</summary>
    public static double Enter(World world, CampaignData data)
    {
        var (level, team, last) = (new HelpMapInfo(data), new TeamInfo(), GameManager.ins);
        foreach (int hero in new[] { 8001, 8003, 8004, 8010, 8014 }) team.SetHero(hero, -1);
        Client.Game.CloseMap();
        double work = Timing.Work(() =>
        {
            level.InitEnemy();
            Client.Game.SetUp(level, GameMode.Campaign, team);
            Client.Game.StartGame(data.SceneName);
        });
        while (GameManager.ins is not { TotalTime: > 0 } now || now == last)
        {
            work += Timing.Work(() => world.Step(1 / 60f));
            Thread.Sleep(1); // the scene is read on another thread
        }
        GameManager.ins.AutoUseSkill = true;
        return work;
    }

    public override IEnumerable<Line> Measure()
    {
        var world = new World();
        using var stage = new SignedInStage(Account.Tester, world);
        Log.InfoEnabled = false;
        var (starts, memory) = (new List<double>(), new List<double>());
        for (int battle = 0; battle < Battles; battle++)
        {
            starts.Add(Enter(world, Client.Campaign[1003]!.Data));
            stage.Run(Seconds);
            memory.Add(GC.GetTotalMemory(true) / 1e6);
        }
        double usual = Timing.Median(starts);
        return
        [
            new("the work of entering the first level", Timing.Text(starts[0]), "", starts[0], " ms", Goal.AtMost, 1000),
            new("  and a later one", Timing.Text(usual), "", usual, " ms", Goal.AtMost, 1000),
            new("memory after twenty battles, beyond the second", $"{memory[^1]:0.0} MB", "", memory[^1] - memory[1], " MB",
                Goal.AtMost, 1),
        ];
    }
}
