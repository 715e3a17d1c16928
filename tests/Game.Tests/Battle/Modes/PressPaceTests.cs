/*
 * Fights levels with and without well-timed presses and compares how long they take, how long the
 * chief stands, how much life is lost and what the clock has left. Play averages over the
 * newcomers' teams of the first two chapters, Rehearsed takes a team at the pace of the level's
 * enemies; for both, the compared fights share their seed, so that the presses make the
 * difference. Each ends in Course.OfLastFight, which reads the shared state of the battle and so
 * has to run before the next one is entered.
 */
using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;
using static Game.Tests.Battle.TrickPresses;

namespace Game.Tests.Battle;

using Hero = Game.Hero;

/// <summary>
/// Whether it pays to press when a foe shows a trick: <c>./test -v PressPace</c> tells how each fight goes. In the first two chapters
/// nobody loses one for want of skill.
/// </summary>
public sealed class PressPaceTests(ITestOutputHelper output) : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Maps 1003 to 1009 and 2001 to 2009. The table of levels begins at 1003, so LevelsAt would
    /// throw for an earlier map.
    /// </summary>
    public static TheoryData<int> Fights => [.. Enumerable.Range(1003, 7), .. Enumerable.Range(2001, 9)];

    [Theory, MemberData(nameof(Fights))]
    public void WhoeverStrikesIntoTricksWinsSoonerAndLosesLess(int map)
    {
        var (led, fed) = Newcomers.LevelsAt(map);
        foreach (int[] levels in new[] { led, fed })
        {
            // Both runs leave the leader's automatic casting off, so in the second one nobody uses
            // its skills at all.
            var pressed = Play(map, levels, StrikeIntoTricks());
            var watched = Play(map, levels, null);
            output.WriteLine($"{map} with {string.Join(' ', levels)}: {pressed}; without a press {watched}");
            Assert.InRange(pressed.Seconds, 0, 0.9f * watched.Seconds);
            var level = Client.Campaign[map]!.Data;
            bool hasFallingFire = level.LevelBuff.Count > 1; // nobody here steps aside
            if (!hasFallingFire) Assert.InRange(pressed.LifeLost, 0, 0.7f * watched.LifeLost);
            // The remaining checks are about a chief and the star for the time, so levels without
            // a boss end here.
            if (level.GetBossInfo() is null) continue;
            // The ninth map closes a chapter, as 1009 and 2009 do, and its chief is meant to stand
            // about twice as long.
            bool isLast = map % 1000 == 9;
            Assert.InRange(pressed.Chief, isLast ? 16 : 8, isLast ? 30 : 16);
            // If a chief falls in 20 s to presses, he must stand for 24 to 45 s without them.
            Assert.InRange(watched.Chief, 1.2f * pressed.Chief, 45);
            int asked = level.StarAcchievementLimitTime;
            // The star needs at least the asked time on the clock, so whoever presses has to earn
            // it.
            Assert.InRange(pressed.Left, asked, 90);
            // Compares references, which tells the two arrays apart whatever numbers they hold.
            if (levels == led) Assert.InRange(watched.Left, 0, asked - 1); // who has drunk each potion may have outgrown him
        }
    }

    /// <summary>A team that keeps pace meets every other chief, plain and elite.</summary>
    [Fact, Long]
    public void FromTheThirdChapterOnTimingEndsAChiefAThirdSoonerThanAutomaticPlay()
    {
        const float sooner = 2 / 3f;
        const int surprises = 2;
        // The first counts the fights with presses, the second those on automatic.
        var stars = new[] { 0, 0 }; // for the time
        CampaignType[] kinds = [CampaignType.Normal, CampaignType.Elite];
        // Every other one is picked by its place after the filter, counted through the normal and
        // elite chapters in one go.
        var chiefs = kinds.SelectMany(Client.Campaign.GetAllChapters).SelectMany(static chapter => chapter.Campaigns.Values)
            .Select(static level => level.Data).Where(static level => level.IsRepeat && level.MapID > 3000)
            .Where(static (_, place) => place % 2 == 0);
        var (pressed, automatic, lost) = (new List<Course>(), new List<Course>(), 0);
        foreach (var level in chiefs.ToList())
        {
            // Only a defeat with presses is counted as lost; how the automatic fight ended is
            // dropped, though its course still enters the sums.
            pressed.Add(Rehearsed(level, StrikeIntoTricks(), out bool isWon));
            automatic.Add(Rehearsed(level, null, out _));
            if (!isWon) lost++;
            int asked = level.StarAcchievementLimitTime;
            // After a defeat Left is 0, so a lost fight doesn't earn the star.
            if (pressed[^1].Left >= asked) stars[0]++;
            if (automatic[^1].Left >= asked) stars[1]++;
            output.WriteLine($"{level.MapID}, which asks for {asked} s: {pressed[^1]}; on automatic {automatic[^1]}");
        }
        output.WriteLine($"{pressed.Count} fights, in time {stars[0]} and on automatic {stars[1]}");
        // Of 40 fights, at least 34 must be in time with presses and at most 14 on automatic.
        Assert.InRange(stars[0], 0.85 * pressed.Count, pressed.Count);
        Assert.InRange(stars[1], 0, 0.35 * automatic.Count);
        Assert.InRange(lost, 0, surprises);
        // Sums are compared and not single fights, so one chief may fall short if others make up
        // for it: 300 s on automatic allow 200 s with presses.
        Assert.InRange(pressed.Sum(static its => its.Chief), 0, sooner * automatic.Sum(static its => its.Chief));
        Assert.InRange(pressed.Sum(static its => its.LifeLost), 0, automatic.Sum(static its => its.LifeLost));
    }

    /// <summary>He stands longer than any other.</summary>
    [Theory, InlineData(16009), InlineData(116009)]
    public void TheLastChiefsStarForTheTimeIsWithinReach(int map)
    {
        const int fights = 5;
        var level = Client.Campaign[map]!.Data;
        int asked = level.StarAcchievementLimitTime;
        // The number of the fight shifts the seed, so the same level is fought with five different
        // lucks.
        var left = Enumerable.Range(0, fights).Select(fight => Rehearsed(level, StrikeIntoTricks(), out _, fight).Left).ToList();
        output.WriteLine($"{map}, which asks for {asked} s: {string.Join(", ", left.Select(static it => $"{it:0}"))} left");
        // Integer division makes this 5 / 2 + 1 = 3, a majority of the fights.
        Assert.InRange(left.Count(seconds => seconds >= asked), fights / 2 + 1, fights);
    }

    /// <summary>A bar breaks once, however often somebody presses while it stays.</summary>
    [Fact, Long]
    public void WhoeverPressesAllTheTimeEndsNoChapterInAMoment()
    {
        const float aMoment = 6;
        CampaignType[] kinds = [CampaignType.Normal, CampaignType.Elite];
        var hasty = new List<string>();
        foreach (var level in kinds.SelectMany(Client.Campaign.GetAllChapters).Select(static it => it.LastCampaign!.Data).ToList())
        {
            var course = Rehearsed(level, StrikeWithoutRest(), out _);
            string told = $"{level.MapID}: {course}";
            output.WriteLine(told);
            // Collected and not asserted at once, so that one run names each chapter that ends too
            // soon.
            if (course.Chief < aMoment) hasty.Add(told);
        }
        Assert.True(hasty.Count == 0, string.Join('\n', hasty));
    }

    /// <summary>While 长明老怪 is dark, and while 借船太岁 reaches out.</summary>
    [Theory, InlineData(1009), InlineData(2009)]
    public void WhatAChiefIsKnownForIsBrokenAsWell(int map)
    {
        Rehearse(new HelpMapInfo(Client.Campaign[map]!.Data), TeamAtPace(5));
        // The condition itself presses: it is asked before each frame and turns true once a skill
        // has been used on a chief in a trick. The others are killed meanwhile, which leaves the
        // chief alone with the team.
        Until(StrikeIntoTrick, static () => KillEnemies(static foe => foe.Get<Boss>() is null));
        Assert.True(Boss.bossList[0].characterBuff.buffFaint.isAffect);
        Assert.False(Boss.bossList[0].characterSkill.IsInTrick); // a second press breaks nothing more

        // Tricks that belong to a skill being cast are skipped, so the press meets the chief's own
        // state. With no such boss the result is false and the wait goes on.
        static bool StrikeIntoTrick() => Boss.bossList.Find(static boss => boss.characterSkill.IsInTrick && !IsCasting(boss)) is { } chief
            && Hero.currentControledHero!.characterSkill.UseSkill(0, chief.Position, cancelCallback: static () => { });

        static bool IsCasting(Boss boss) => boss.characterState.IsCurrentState(CharacterFSM.State.Skill);
    }

    /// <summary>With whoever has answered at the altar, on average.</summary>
    static Course Play(int map, int[] levels, Action? presses)
    {
        // An even id goes with lead 8001 and an odd one with 8002, so 8008 follows 8001 and 8011
        // follows 8002. ToList is needed: without it each of the four averages below would fight
        // all five battles again.
        var courses = Newcomers.Companions.Select(companion =>
        {
            bool isWon = Newcomers.Win(map, Newcomers.Leads[companion % 2], companion, levels, casts: false, presses);
            // One defeat fails the test, so the averages are made of victories alone.
            Assert.True(isWon, $"lost with {companion}, presses {presses is not null}{Chief}");
            return Course.OfLastFight();
        }).ToList();
        return new(courses.Average(static its => its.Seconds), courses.Average(static its => its.Chief),
            courses.Average(static its => its.LifeLost), courses.Average(static its => its.Left));
    }

    /// <summary>
    /// No presses means automatic casting here, while in Play it means that the leader's skills
    /// stay unused.
    /// </summary>
    static Course Rehearsed(CampaignData level, Action? presses, out bool isWon, int luck = 0)
    {
        // The strongest enemy sets the level of the team and the artifact. The artifact belongs to
        // the player and not to the team, so it is set anew before each fight.
        int pace = level.LevelData.Enemies.Max(static enemy => enemy.Level);
        TakeArtifactAtPace(pace);
        Rehearse(new HelpMapInfo(level), TeamAtPace(pace));
        isWon = FightsOut(level.MapID + luck, presses, casts: presses is null);
        return Course.OfLastFight();
    }

    /// <param name="Seconds">From the beginning to the victory.</param>
    /// <param name="Chief">For how many of them the chief has stood.</param>
    /// <param name="Left">What the clock of the last area had left; 0 after a defeat.</param>
    readonly record struct Course(float Seconds, float Chief, float LifeLost, float Left)
    {
        /// <summary>
        /// The life lost is averaged over the party, the fallen included: one hero at full life and
        /// one at half make 0.25. PlayedLevel is spelled out because the record's own Chief hides
        /// the watch of that name.
        /// </summary>
        public static Course OfLastFight() => new(Driver.TotalTime, PlayedLevel.Chief.Seconds,
            1 - Hero.Party.Average(static hero => hero.characterHealth.LifeFraction),
            Hero.Party.Any(static hero => hero.IsAlive) ? Driver.AreaTime : 0);

        public override string ToString() => $"{Seconds:0} s, the chief {Chief:0} s, {LifeLost:P0} of the life lost, {Left:0} s left";
    }
}
