/*
 * Plays levels frame by frame and checks what their modes announce, how they end and what the
 * player is left with. The constructor swaps three closing screens for entries in the list heard
 * and adds waves and aborts to it, so the list tells the course of a battle in order. A test
 * enters with Start, which asks the realm, or with Rehearse, which bypasses it; then Until and
 * stage.Run step the world. Between those calls the tests move heroes, turn the clock or kill, and
 * the next step shows what the mode makes of it.
 */
using System.Numerics;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>Levels in their real scenes, from the request that starts them to the result that the realm has counted.</summary>
public sealed class LevelModeTests : IDisposable
{
    /// <summary>
    /// Map ids of the campaign; Stroll and Ambush are run by GameModeCampaign, Hold by
    /// GameModeDefense.
    /// </summary>
    const int Stroll = 1001, Chief = 1003, Hold = 1005, Ambush = 1007;

    readonly Replaced replaced = new();
    readonly SignedInStage stage = new();
    /// <summary>
    /// Holds entries such as "ShowVictory", "StartWave 0" or "Abort 0"; waves count from 0.
    /// </summary>
    readonly List<string> heard = [];

    public LevelModeTests()
    {
        BattleRandom.Seed(Luck.Of());
        foreach (string name in new[] { "ShowVictory", "ShowDefeat", "ShowTimeUp" })
            replaced.Method(typeof(GameUIInterface), name, _ => heard.Add(name));
        // Cuts the prefix off the event's name: GameScene_EndWave of wave 2 is noted as "EndWave
        // 2".
        Client.EventMgr.AddListener((WaveChanged change) => heard.Add($"{change.What.ToString()["GameScene_".Length..]} {change.Wave}"));
        // A win or a loss gets into the list through its screen, so of the endings just the abort
        // is noted here.
        Client.EventMgr.AddListener((BattleEnded end) => { if (end.What == EventEnum.GameScene_Abort) heard.Add($"Abort {end.Stars}"); });
    }

    public void Dispose()
    {
        // The stage goes first, so that the screens are still replaced while it is taken down.
        stage.Dispose();
        replaced.Dispose();
    }

    /// <summary>
    /// The first closing screen, or null as long as there is none; "StartWave" entries don't match
    /// the prefix.
    /// </summary>
    string? Shown => heard.Find(static line => line.StartsWith("Show"));

    [Theory]
    [InlineData(Stroll, typeof(GameModeCampaign), 3)]
    [InlineData(Hold, typeof(GameModeDefense), 4)]
    [InlineData(Ambush, typeof(GameModeCampaign), 2)]
    public void APartyFightsItsWayThroughAndIsPaid(int id, Type mode, int waves)
    {
        // Read before Start, because the gold is compared with what the player had before the
        // level.
        var (level, gold) = (Client.Campaign[id]!, Client.Me.Gold.Amount);
        Start(id, 8003, 8004, 8006, 8025, 8027);
        Assert.IsType(mode, Driver.gameModeBase);
        int loot = level.LevelData.Enemies.Sum(level.GetKillGoldReward);
        Driver.AutoUseSkill = true;
        Until(() => Shown is not null);
        // The sum must match exactly, so the start may cost no gold and each kill must be paid
        // once.
        Assert.Equal(("ShowVictory", 3, gold + loot), (Shown, level.ClearRank, Client.Me.Gold.Amount));
        // For three waves this expects "EndWave 0", "EndWave 1" and "EndWave 2", in this order and
        // without repeats.
        Assert.Equal(Enumerable.Range(0, waves).Select(wave => $"EndWave {wave}"), heard.Where(static line => line.StartsWith("End")));

        // Closing a map in mid-battle announces an abort; after a victory it must not.
        Client.Game.CloseMap();
        Assert.DoesNotContain("Abort 0", heard);
    }

