/*
 * Plays the tower's floors as real battles, with a team and an artifact fitted to a floor's
 * recommended level, and checks that the floors are neither too hard nor too easy. Fight is the
 * common path: it closes the last map, equips the team, enters the battle and lets it be fought to
 * its end, then hands back whether it was won and the battle itself, from which the kills are
 * read. The sweep test fights nothing and only asks the floor tables.
 */
using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Features;

/// <summary>Whether the tower fits the table "Pace". <c>./test -v ExpTowerPace</c> tells how each floor went.</summary>
public sealed class ExpTowerPaceTests(ITestOutputHelper output) : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static IEnumerable<ExpTowerLevelInfo> Floors => Client.ExpTower.TowerLevels.Values;

    /// <summary>
    /// A floor counts as failed only when two fights in a row are lost; the second isn't fought if
    /// the first is won. The levels of such floors are gathered, so a failure names them.
    /// </summary>
    [Fact]
    public void ATeamThatKeepsPaceBeatsEveryKeeper() => Assert.Empty(
        Floors.Where(floor => !Fight(floor, 0).IsWon && !Fight(floor, 0, 1).IsWon).Select(static floor => floor.Data.Level).ToList());

    [Fact]
    public void ATeamTwentyLevelsBehindBeatsNone() =>
        Assert.Empty(Floors.Where(floor => Fight(floor, 20).IsWon).Select(static floor => floor.Data.Level).ToList());

    [Fact]
    public void TwoRunsOfSuchATeamComeNearTheFloorsMark()
    {
        // The floors have to be open already, so that the fights below are timed runs and not
        // fights with keepers.
        TowerShortcuts.ClimbTo(Floors.Count());
        foreach (var floor in Floors.Where(static floor => floor.Data.Level % 5 == 1))
        {
            var run = Fight(floor, 0).Battle;
            output.WriteLine($"  {run.Kills} kills");
            Assert.True(Driver.AreaTime <= 0, $"The team fell on floor {floor.Data.Level}");
            // Two runs should about fill the floor's mark, give or take 35 percent. With 10
            // experience a kill and a mark of 1000, 50 kills give 2 * 50 * 10 / 1000 = 1; 32 kills
            // would give 0.64 and fail.
            Assert.InRange(2.0 * run.Kills * floor.Data.Exp / floor.Data.maxExp, 0.65, 1.35);
        }
    }

    [Fact]
    public void ASweepOfSuchARunMayBringAllThatTheFloorShowsButWhetstones()
    {
        const int kills = 80;
        var missed =
            from floor in Floors
            from row in floor.towerRewardDatas
            where floor.Data.SweepDraws(kills * floor.Data.Exp, row.enemiesType) == 0
            select row.item.Data.Name;
        Assert.Equal(["磨石"], missed.Distinct());
    }

    (bool IsWon, ExpTowerInfo Battle) Fight(ExpTowerLevelInfo floor, int levelsBehind, int attempt = 0)
    {
        var (battle, level) = (new ExpTowerInfo(floor, false), floor.Data.RecommendLevel - levelsBehind);
        Client.Game.CloseMap();
        TakeArtifactAtPace(level);
        Enter(() => battle.Begin(TeamAtPace(level)));
        // The first argument differs between attempts, so that floor 7 is fought with 7 and then
        // with 107.
        return (FightsOut(floor.Data.Level + 100 * attempt, $"floor {floor.Data.Level} at level {level}", output), battle);
    }
}
