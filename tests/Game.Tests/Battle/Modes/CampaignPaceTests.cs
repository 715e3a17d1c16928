using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>
/// Whether the campaign's strength fits the table "Pace", on automatic. <c>./test -v CampaignPace</c> tells how each level went:
/// look at that after changing a curve, a formula or the skills.
/// </summary>
[Long]
public sealed class CampaignPaceTests(ITestOutputHelper output) : IDisposable
{
    const int Behind = 15, FirstChapters = 5; // which let everybody pass who follows the finger, however little they have grown
    const int Daily = 53, Ahead = 2; // from this level on the story takes a step a day, and players come so many levels later
    const double Surprises = 0.05; // the levels are as hard as such a team can bear, so that some are lost at first
    const int TestingChapter = 10; // where chiefs begin to ask for more than that: a steady player is a little ahead by then
    const double Tests = 0.25; // so many of those chiefs may beat a team that isn't

    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    static List<ChapterData> Chapters => Client.Campaign.GetAllChapters(CampaignType.Normal);

    [Fact]
    public void ATeamThatKeepsPaceWinsNearlyEveryLevel()
    {
        var road = Chapters.SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data);
        CampaignData[] levels = [.. road, .. Client.TaskCampaign.CampaignInfos.Values.Select(static battle => battle.Data)];
        var lost = levels.ToLookup(IsTest, level => Wins(level, UsualLevel(level)) ? 0 : level.MapID);
        foreach (var (isTest, most) in new[] { (false, Surprises), (true, Tests) })
            Assert.True(lost[isTest].Count(static id => id > 0) <= most * lost[isTest].Count(),
                $"Lost are {string.Join(" ", lost[isTest].Where(static id => id > 0))}");
    }

    /// <summary>Who has come to some players: each has a lead and somebody who heals.</summary>
    [Theory]
    [InlineData(8001, 8002, 8012, 8010, 8021), InlineData(8001, 8002, 8009, 8017, 8022), InlineData(8002, 8005, 8008, 8016, 8028)]
    public void WhoeverTheAltarHasSentBeatsTheLateChiefs(params int[] heroes)
    {
        var chiefs = Chapters.SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data).Where(IsTest);
        Assert.InRange(chiefs.Count(level => !Wins(level, UsualLevel(level), heroes)), 0, 2);
    }

    /// <summary>Luck lets such a team win now and then, but not time and again.</summary>
    [Fact]
    public void ATeamFarBehindLosesToTheChaptersChief()
    {
        const int InARow = 4;
        var chiefs = Chapters.Skip(FirstChapters).Select(static chapter => chapter.LastCampaign!.Data);
        Assert.Empty(chiefs.Where(WinsTimeAndAgain).Select(static level => level.MapID).ToList());

        bool WinsTimeAndAgain(CampaignData level) =>
            Enumerable.Range(level.MapID, InARow).All(seed => WinsOnce(level, LevelOf(level) - Behind, seed));
    }

    /// <summary>The lead and whoever has answered at the altar, with what they have found on the road; nobody presses.</summary>
    [Theory]
    [InlineData(2, 1, 0, 5), InlineData(6, 2, 10, 10)]
    public void TheFirstChiefAsksForWhatTheStoryHasTaught(int heroLevel, int leadsRating, int fewest, int most)
    {
        Assert.InRange(Newcomers.Leads.Sum(lead => Newcomers.Companions.Count(companion =>
            Newcomers.Win(1009, lead, companion, [heroLevel, heroLevel], leadsRating, casts: false))), fewest, most);
    }

    /// <summary>Nobody here steps aside. A single team may be lucky, so the life that is left counts for all together.</summary>
    [Theory, InlineData(1003), InlineData(1008)]
    public void WhatFallsOnNewcomersHurtsButDoesNotBeatThem(int level)
    {
        Assert.InRange(Newcomers.Companions.Average(companion =>
        {
            Assert.True(Newcomers.Win(level, Newcomers.Leads[0], companion, [3, 3]), $"lost with {companion}");
            return Hero.Party.Average(static hero => hero.characterHealth.LifeFraction);
        }), 0.1f, 0.9f);
    }

    [Fact]
    public void TheTestAccountsTeamWinsTheLastFight()
    {
        var team = Client.Campaign.Team;
        Assert.True(Wins(seed =>
        {
            Rehearse(new HelpMapInfo(Chapters[^1].LastCampaign!.Data), team);
            return FightsOut(seed, "the test account", output);
        }));
        Assert.InRange(Chief.Seconds, 20, 80); // his tricks are for everybody
    }

    [Fact]
    public void EveryRoadOfEverySceneCanBeWalkedToItsEnd()
    {
        var levels = Chapters.SelectMany(static chapter => chapter.Campaigns.Values).Select(static level => level.Data)
            .OrderByDescending(static level => level.LevelData.EnemyGroups.Length)
            .DistinctBy(static level => (level.SceneName, level.LevelMode, level.LevelData.RoadLine));
        foreach (var level in levels)
        {
            Rehearse(new HelpMapInfo(level), TeamAtPace(100));
            Until(static () => Driver.gameIsOver, static () =>
            {
                if (Enemy.enemies.FirstOrDefault(static enemy => !CanReachParty(enemy)) is { } lost)
                    Assert.Fail($"In level {Client.Game.MapData!.MapID} an enemy is shut out at {lost.Position}");
                KillEnemies();
            });
            Assert.True(Driver.AreaTime > 0, $"The time of level {level.MapID} ran out");
        }
    }

    static bool CanReachParty(Enemy enemy) => World.Current.Get<Navigation>()
        .FindPath(enemy.Position, Hero.currentControledHero!.Position, [], CharacterKind.OpenAreas) == PathState.Complete;

    static bool IsTest(CampaignData level) => level.IsRepeat && level.Chapter?.ID >= TestingChapter;
    static int UsualLevel(CampaignData level) => LevelOf(level) is >= Daily and var late ? Math.Min(100, late + Ahead) : LevelOf(level);
    static int LevelOf(CampaignData level) => level.LevelData.Enemies.Max(static enemy => enemy.Level);

    // One bad throw of the dice is no wall: a defeat is tried twice more.
    static bool Wins(Func<int, bool> winsWithSeed) => winsWithSeed(0) || winsWithSeed(1) && winsWithSeed(2);

    bool Wins(CampaignData level, int playerLevel, int[]? heroes = null) =>
        Wins(number => WinsOnce(level, playerLevel, level.MapID + number, heroes));

    bool WinsOnce(CampaignData level, int playerLevel, int seed, int[]? heroes = null)
    {
        TakeArtifactAtPace(playerLevel);
        Rehearse(new HelpMapInfo(level), TeamAtPace(playerLevel, heroes: heroes));
        return FightsOut(seed, $"{level.MapID} at level {playerLevel}", output);
    }
}
