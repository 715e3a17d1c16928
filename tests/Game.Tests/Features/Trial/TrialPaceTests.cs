/*
 * Checks the trials against the tables by playing their levels and by adding up their drops.
 * Chapters gathers the chapters of each trial type. Wins builds the team that the pace table gives
 * for a player level, leaves out heroes whom the chapter doesn't admit and fights the level to its
 * end. The income test fights nothing: it works out an expected week with Yield and compares it
 * with the table.
 */
using Game.Tests.Tables;
using Xunit.Abstractions;
using static Game.Tests.Battle.PlayedLevel;

namespace Game.Tests.Features;

/// <summary>Whether the trials fit the tables "Pace" and "DailyIncome". <c>./test -v TrialPace</c> tells how each level went.</summary>
public sealed class TrialPaceTests(ITestOutputHelper output) : IDisposable
{
    readonly SignedInStage stage = new(Account.New);

    public void Dispose() => stage.Dispose();

    static IEnumerable<TrialChapter> Chapters => Enum.GetValues<TrialType>().SelectMany(Client.Trial.GetAllChapters);

    /// <summary>
    /// A level fails only if both attempts are lost. The failures are gathered by MapID, so one run
    /// names each level that is too hard.
    /// </summary>
    [Fact]
    public void ThoseOfAPaceTeamWhoAreAdmittedWinEveryLevelWhenItOpens() => Assert.Empty(Chapters
        .SelectMany(static chapter => chapter.Trials.Values).Select(static level => level.Data)
        .Where(level => !Wins(level, level.EnterLevel) && !Wins(level, level.EnterLevel, 1)).Select(static level => level.MapID).ToList());

    // Two heroes decide a chapter that admits few, so one of them may be lucky once.
    [Fact]
    public void ATeamFarBehindLosesTheLastLevels() => Assert.All(
        Chapters.Select(static chapter => chapter.Trials.Values[^1].Data),
        level => Assert.False(Wins(level, 50) && Wins(level, 50, 1)));

    /// <summary>
    /// HeroType 0 stands for a chapter that asks for no kind. Their open days together have to
    /// cover the seven days of the week.
    /// </summary>
    [Fact]
    public void EachKindHasAChapterForAnyTeamOnEveryDay() => Assert.All(Enum.GetValues<TrialType>(), static kind =>
    {
        var forAll = Client.Trial.GetAllChapters(kind).Where(static chapter => chapter.HeroType == 0);
        Assert.Equal(7, forAll.SelectMany(static chapter => chapter.OpenDay).Distinct().Count());
    });

    [Theory]
    [InlineData(31200, 0.15, 0.3), InlineData(30300, 0.2, 0.35), InlineData(60201, 0.3, 0.5), InlineData(60101, 0.05, 0.2)]
    public void AWeekOfTrialsGivesItsShareOfTheDailyIncome(int kind, double least, double most)
    {
        foreach (int level in new[] { 30, 45, 60, 75, 90 })
        {
            // Runs per week times the yield of the highest level that can be entered: three open
            // days with 5 plays make 15 runs. Last relies on levels sorted by EnterLevel and
            // throws if a chapter has none for this player level.
            double week = Chapters.Sum(chapter => chapter.OpenDay.Length * chapter.PlayLimit
                * chapter.Trials.Values.Last(trial => trial.Data.EnterLevel <= level).Data.DropItems.Sum(drop => Yield(drop, kind)));
            Assert.InRange(week / 7 / ShippedTables.All.Number("DailyIncome", "ADay", ("Level", level), ("ItemID", kind)), least, most);
        }
    }

    /// <summary>
    /// Probability is in percent and the amount is the mean of Min and Max, hence 200: 50 percent
    /// of 2 to 4 gives 50 * 6 / 200 = 1.5. Items of kind 30300's type count by their ItemParam.
    /// </summary>
    static double Yield(DropItemData drop, int kind) => drop.Item.ItemType != Client.Item[kind]!.ItemType ? 0
        : drop.Probability * (drop.Min + drop.Max) / 200.0 * (kind == 30300 ? drop.Item.ItemParam / Client.Item[kind]!.ItemParam : 1);

    /// <summary>
    /// The attempt is added to the number that FightsOut is given, so a second try isn't handed the
    /// same one as the first.
    /// </summary>
    bool Wins(TrialData level, int playerLevel, int attempt = 0)
    {
        var team = new TeamInfo();
        foreach (var hero in TeamAtPace(playerLevel).Heros)
            if (hero is not null && TrialChapter.Admits(level.Chapter.HeroType, hero.Data.HeroType)) team.SetHero(hero, -1);
        TakeArtifactAtPace(playerLevel);
        Rehearse(level.MyInfo, team, GameMode.Trial);
        return FightsOut(level.MapID + attempt, $"{level.MapID} at level {playerLevel}", output);
    }
}
