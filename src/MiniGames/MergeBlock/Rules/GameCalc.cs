namespace MergeBlock;

/// <summary>The first row of a game, and what a chain is worth.</summary>
public static class GameCalc
{
    public const int ShortestCombo = 3;
    const int DoubledFrom = 18;

    /// <summary>Six blocks of which one has the start number; any number but 5 and 10 counts as 18.</summary>
    public static MapInfo GetInitBlocks(int number, Random random) => number switch
    {
        5 => RowFor5(random),
        10 => RowFor10(random),
        _ => RowFor18(random),
    };

    /// <summary>How many rows are pushed below the first before play begins.</summary>
    public static int RowsPushed(int number) => number switch { 5 => 1, 10 => 2, _ => 3 };

    /// <summary>The points for the numbers that the merges of a chain have used up, in their order.</summary>
    public static int Points(List<int> consumed, int maxNumber)
    {
        int sum = consumed.Sum() + consumed.Count;
        if (consumed.Count >= ShortestCombo) sum = 2 * sum + 1 + consumed[^1];
        return maxNumber >= DoubledFrom ? 2 * sum : sum;
    }

    public static T Pick<T>(this Random random, IReadOnlyList<T> among) => among[random.Next(among.Count)];

    static MapInfo RowFor5(Random random)
    {
        int ones = random.Next(2, 4), twos = random.Next(1, 3);
        int[] numbers = [5, .. Enumerable.Repeat(1, ones), .. Enumerable.Repeat(2, twos), .. Enumerable.Repeat(3, 5 - ones - twos)];
        return Lay([], [], numbers, random);
    }

    static MapInfo RowFor10(Random random)
    {
        int first = random.Next(5);
        int[] drawn = Shuffled(Enumerable.Range(1, 8), random);
        return Lay([first, PairBeside(first, first + 1, random)], [.. drawn[..3], 10], [drawn[0], drawn[random.Next(2) * 2 + 1]], random);
    }

    static MapInfo RowFor18(Random random)
    {
        int first = random.Next(4);
        int[] drawn = Shuffled(Enumerable.Range(1, 16), random);
        return Lay([first, first + 1, PairBeside(first, first + 2, random)], [.. drawn[..4], 18], [drawn[0]], random);
    }

    static int PairBeside(int from, int to, Random random) =>
        random.Pick([.. Enumerable.Range(0, GameManager.Column - 1).Where(left => left + 1 < from || left > to)]);

    /// <summary>Links some columns to their right neighbours, and deals numbers to the linked cells and to the loose ones.</summary>
    static MapInfo Lay(int[] links, int[] linked, int[] loose, Random random)
    {
        var cells = Enumerable.Range(0, GameManager.Column).OrderBy(cell => !links.Contains(cell) && !links.Contains(cell - 1));
        return new(cells.Zip([.. Shuffled(linked, random), .. Shuffled(loose, random)]).ToDictionary(),
            [.. links.Select(static left => (left, left + 1))]);
    }

    static int[] Shuffled(IEnumerable<int> numbers, Random random)
    {
        int[] all = [.. numbers];
        random.Shuffle(all);
        return all;
    }
}
