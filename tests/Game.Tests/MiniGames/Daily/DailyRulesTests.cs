/*
 * Checks two pieces of reckoning that need no stage: the count of a sign-in card across weeks, and
 * the choice of a lot by its weight.
 */
using OrvPlugin.Common;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>What the two merge games reckon alike.</summary>
public sealed class DailyRulesTests
{
    /// <summary>The days are those of January 2024, whose first is a Monday.</summary>
    [Theory]
    [InlineData("1 2 4 8", "1 2 3 1")]
    [InlineData("3 5", "1 2")]
    [InlineData("1 7 8", "1 2 1")]
    [InlineData("6 8", "1 1")]
    [InlineData("3 10 18", "1 1 1")]
    [InlineData("7 14", "1 1")]
    [InlineData("1 2 3 4 5 6 7 8 9", "1 2 3 4 5 6 7 1 2")]
    public void TheSignInCountsFromMondayToSunday(string dates, string rewards)
    {
        var clock = new DeviceClock();
        var card = new SignCard();
        List<int> paid = [];
        // The card is tried at the first and the last second of a date, so a signature holds until
        // midnight. A skipped day keeps the count (1, 2, 4 pay 1, 2, 3), but a Monday resets it,
        // as 6 and then 8 show.
        foreach (int date in dates.Split(' ').Select(int.Parse))
        {
            clock.Time = new(2024, 1, date, 0, 0, 1);
            Assert.False(card.IsSigned);
            paid.Add(card.Days + 1);
            card = card.Signed(7);
            clock.Time = new(2024, 1, date, 23, 59, 59);
            Assert.True(card.IsSigned);
        }
        Assert.Equal(rewards, string.Join(' ', paid));
    }

    /// <summary>
    /// Weights are laid end to end from zero: with 50 30 20, rolls 0 to 49 give the first and 50
    /// the second. A weight of 0 is passed over, and nothing but zeros gives null.
    /// </summary>
    [Theory]
    [InlineData("50 30 20", 49, "50")]
    [InlineData("50 30 20", 50, "30")]
    [InlineData("50 30 20", 80, "20")]
    [InlineData("10 0 30", 10, "30")]
    [InlineData("0 0", 0, null)]
    public void TheWheelDrawsByWeight(string weights, int roll, string? drawn) =>
        Assert.Equal(drawn, Lots.At(weights.Split(' '), int.Parse, roll));
}