    [Fact]
    public void AGateOpensForTheMarchAndShutsBehindIt()
    {
        Start(Stroll, 8003, 8004, 8006);
        var (mode, gate) = (GameModeCampaign.Ins!, GameModeCampaign.Ins!.roadLine.door[0]);
        // An agent walks just on areas whose bit is in its mask, so a zero here means that the
        // gate bars the hero.
        Assert.All(Hero.Party, hero => Assert.Equal(0, hero.characterControl.agent.AreaMask & gate.Bit));
        Until(() => gate.doors[0].Opened, KillEnemies);
        float left = Driver.AreaTime;
        stage.Run(1);
        // The comparison is exact on purpose: during the march the clock stands still, even after
        // a whole second.
        Assert.True(mode.ForceMoveAfterWave && Driver.NotInBattle && Driver.AreaTime == left);

        // In long frames a runner leaps over the volume behind the gate.
        Hero.Party.Last().Node.WorldPosition = mode.roadLine.roadLineEnemys[1].EnterGether.WorldPosition;
        Until(() => !gate.doors[0].Opened);
        // Once the gate is shut the next area begins with the full limit; the tenth of a second
        // allows for what has already run off.
        Assert.InRange(Driver.AreaTime, Client.Game.TimeLimit - 0.1f, Client.Game.TimeLimit);
        Assert.All(Hero.Party, hero => Assert.Equal(0, hero.characterControl.agent.AreaMask & gate.Bit));
    }

    [Fact]
    public void WhoDrawsBackThroughTheOpenGateAtTheStartIsFollowedButByNoRunaway()
    {
        var level = Client.Campaign[Chief]!;
        // Must be set before Rehearse, which calls InitEnemy on the level. The search for the
        // runaway below needs exactly one foe who counts as IsSanta.
        level.LevelData.EnemyGroups[0].Enemys[^1].Rewards = new() { GoldReward = 1 };
        Rehearse(level, TeamAtPace(29, heroes: [8003]));
        var (leader, road) = (Hero.currentControledHero!, GameModeCampaign.Ins!.roadLine);
        // A single hero waits here for the foes to come, so it gets enough life to outlast their
        // blows.
        leader.characterHealth.ResetLife(1e8f);
        Until(() => Enemy.enemies.Exists(foe => leader.Is(foe.characterAttack.attackTarget)));
        // Back at the spawn, the leader is out of the fight; a foe who then comes within 3 has
        // followed it there.
        leader.Node.WorldPosition = road.spawn.Node.WorldPosition;
        leader.characterState.Hold();
        Until(() => Enemy.enemies.Exists(foe => leader.DistanceTo(foe) < 3));
        var runaway = Enemy.enemies.Single(static foe => foe.enemyDef!.IsSanta);
        // Without the door's bit in its mask the runaway finds no way through the gate, though it
        // stands open for the others.
        Assert.Equal(0, runaway.characterControl.agent.AreaMask & road.IgnoreDoor!.Bit);
    }

    /// <summary>
    /// From three stars one goes if anybody has fallen, no matter whether one or two, and one for a
    /// slow win: 3 - 1 - 1 = 1 in the last case.
    /// </summary>
    [Theory]
    [InlineData(Chief, 0, false, 3)]
    [InlineData(Chief, 1, false, 2)]
    [InlineData(Chief, 2, false, 2)]
    [InlineData(Chief, 0, true, 2)]
    [InlineData(Hold, 0, false, 3)]
    [InlineData(Hold, 1, true, 1)]
    public void FallenHeroesAndASlowWinCostAStarEach(int id, int fallen, bool isSlow, int stars)
    {
        Start(id, 8003, 8004, 8012);
        // Control passes to the next hero at each death, so the loop fells heroes 0, 1 and so on,
        // and the index afterwards equals the number of the fallen.
        for (int i = 0; i < fallen; i++) Kill(Hero.currentControledHero!);
        Assert.Equal(fallen, Hero.currentControledHero!.index);
        Until(() => Shown is not null, () =>
        {
            // Repeated in each frame, because a new area or wave winds the clock up again and
            // would turn the win into a quick one.
            if (isSlow) Driver.AreaTime = Client.Game.StarLimitTime - 1;
            if (!isSlow || !Driver.holdGame) KillEnemies(); // the quick ones kill each as it is seen, while the others are still coming
        });
        // NotHurt goes by deaths and not by wounds: it is expected to be true whenever nobody has
        // fallen, also after a slow win.
        Assert.Equal((stars, fallen == 0), (Client.Campaign[id]!.ClearRank, Client.Game.GameInfo.NotHurt));
    }

