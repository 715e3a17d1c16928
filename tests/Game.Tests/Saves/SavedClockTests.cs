using Game.Tests.Core;
using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Saves;

public sealed class SavedClockTests
{
    [Theory]
    [InlineData(10), InlineData(30), InlineData(60)]
    public void ASavedGameLosesNothingByALoginWhileTheComputerHasForgottenTheTime(int day)
    {
        var morning = SavedGame.NextMorning(day);
        var clock = new TestClock { Time = morning };
        using var stage = new SignedInStage(Account.New, clock: clock, saved: SavedGame.Unpack(day));
        string[] before = Reached();
        foreach (var time in new[] { new(2000, 1, 1), morning })
        {
            clock.Time = time;
            stage.Return();
        }
        Assert.Equal(before, Reached());
    }

    static string[] Reached() =>
    [
        $"signs {Client.SignIn.SignInCount} of {Client.SignIn.TotalSignInCount}",
        $"god order {Client.GodOrder.PayState} {Client.GodOrder.Exp}",
        $"week {Client.WeekTask.WeekScoreGet}, rings {Client.RingTask.RingCount}",
        .. Client.Activity.All.OrderBy(static activity => activity.ID).SelectMany(static activity => activity.GetTaskList())
            .Select(static task => $"{task.Activity.ID}/{task.Data.ID} {task.State} {task.Progress}"),
    ];
}
