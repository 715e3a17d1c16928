namespace MergeBlock;

// The links of a new row. They are known by codes: a column's number links it to the right, and Upward more links it to the block above.
public sealed partial class RowBuilder
{
    const int Upward = Column;

    readonly List<int> candidates = [];

    /// <summary>How large the largest group of this row is to be.</summary>
    int GetRelationCount() => highest switch
    {
        <= 9 => 0,
        <= 17 => 2,
        <= 20 => 3,
        _ => random.Next(100) < odds.FourRelation ? 4 : 3,
    };

    /// <summary>Chooses a group of the size that is due and a pair beside it; null when they don't fit.</summary>
    List<(int, int)>? CheckRelations(int[] row)
    {
        int size = GetRelationCount();
        if (size == 0) return [];
        candidates.Clear();
        candidates.AddRange(Enumerable.Range(0, Column - 1).Where(x => row[x] != row[x + 1]));
        candidates.AddRange(InGroupsOf(1, row).Select(static item => item.X + Upward));

        var options = size switch { 2 => [.. candidates.Select(static code => new[] { code })], 3 => Threes(row), _ => Fours(row) };
        if (options.Count == 0) return null;
        int[] group = random.Pick(options);
        candidates.RemoveAll(code => group.Any(taken => ColumnsOf(taken).Intersect(ColumnsOf(code)).Any()));
        return candidates.Count == 0 ? null : [.. group.Append(random.Pick(candidates)).Select(PairOf)];
    }

    static int[] ColumnsOf(int code) => code < Upward ? [code, code + 1] : [code - Upward];

    static (int, int) PairOf(int code) => code < Upward ? (code, code + 1) : (code - Upward, code);

    /// <summary>The blocks above that belong to groups of a size and differ from what comes below them.</summary>
    IEnumerable<GameItem> InGroupsOf(int size, int[] row) =>
        above.OfType<GameItem>().Where(item => item.MoveItem.Items.Count == size && item.Number != row[item.X]);

    List<int[]> Anchors(int size, int[] row) => [.. InGroupsOf(size, row).Select(static item => new[] { item.X + Upward })];

    List<int[]> Threes(int[] row) => Anchors(2, row) is [_, ..] anchors ? anchors : Runs(1);

    List<int[]> Fours(int[] row) =>
        Anchors(3, row) is [_, _, ..] anchors ? anchors : Hooks(row) is [_, _, ..] hooks ? hooks : Runs(2);

    /// <summary>A pair above goes on downward, and from there to each side on which it ends.</summary>
    List<int[]> Hooks(int[] row) =>
    [
        .. from item in InGroupsOf(2, row)
           let sides = new[] { item.Right is null ? item.X : -1, item.Left is null ? item.X - 1 : -1 }.Where(candidates.Contains).ToList()
           where sides.Count > 0
           select sides.Prepend(item.X + Upward).ToArray(),
    ];

    /// <summary>
    /// So many links in a line with one more, upward or onward. The link after the last that is taken has to be free too.
    /// </summary>
    List<int[]> Runs(int length)
    {
        List<int[]> options = [];
        for (int x = 0; x + length < Column - 1; x++)
        {
            if (!Enumerable.Range(x, length + 1).All(candidates.Contains)) continue;
            int[] run = [.. Enumerable.Range(x, length)];
            foreach (int code in Enumerable.Range(x + Upward, length + 1).Where(candidates.Contains)) options.Add([.. run, code]);
            if (candidates.Contains(x + length + 1)) options.Add([.. run, x + length]);
        }
        return options;
    }
}
