/*
 * Lets a RandomPlay send random requests and fails where the game believes something other than a
 * new login finds in the realm. Four tests go through Run, which builds the play by Begin, lets
 * the test act on it and ends with Check, the sign-out and comparison. The two others call Begin
 * themselves: one searches the realm's kept values for times, the other reads the faults that
 * DoWhileDaysBegin gathers after each request.
 */
using System.Globalization;
using Xunit.Abstractions;

namespace Game.Tests.State;

[Long]
public sealed class RandomPlayTests(ITestOutputHelper output)
{
    public static TheoryData<string> Names => [.. RandomFeature.Kinds.Select(static feature => feature.Name)];

    [Theory]
    [MemberData(nameof(Names))]
    public void TheGameAndTheRealmAgreeOnAFeature(string name) =>
        Run(Beginning.Grown, [RandomFeature.Kinds.Single(feature => feature.Name == name)], static play =>
        {
            play.Do(timesEach: 60);
            // Chance may have left a request refused in each of its 60 tries, so up to 20 more
            // rounds of 20 follow, about 460 tries each at the most. NeverAccepted knows only
            // requests whose answers were counted; one that was never sent isn't missed here.
            for (int more = 0; more < 20 && play.NeverAccepted.Length > 0; more++) play.Do(timesEach: 20);
            Assert.True(play.NeverAccepted.Length == 0, $"{string.Join(", ", play.NeverAccepted)} never succeeded");
        });

    [Theory]
    [InlineData(Beginning.New, 8)]
    [InlineData(Beginning.Everything, 20)]
    public void TheyAgreeOnAllTogetherAndNothingStaysForOthers(Beginning beginning, int timesEach) =>
        Run(beginning, RandomFeature.Kinds, play =>
        {
            play.Do(timesEach);
            string[] staying = play.FindWhatStays();
            Assert.True(staying.Length == 0, string.Join('\n', staying.Take(20)));
        });

    [Fact]
    public void NothingWaitsForTheTimesOfAClockThatRanAhead()
    {
        const int Days = 50;
        using var play = Begin(Beginning.Everything, RandomFeature.Kinds);
        play.Do(timesEach: 4);
        var right = play.Clock.Time;
        play.Clock.Time += TimeSpan.FromDays(Days);
        play.NoticeTime();
        play.Do(timesEach: 8);
        play.Clock.Time = right;
        play.Return();
        // Numbers from first up to but not including last pass for times that the fast clock left
        // behind. From 3 January 2024 that is 22 February to 12 April, far enough ahead that times
        // set by the right clock stay below it.
        long first = right.AddDays(Days).ToTimeStamp(), last = right.AddDays(2 * Days).ToTimeStamp();
        Assert.Empty(play.Kept().Where(static kept => !kept.Place.EndsWith("/DeadLine", StringComparison.Ordinal)) // a card keeps its day
            .Where(static kept => !kept.Place.Contains("/Leaps/") && !kept.Place.Contains("/_Aside/")) // what waits there has its own time
            .Where(kept => first <= kept.Value.GetLong() && kept.Value.GetLong() < last)
            .Select(static kept => $"{kept.Place} {kept.Value}")); // a new feature's time belongs into KeptTimes
        // Do asserts by itself after each request, so this round shows that the player can go on,
        // though no Check follows.
        play.Do(timesEach: 4);
    }

    [Fact]
    public void ADayAndAWeekThatBeginWhilePlayingLeaveWhatALoginFinds() => Run(Beginning.Grown, RandomFeature.Kinds, static play =>
    {
        play.Do(timesEach: 2);
        // From Wednesday 3 January the first step leads to Thursday and the second to Tuesday the
        // 9th, past a Monday and so into another week.
        foreach (int days in new[] { 1, 5 })
        {
            play.Clock.Time += TimeSpan.FromDays(days);
            play.NoticeTime();
            play.Check();
        }
    });

    // But for the day's tasks, since what is done ahead of the realm counts there when it hears of it, and mounts, whose shoes rest
    // from when the answer comes.
    [Fact]
    public void WhatIsOvertakenByANewDayCountsForTheDayByWhichTheRealmHasCounted()
    {
        Mistakes.Expect("Xunit.Sdk."); // what was allowed yesterday may be refused today
        using var play = Begin(Beginning.Grown, [.. RandomFeature.Kinds.Except([typeof(RandomTasks), typeof(RandomMounts)])]);
        string faults = play.DoWhileDaysBegin(times: 25);
        Assert.True(faults == "", faults);
    }

    [Theory]
    [InlineData("2000-01-01"), InlineData("2024-02-22"), InlineData("2024-01-02")]
    [InlineData("2024-02-22", "2031-05-05"), InlineData("2024-01-02", "2024-02-22"), InlineData("2024-02-22", "2024-01-02")]
    public void LoginsByAWrongClockChangeNothing(params string[] wrong) => Run(Beginning.Everything, RandomFeature.Kinds, play =>
    {
        play.Do(timesEach: 4);
        play.ComeByWrongClocks(Array.ConvertAll(wrong, static date => DateTime.Parse(date, CultureInfo.InvariantCulture)));
    });

    static RandomPlay Begin(Beginning beginning, IReadOnlyList<Type> chosen) =>
        new(Luck.Of(3), beginning, [.. chosen.Select(feature => (RandomFeature)Activator.CreateInstance(feature)!)]);

    void Run(Beginning beginning, IReadOnlyList<Type> chosen, Action<RandomPlay> act)
    {
        using var play = Begin(beginning, chosen);
        try
        {
            // Check stands inside the try, so the tally is written when either fails, and before
            // the play is disposed.
            act(play);
            play.Check();
        }
        finally { output.WriteLine(play.Tally); }
    }
}
