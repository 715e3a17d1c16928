/*
 * Signs a new account in again and again at times set on a test clock, and checks what counts a
 * day: the seven days' activity, the carnival, a feat and the daily and weekly counters. Return
 * moves the clock and signs in once more, whereas moving the clock and running the stage lets time
 * pass in play. The clock and the stage are shared by the helpers, so each step starts at the time
 * where the one before it ended.
 */
using System.Globalization;

namespace Game.Tests.Features;

/// <summary>A newcomer's first days, by a computer whose clock shows the time of another system now and then.</summary>
public sealed class LoginDaysTests : IDisposable
{
    const int SevenDays = 1, Feat = 902011;

    readonly TestClock clock = new() { Time = new(2024, 1, 4, 1, 0, 0) };
    readonly SignedInStage stage;

    public LoginDaysTests() => stage = new(Account.New, clock: clock);

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Looked up at each use, as is the lantern below, so that after a return they show the newly
    /// loaded state.
    /// </summary>
    static ActivityTaskInfo SeventhDay => Client.Activity.GetLocalActivityInfo(SevenDays)!.GetTaskInfo(7)!;
    static ActivityTaskInfo FirstLantern => Client.Carnival.Activity!.DayActivites[0].ActivityInfos[0].GetTaskInfo(1)!;

    [Fact]
    public void ADayThatAWrongClockHasCountedTwiceDoesntWithholdTheSeventhDaysPresent()
    {
        // From 4 January 01:00 to the 5th, back to 02:00 on the 4th, then six days on to the 10th:
        // seven dates in all, with the 5th seen twice.
        Return(hours: 24);
        Return(hours: -23);
        for (int day = 1; day < 7; day++) Return(hours: 24);
        Assert.True(Claim(SeventhDay));
    }

    [Fact]
    public void TheCarnivalDoesntBeginAnewWhenTheClockIsPutRightAfterTheFirstEvening()
    {
        StoryShortcuts.RiseTo(30);
        stage.Run();
        Assert.True(Claim(FirstLantern));
        // Back from 01:00 on the 4th to 17:00 on the 3rd, a date before the account's first.
        Return(hours: -8);
        Assert.Equal(TaskState.Rewarded, FirstLantern.State);
    }

    [Fact]
    public void ADayThatBeginsWhilePlayingCountsForAllThatCountDays()
    {
        // The login is at 23:00 on the 4th, and two hours in play cross midnight. Both counters
        // must then read 2 without another login.
        Return(hours: 22);
        clock.Time += TimeSpan.FromHours(2);
        stage.Run(4);
        Assert.Equal((2, 2), (Client.Task[Feat]!.Progress, SeventhDay.Progress));
    }

    [Fact]
    [Logs("电脑的时间已校准")]
    public void WhenAClockThatRanAheadIsPutRightInPlayWhatThePlayerDoesNextLeadsToTheLogin()
    {
        Return(hours: 30 * 24);
        clock.Time -= TimeSpan.FromDays(30);
        stage.Run(5);
        // The correction alone doesn't end the session; the next request, here the sign-in, does.
        Assert.True(Client.IsInited); // a fight may be under way
        Client.SignIn.SignIn(null);
        stage.Run();
        Assert.Contains("电脑的时间已校准，请重新登录！", stage.Texts());
        Assert.False(Client.IsInited);
    }

    /// <summary>
    /// An ordinary day, a Sunday before a Monday, where the week changes too, and two times of one
    /// date on either side of 05:00, when the new day begins.
    /// </summary>
    [Theory]
    [InlineData("2024-01-04 12:00", "2024-01-05 12:00"), InlineData("2024-01-07 12:00", "2024-01-08 12:00")]
    [InlineData("2024-01-05 04:35", "2024-01-05 05:20")]
    public void ADayThatBeginsWhilePlayingIsNewThoughAWrongClockHasShownItBefore(string right, string wrong)
    {
        var (today, tomorrow) = (DateTime.Parse(right, CultureInfo.InvariantCulture), DateTime.Parse(wrong, CultureInfo.InvariantCulture));
        var morning = tomorrow.Date.AddHours(5);
        // Right, wrong, right again, then 04:58. Only at the wrong time are the probes set, so
        // they belong to a day that is yet to come when it begins in play at 05:01.
        foreach (var time in new[] { today, tomorrow, today, morning.AddMinutes(-2) })
        {
            clock.Time = time;
            stage.Return();
            if (time != tomorrow) continue;
            DailyTaskStat.Create().SetStat("Probe", 1);
            WeekTaskStat.Create().SetStat("Probe", 1);
            stage.Run();
        }
        clock.Time = morning.AddMinutes(1);
        stage.Run(4);
        string counted = Counted();
        stage.Return();
        // What play shows after 05:00 must be what a fresh login loads; probes left on one side
        // only would make the texts differ.
        Assert.Equal(counted, Counted());

        static string Counted() => $"{DailyTaskStat.Create().Root} {WeekTaskStat.Create().Root}";
    }

    void Return(int hours)
    {
        clock.Time += TimeSpan.FromHours(hours);
        stage.Return();
    }

    /// <summary>
    /// False if the claim is refused or unanswered; the stage has to run before the result is read,
    /// since the answer comes through the callback.
    /// </summary>
    bool Claim(TaskInfo task)
    {
        bool isPaid = false;
        task.GetReward((isDone, _) => isPaid = isDone);
        stage.Run();
        return isPaid;
    }
}
