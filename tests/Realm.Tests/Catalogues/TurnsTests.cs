/*
 * Checks that the row Turns picks for a round stays the same when the table changes or other
 * rounds are asked for. One instance serves a whole test, so earlier calls can shape later ones.
 */
using Realm.Catalogues;

namespace Realm.Tests;

public sealed class TurnsTests
{
    readonly Turns turns = new(new());

    [Fact]
    public void ARowThatComesIntoTheTableChangesNoRoundThatHasBegun()
    {
        Assert.Equal("BC", Rounds("ABC", 10, 11));
        Assert.Equal("BCAX", Rounds("AXBC", 10, 11, 12, 13));
        Assert.Equal("AB", Rounds("ABC", 12, 16)); // X is gone again
    }

    [Fact]
    public void RoundsOfAClockThatRanAheadChangeNoneOfToday()
    {
        string before = Rounds("ABCD", 40, 41, 42);
        Rounds("ABCD", 400, 401, 402, 403, 404);
        Assert.Equal(before, Rounds("ABCD", 40, 41, 42));
    }

    string Rounds(string rows, params int[] rounds)
    {
        // Each letter becomes a row of its own, and the answer joins the picked rows in order.
        string[] table = [.. rows.Select(static row => $"{row}")];
        return string.Concat(rounds.Select(round => turns.Of(round, table, static row => row[0])));
    }
}
