/*
 * Checks the small helpers for text, numbers, lists and chance. Most cases are pairs of input and
 * expected output, chosen at the borders where a format changes. Drawing and shuffling depend on
 * chance, so they are checked by wide bounds and by what must hold for any order.
 */
using OrvPlugin.Common;
using Vexa;

namespace Game.Tests.Core;

public sealed class CommonToolsTests
{
    /// <summary>
    /// Amounts below 1000, negative ones too, stay as they are. 999999 becomes 999.99K and isn't
    /// rounded up to a thousand K, yet with fewer digits halves go up: 1250 gives 1.3K. The largest
    /// amounts exceed long, hence decimal.
    /// </summary>
    [Theory]
    [InlineData("-1500", 2, "-1500")]
    [InlineData("999", 2, "999")]
    [InlineData("1000", 2, "1.00K")]
    [InlineData("999999", 2, "999.99K")]
    [InlineData("1230", 3, "1.230K")]
    [InlineData("1250", 1, "1.3K")]
    [InlineData("1500000", 0, "2M")]
    [InlineData("1000000000000000000000000", 2, "1.00ad")]
    [InlineData("99999999999999999999999999", 2, "99.99ad")]
    [InlineData("100000000000000000000000000", 2, "1.00ae")]
    public void CoinsAreShortened(string coin, int fixNum, string expected) =>
        Assert.Equal(expected, Utils.FormatCoin(decimal.Parse(coin), fixNum));

    [Fact]
    public void NumbersAndTimesAsText()
    {
        // Hours appear only from 3600 seconds on and aren't cut at a day.
        Assert.Equal(["00:59", "59:59", "01:00:00", "100:00:00"], new[] { 59, 3599, 3600, 360000 }.Select(Utils.FormatTime));
        // 11, 12, 13 and 111 take "th" in spite of their last digit, and 0 stays bare.
        Assert.Equal("1st 2nd 3rd 4th 11th 12th 13th 21st 111th 0",
            string.Join(' ', new[] { 1, 2, 3, 4, 11, 12, 13, 21, 111, 0 }.Select(n => n.GetOrdinal())));
        // A float gives text with a decimal, a double a whole number with halves going to the even
        // side: 12.5 to 12, 37.5 to 38.
        Assert.Equal(("25.6", 12, 38), (Utils.ToPercent(0.256f), Utils.ToPercent(0.125), Utils.ToPercent(0.375)));
        // January 2024 begins on a Monday, September 2024 on a Sunday.
        Assert.Equal([1, 2, 1, 2], new DateTime[] { new(2024, 1, 7), new(2024, 1, 8), new(2024, 9, 1), new(2024, 9, 2) }
            .Select(day => Utils.GetWeekInMonth(new DateTimeOffset(day, TimeSpan.Zero).ToUnixTimeSeconds())));
        // The shift is the number of bits in a digit. With 6 bits 63 is the last number of one
        // digit, and 64 is written "10".
        foreach (int shift in Enumerable.Range(1, 6))
            foreach (long number in new[] { 0, 63, 64, long.MaxValue })
                Assert.Equal(number, NumberConverter.UnCompressNumber(NumberConverter.CompressNumber(number, shift), shift));
        Assert.Equal("10", NumberConverter.CompressNumber(64, 6));
    }

    /// <summary>
    /// An empty part is a mistake as much as a letter, and so is a number too large for int. The
    /// message repeats the whole cell, so that it can be found in the table.
    /// </summary>
    [Theory, InlineData("20|2x|30"), InlineData("20||30"), InlineData("20|99999999999")]
    public void AListWithAMistakeIsTold(string cell) =>
        Assert.Contains($"in \"{cell}\" is no number", Assert.Throws<FormatException>(() => cell.Numbers<int>()).Message);

    sealed record Lot(int Weight) : MergeBlock.UI.IRandomItem;

    [Fact]
    public void LotsFollowTheirWeights()
    {
        var drawn = Enumerable.Range(0, 4000).CountBy(_ => Utils.RandomList([new Lot(0), new Lot(3), new Lot(1)]).Weight).ToDictionary();
        Assert.False(drawn.ContainsKey(0));
        // Weights 3 and 1 let 3000 of 4000 draws be expected. The spread is about 27, so a margin
        // of 300 practically never fails by chance.
        Assert.InRange(drawn[3], 2700, 3300);
        // When all weights are 0 there is nothing to draw from, and that is an error.
        Assert.Throws<InvalidOperationException>(() => Utils.RandomList([new Lot(0)]));

        int[] cards = [.. Enumerable.Range(0, 50)];
        cards.Shuffle();
        Assert.NotEqual(Enumerable.Range(0, 50), cards);
        // Sorted again they must be the same fifty, so none was lost or doubled.
        Assert.Equal(Enumerable.Range(0, 50), cards.Order());
    }

    /// <summary>
    /// Most items call next at once, and a hundred thousand nested calls could exhaust the stack,
    /// so the helper must go on without nesting. Item 5 keeps its next back: six are seen, and the
    /// rest follow only when it is called.
    /// </summary>
    [Fact]
    public void OneAfterTheOtherAlsoWhenOneTakesLonger()
    {
        var seen = new List<int>();
        Action? goOn = null;
        bool done = false;
        Enumerable.Range(0, 100_000).ForEachAsync((i, next) =>
        {
            seen.Add(i);
            if (i == 5) goOn = next;
            else next();
        }, () => done = true);
        Assert.Equal((6, false), (seen.Count, done));
        goOn!();
        Assert.Equal((100_000, true), (seen.Count, done));
    }
}