    [Theory]
    [InlineData(Stroll, "all fall", "ShowDefeat")]
    [InlineData(Hold, "all fall", "ShowDefeat")]
    [InlineData(Stroll, "time is up", "ShowTimeUp")]
    [InlineData(Hold, "time is up", "ShowTimeUp")]
    [InlineData(Stroll, "gives up in a pause", "ShowDefeat")]
    public void ALossIsReportedOnceAndCostsOnlyTheStart(int id, string how, string screen)
    {
        // Start also wins the levels before this one by shortcut; as the test expects exactly one
        // less at the end, those may cost nothing.
        int stamina = Client.Me.Stamina.NowValue;
        Start(id, 8003, 8004);
        Until(() => heard.Contains("StartWave 0"));
        switch (how)
        {
            // The party is copied first, so that the deaths can't disturb the loop.
            case "all fall": Hero.Party.ToList().ForEach(Kill); break;
            case "time is up": Driver.AreaTime = 0; break;
            default:
                Driver.PauseGame();
                Client.Game.Surrender();
                break;
        }
        stage.Run(0);
        Until(() => Shown is not null, KillEnemies); // too late to win
        // Leaves time for a second screen, which the comparison of the whole list would then
        // reveal.
        stage.Run(3);
        var level = Client.Campaign[id]!;
        Assert.Equal([screen], heard.Where(static line => line.StartsWith("Show")));
        // ClearTime is 1 although the level was lost, so it counts this attempt too, while the
        // rank stays 0.
        Assert.Equal((0, 1, stamina - 1), (level.ClearRank, level.ClearTime, Client.Me.Stamina.NowValue));
    }

    [Theory]
    [InlineData(Ambush)]
    [InlineData(Hold)]
    public void ABattleThatIsLeftStopsAndReportsNothing(int id)
    {
        Start(id, 8003);
        Until(static () => Enemy.enemies.Count > 0);
        Client.Game.CloseMap();
        stage.Run(3);
        // The whole list is compared: no wave may have been announced before the map was closed,
        // and no wave or screen after it.
        Assert.Equal(["Abort 0"], heard);
    }

    [Fact]
    public void AStoryThatHoldsTheBattleDelaysTheWin()
    {
        // Wave 2 is the last of Stroll's three, so the hold begins at the very moment when the win
        // would be due.
        Client.EventMgr.AddListener(static (WaveChanged change) =>
        {
            if (change is { What: EventEnum.GameScene_EndWave, Wave: 2 }) Driver.HoldGame();
        });
        Start(Stroll, 8003);
        Until(() => heard.Contains("EndWave 2"), KillEnemies);
        stage.Run(3);
        Assert.False(Driver.gameIsOver);
        Driver.ResumeHoldGame();
        Until(() => Shown == "ShowVictory");
    }

    [Fact]
    public void EachWaveOfADefenceHasTheWholeTime()
    {
        Start(Hold, 8003, 8004, 8006);
        Until(() => heard.Contains("StartWave 0"));
        float whole = Driver.AreaTime;
        // Halved so that a clock which merely ran on would be far from the whole at the next wave.
        Driver.AreaTime = whole / 2;
        Until(() => heard.Contains("StartWave 1"), KillEnemies);
        // The float makes 1 a tolerance in seconds; an int would be taken as a number of decimals.
        Assert.Equal(whole, Driver.AreaTime, 1f);
    }

    [Fact]
    public void ATasksDefenceHasOneClockAndIsWonByHoldingOut()
    {
        var outcomes = new List<bool>();
        // Witness stands in for the level, so the outcome ends up in the list and isn't reported
        // to the realm.
        Rehearse(new Witness(Client.TaskCampaign.CampaignInfos[300002].Data, outcomes), TeamAtPace(30), GameMode.TaskCampaign);
        Assert.True(GameModeTaskDefense.Ins is not null && GameModeDefense.Ins is null);
        Until(() => heard.Contains("StartWave 0"));
        // The text says that the player wins as soon as the time is up.
        Assert.Contains("时限一到就算赢", stage.Texts());
        Driver.AreaTime = 0.5f;
        // Killing stops with wave 0. The second wave is left alive, so the win must come from the
        // clock running out, and "EndWave 1" must not be heard.
        Until(() => heard.Contains("EndWave 0"), KillEnemies);
        Until(() => outcomes.Count > 0);
        Assert.Equal([true], outcomes);
        Assert.DoesNotContain("EndWave 1", heard);
    }

