/*
 * Plays elite levels with two teams of the same strength and compares how much life each has left,
 * to see that a level's rules favour the heroes who answer them. A second test compares the
 * chiefs' life with that of their twins on the normal road, by calculation alone.
 */
using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Battle;

/// <summary>Whether the stern rules of elite levels ask for other heroes. <c>./test -v ElitePace</c> tells how each team fared.</summary>
public sealed class ElitePaceTests(ITestOutputHelper output) : IDisposable
{
    static readonly int[] blades = [8001, 8002, 8003, 8007, 8019], spells = [8004, 8005, 8011, 8024, 8016],
        healers = [8010, 8017, 8027, 8003, 8021];

    readonly SignedInStage stage = new();

    /// <summary>
    /// Each row holds the level, the team without the answer and then the team with it; the blades
    /// are the wrong choice twice and the right one once.
    /// </summary>
    public static TheoryData<int, int[], int[]> Rules => new()
    {
        { 101009, blades, healers }, // thorns
        { 103009, blades, healers }, // falling stars
        { 110006, spells, blades }, // paper against spells
    };

    public void Dispose() => stage.Dispose();

    [Theory, MemberData(nameof(Rules))]
    public void ATeamOfTheSameStrengthThatHasTheAnswerFaresFarBetter(int elite, int[] without, int[] with)
    {
        // The averages must lie this far apart: 0.7 against 0.2 passes, 0.5 against 0.2 does not.
        const float far = 0.4f;
        Assert.InRange(LifeLeft(elite, with) - LifeLeft(elite, without), far, 1);
    }

    [Fact]
    public void NoChiefHasLessLifeThanOnTheRoad()
    {
        // Level 101009 is compared with 1009, for example.
        const int kind = 100000; // elite levels are so far above their twins
        var elites = Client.Campaign.GetAllChapters(CampaignType.Elite).SelectMany(static chapter => chapter.Campaigns.Values).ToList();
        Assert.NotEmpty(elites);
        Assert.Empty(elites.Where(static level => LifeIn(level) < LifeIn(Client.Campaign[level.Data.MapID - kind]!))
            .Select(static level => $"{level.Data.MapID}: {LifeIn(level):0}, not {LifeIn(Client.Campaign[level.Data.MapID - kind]!):0}"));

        // Multiplies the life of the last boss in the level by the level's factor and his own,
        // without a fight.
        static float LifeIn(CampaignInfo level)
        {
            var chief = level.LevelData.Enemies.Last(static enemy => enemy.IsBoss);
            return chief.MakeHeroInfo(level.Data.SkillFactor).FightAttrBuff.Attr.Life * level.Data.AttrFactor.Life * chief.LifeFactor;
        }
    }

    /// <summary>
    /// Both teams get the pace of the level's strongest enemy and the same seed, so only the choice
    /// of heroes differs. The result of the fight isn't asked for, just the party's average life at
    /// its end.
    /// </summary>
    float LifeLeft(int elite, int[] heroes)
    {
        var level = Client.Campaign[elite]!;
        int pace = level.LevelData.Enemies.Max(static enemy => enemy.Level);
        TakeArtifactAtPace(pace);
        Rehearse(new HelpMapInfo(level.Data), TeamAtPace(pace, heroes: heroes));
        FightsOut(elite, $"{elite} with {string.Join(' ', heroes)}", output);
        return Game.Hero.Party.Average(static hero => hero.characterHealth.LifeFraction);
    }
}
