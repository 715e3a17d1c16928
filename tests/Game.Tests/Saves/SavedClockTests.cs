/*
 * Signs a saved player in under wrong dates, one after another, and then under the right one, and
 * compares what had been reached before and after. Reached puts that into lines of text, so that a
 * failure shows what was lost.
 */
using System.Globalization;

namespace Game.Tests.Saves;

public sealed class SavedClockTests
{
    [Theory]
    [InlineData(10, "2000-01-01"), InlineData(30, "2000-01-01"), InlineData(60, "2000-01-01")]
    [InlineData(30, "2024-01-13"), InlineData(60, "2024-01-13"), InlineData(60, "2024-04-12")]
    [InlineData(10, "2024-01-08"), InlineData(10, "2023-12-24"), InlineData(10, "2024-02-29")]
    [InlineData(60, "2024-02-01", "2024-02-22")]
    public void ASavedGameLosesNothingByLoginsByAWrongClock(int day, params string[] wrong)
    {
        var morning = SavedGame.NextMorning(day);
        var clock = new TestClock { Time = morning };
        using var stage = new SignedInStage(Account.New, clock: clock, saved: SavedGame.Unpack(day));
        string[] before = Reached();
        // Wrong dates lie on both sides: day 60 has its morning on 2024-03-03, after 2024-01-13
        // and before 2024-04-12. The right time comes last, so both lists are taken at the same
        // hour.
        foreach (var time in wrong.Select(static date => DateTime.Parse(date, CultureInfo.InvariantCulture)).Append(morning))
        {
            clock.Time = time;
            stage.Return();
        }
        Assert.Equal(before, Reached());
    }

    /// <summary>
    /// Activities are sorted by ID, since the lists are compared place by place.
    /// </summary>
    static string[] Reached() =>
    [
        $"signs {Client.SignIn.SignInCount} of {Client.SignIn.TotalSignInCount}",
        $"god order {Client.GodOrder.PayState} {Client.GodOrder.Exp}",
        $"week {Client.WeekTask.WeekScoreGet}, rings {Client.RingTask.RingCount}",
        .. Client.Activity.All.OrderBy(static activity => activity.ID).SelectMany(static activity => activity.GetTaskList())
            .Select(static task => $"{task.Activity.ID}/{task.Data.ID} {task.State} {task.Progress}"),
    ];
}