    [Theory, InlineData(7004), InlineData(15005)]
    public void NobodyAppearsAmidThoseWhoDefendAPlace(int id)
    {
        Rehearse(new HelpMapInfo(Client.Campaign[id]!.Data), TeamAtPace(100));
        var gaps = new List<float>();
        GameEvent.Ins!.OnCharacterSpawn += (type, foe) =>
        {
            // Measures from the newcomer to the nearest hero at the moment of spawning; spawns of
            // another type than Enemy are not counted.
            if (type == typeof(Enemy)) gaps.Add(Hero.Party.Min(hero => Vector3.Distance(hero.Position, foe.Position)));
        };
        Driver.AutoUseSkill = true;
        Until(static () => Driver.gameIsOver);
        // Also keeps the next check from passing on an empty list.
        Assert.Equal(12, gaps.Count);
        Assert.All(gaps, static gap => Assert.InRange(gap, 2, 12));
    }

    [Fact]
    public void TheGuildsBossesKeepTheirWoundsAndTheBeatenStayAway()
    {
        var level = Client.Campaign[201003]!;
        // Inside this test the name hides the constant Chief.
        static EnemyDef Chief(int id) => new() { ID = id, Rank = 1, Rating = 1, Level = 1, BossType = BossType.Elite };
        level.Data.LevelData.EnemyGroups = [new([Chief(9004)]), new([Chief(9008), Chief(9016), Chief(9021)])];
        // Has to come before Rehearse, which sets up the enemies. A life of 0 means beaten, so
        // 9004 leaves the first group empty and 9021 is missing from the second.
        foreach (var (boss, life) in new[] { (9004, 0), (9008, 0.5f), (9016, 0.3f), (9021, 0) }) level.SetBossLife(boss, life);
        Rehearse(level, TeamAtPace(1));
        Until(static () => Boss.bossList.Count > 0 && GameModeCampaign.Ins!.BatchEnemies.Count > 0);
        Assert.Equal([0.5f, 0.3f], Boss.bossList.Select(static boss => MathF.Round(boss.characterHealth.LifeFraction, 3)));

        Until(static () => Boss.bossList[1].Node.Active);
        Kill(Boss.bossList[0]);
        Driver.AreaTime = 0;
        Until(static () => Driver.gameIsOver);
        // Listed as 9004, 9008, 9016, 9021: the killed one drops from 0.5 to 0, the untouched one
        // keeps 0.3.
        Assert.Equal([0, 0, 0.3f, 0], level.BossLife.Values.Select(static life => MathF.Round(life, 3)));
        // Half a life was taken in this battle, shared among four bosses: 0.5 / 4 = 0.125.
        Assert.Equal(0.125f, level.BossDamagePercent, 3);
        Client.Game.CloseMap();
    }

    [Fact]
    public void AFenceThatShutsWhileItOpensEndsWhereItBegan()
    {
        var fence = new Node("Fence").Add<Door_Fence>();
        fence.Open(false);
        stage.Run(fence.time / 2);
        fence.Close();
        // Half open, the fence has sunk by 3; closing must go on from there and not jump to either
        // end.
        Assert.Equal(-3, fence.Node.Position.Y, 3);
        stage.Run(2 * fence.time);
        Assert.Equal(0, fence.Node.Position.Y, 3);
    }

    [Fact]
    public void EggsComeNowAndThenUntilTheyAreStopped()
    {
        Start(Stroll, 8003);
        var (basket, container) = (new Basket(), new EggsContainerBase());
        container.Eggs.Add(new(Client.Skill.Find(907131), 1, 5));
        EggsSpawner.Ins.Init(1, 1.2f, basket, container);
        EggsSpawner.Ins.StartSpawn();
        stage.Run(2.9f);
        EggsSpawner.Ins.StopSpawn();
        stage.Run(2);
        // Two eggs come in the first 2.9 seconds. At that pace another would fall into the two
        // seconds after the stop, and it must not.
        Assert.Equal(2, basket.Count);
    }

    sealed class Basket : List<WorldBossEgg>, IEggsShower
    {
        public void ShowNewEggs(WorldBossEgg egg) => Add(egg);
    }

    /// <summary>
    /// Notes how the battle ended and calls neither the base class nor onDone.
    /// </summary>
    sealed class Witness(MapData data, List<bool> outcomes) : MapInfo(data)
    {
        public override void StartGame(Action<bool>? onDone) { }
        public override void GameWin(Action<bool>? onDone) => outcomes.Add(true);
        public override void GameFail(Action<bool>? onDone) => outcomes.Add(false);
    }
}
