using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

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

    public static TheoryData<int> Fights => [.. Enumerable.Range(1003, 7), .. Enumerable.Range(2001, 9)];

    [Theory, MemberData(nameof(Fights))]
    public void WhoeverStrikesIntoTricksWinsSoonerAndLosesLess(int map)
    {
        var (led, fed) = Newcomers.LevelsAt(map);
        foreach (int[] levels in new[] { led, fed })
        {
            var pressed = Play(map, levels, StrikeIntoTricks());
            var watched = Play(map, levels, null);
            output.WriteLine($"{map} with {string.Join(' ', levels)}: {pressed}; without a press {watched}");
            Assert.InRange(pressed.Seconds, 0, 0.9f * watched.Seconds);
            var level = Client.Campaign[map]!.Data;
            bool hasFallingFire = level.LevelBuff.Count > 1; // nobody here steps aside
            if (!hasFallingFire) Assert.InRange(pressed.LifeLost, 0, 0.7f * watched.LifeLost);
            if (level.GetBossInfo() is null) continue;
            bool isLast = map % 1000 == 9;
            Assert.InRange(pressed.Chief, isLast ? 16 : 8, isLast ? 30 : 16);
            Assert.InRange(watched.Chief, 1.2f * pressed.Chief, 45);
        }
    }

    /// <summary>A team that keeps pace meets every other chief, plain and elite.</summary>
    [Fact, Long]
    public void FromTheThirdChapterOnTimingEndsAChiefAThirdSoonerThanAutomaticPlay()
    {
        const float sooner = 2 / 3f;
        const int surprises = 2;
        CampaignType[] kinds = [CampaignType.Normal, CampaignType.Elite];
        var chiefs = kinds.SelectMany(Client.Campaign.GetAllChapters).SelectMany(static chapter => chapter.Campaigns.Values)
            .Select(static level => level.Data).Where(static level => level.IsRepeat && level.MapID > 3000)
            .Where(static (_, place) => place % 2 == 0);
        var (pressed, automatic, lost) = (new List<Course>(), new List<Course>(), 0);
        foreach (var level in chiefs.ToList())
        {
            pressed.Add(Rehearsed(level, StrikeIntoTricks(), out bool isWon));
            automatic.Add(Rehearsed(level, null, out _));
            if (!isWon) lost++;
            output.WriteLine($"{level.MapID}: {pressed[^1]}; on automatic {automatic[^1]}");
        }
        Assert.InRange(lost, 0, surprises);
        Assert.InRange(pressed.Sum(static its => its.Chief), 0, sooner * automatic.Sum(static its => its.Chief));
        Assert.InRange(pressed.Sum(static its => its.LifeLost), 0, automatic.Sum(static its => its.LifeLost));
    }

    /// <summary>A bar breaks once, however often somebody presses while it stays.</summary>
    [Fact, Long]
    public void WhoeverPressesAllTheTimeEndsNoChapterInAMoment()
    {
        const float aMoment = 7;
        CampaignType[] kinds = [CampaignType.Normal, CampaignType.Elite];
        var hasty = new List<string>();
        foreach (var level in kinds.SelectMany(Client.Campaign.GetAllChapters).Select(static it => it.LastCampaign!.Data).ToList())
        {
            var course = Rehearsed(level, StrikeWithoutRest(), out _);
            string told = $"{level.MapID}: {course}";
            output.WriteLine(told);
            if (course.Chief < aMoment) hasty.Add(told);
        }
        Assert.True(hasty.Count == 0, string.Join('\n', hasty));
    }

    /// <summary>While 长明老怪 is dark, and while 借船太岁 reaches out.</summary>
    [Theory, InlineData(1009), InlineData(2009)]
    public void WhatAChiefIsKnownForIsBrokenAsWell(int map)
    {
        Rehearse(new HelpMapInfo(Client.Campaign[map]!.Data), TeamAtPace(5));
        Until(StrikeIntoTrick, static () => KillEnemies(static foe => foe.Get<Boss>() is null));
        Assert.True(Boss.bossList[0].characterBuff.buffFaint.isAffect);
        Assert.False(Boss.bossList[0].characterSkill.IsInTrick); // a second press breaks nothing more

        static bool StrikeIntoTrick() => Boss.bossList.Find(static boss => boss.characterSkill.IsInTrick && !IsCasting(boss)) is { } chief
            && Hero.currentControledHero!.characterSkill.UseSkill(0, chief.Position, cancelCallback: static () => { });

        static bool IsCasting(Boss boss) => boss.characterState.IsCurrentState(CharacterFSM.State.Skill);
    }

    /// <summary>With whoever has answered at the altar, on average.</summary>
    static Course Play(int map, int[] levels, Action? presses)
    {
        var courses = Newcomers.Companions.Select(companion =>
        {
            bool isWon = Newcomers.Win(map, Newcomers.Leads[companion % 2], companion, levels, casts: false, presses);
            Assert.True(isWon, $"lost with {companion}, presses {presses is not null}{Chief}");
            return new Course(Driver.TotalTime, Chief.Seconds, 1 - Hero.Party.Average(static hero => hero.characterHealth.LifeFraction));
        }).ToList();
        return new(courses.Average(static its => its.Seconds), courses.Average(static its => its.Chief),
            courses.Average(static its => its.LifeLost));
    }

    static Course Rehearsed(CampaignData level, Action? presses, out bool isWon)
    {
        int pace = level.LevelData.Enemies.Max(static enemy => enemy.Level);
        TakeArtifactAtPace(pace);
        Rehearse(new HelpMapInfo(level), TeamAtPace(pace));
        isWon = FightsOut(level.MapID, presses, casts: presses is null);
        return new(Driver.TotalTime, Chief.Seconds, 1 - Hero.Party.Average(static hero => hero.characterHealth.LifeFraction));
    }

    // As a hand does: one press for each trick, on a skill that shines.
    static Action StrikeIntoTricks()
    {
        const float reaction = 0.4f;
        bool isAnswered = false;
        return () =>
        {
            if (Chief.InTrick < reaction || Driver.NotInBattle) isAnswered = false;
            else if (!isAnswered && Shining is { } button)
            {
                isAnswered = true;
                button.OnClick(World.Current.Get<UiSystem>().Pointer);
            }
        };
    }

    // As an impatient hand does: again and again while a bar stays.
    static Action StrikeWithoutRest()
    {
        const float pause = 0.5f;
        float rested = pause;
        return () =>
        {
            rested += Frame;
            if (rested < pause || Chief.InTrick == 0 || Driver.NotInBattle || Shining is not { } button) return;
            rested = 0;
            button.OnClick(World.Current.Get<UiSystem>().Pointer);
        };
    }

    static SkillButton? Shining => ((PlayBoard)GameModeBase.gameUIInterface!).heroInfos.Select(static slot => slot.skill)
        .FirstOrDefault(static button => button is { Node.IsActive: true, goCDOverLight.Active: true });

    /// <param name="Seconds">From the beginning to the victory.</param>
    /// <param name="Chief">For how many of them the chief has stood.</param>
    readonly record struct Course(float Seconds, float Chief, float LifeLost)
    {
        public override string ToString() => $"{Seconds:0} s, the chief {Chief:0} s, {LifeLost:P0} of the life lost";
    }
}
