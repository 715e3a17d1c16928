using Game.Tests.Core;
using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Features;

/// <summary>A newcomer's first days, by a computer whose clock shows the time of another system now and then.</summary>
public sealed class LoginDaysTests : IDisposable
{
    const int SevenDays = 1, Feat = 902011;

    readonly TestClock clock = new() { Time = new(2024, 1, 4, 1, 0, 0) };
    readonly SignedInStage stage;

    public LoginDaysTests() => stage = new(Account.New, clock: clock);

    public void Dispose() => stage.Dispose();

    static ActivityTaskInfo SeventhDay => Client.Activity.GetLocalActivityInfo(SevenDays)!.GetTaskInfo(7)!;
    static ActivityTaskInfo FirstLantern => Client.Carnival.Activity!.DayActivites[0].ActivityInfos[0].GetTaskInfo(1)!;

    [Fact]
    public void ADayThatAWrongClockHasCountedTwiceDoesntWithholdTheSeventhDaysPresent()
    {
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
        Return(hours: -8);
        Assert.Equal(TaskState.Rewarded, FirstLantern.State);
    }

    [Fact]
    public void ADayThatBeginsWhilePlayingCountsForAllThatCountDays()
    {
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
        Assert.True(Client.IsInited); // a fight may be under way
        Client.SignIn.SignIn(null);
        stage.Run();
        Assert.Contains("电脑的时间已校准，请重新登录！", stage.Texts());
        Assert.False(Client.IsInited);
    }

    void Return(int hours)
    {
        clock.Time += TimeSpan.FromHours(hours);
        stage.Return();
    }

    bool Claim(TaskInfo task)
    {
        bool isPaid = false;
        task.GetReward((isDone, _) => isPaid = isDone);
        stage.Run();
        return isPaid;
    }
}
