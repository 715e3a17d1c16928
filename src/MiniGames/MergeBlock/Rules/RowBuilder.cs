namespace MergeBlock;

/// <summary>In how many of a hundred rows there are two, three and four small numbers, and a group of four when the game is late.</summary>
public sealed record RowOdds(int Disturb_2, int Disturb_3, int Disturb_4, int FourRelation);

/// <summary>
/// Makes the row that comes in from below: most numbers near the highest, some small ones in their way, and nothing that merges at once.
/// </summary>
public sealed partial class RowBuilder(GameManager game, RowOdds odds, Random random)
{
    const int Column = GameManager.Column, MostSets = 52, MostArrangements = 10, MostLinkings = 6, NormalSpan = 5;

    readonly int highest = game.MaxNumber;
    readonly GameItem?[] above = [.. Enumerable.Range(0, Column).Select(x => game[x, 0])];

    /// <summary>The new blocks, with their links as they are after the push; null if none were found this time.</summary>
    public MapInfo? CreateNewItems()
    {
        for (int set = 0; set < MostSets; set++)
            if (FixItemsPos(DrawNumbers()) is { } row) return row;
        Log.Error("数据错误");
        return null;
    }

    List<int> DrawNumbers()
    {
        int totalPair = random.Next(1, 3);
        var seeds = Seeds().ToLookup(number => number < highest - NormalSpan);
        List<int> small = [.. seeds[true]], normal = [.. seeds[false]];
        int nowPair = GetDisturbNum(small, totalPair);
        GetNormalNum(normal, Column - small.Count, totalPair, nowPair);
        return [.. normal, .. small];
    }

    /// <summary>Help for a smallest number that is alone, and for a gap above the smallest.</summary>
    IEnumerable<int> Seeds()
    {
        var counts = game.GameItems.CountBy(static item => item.Number).OrderBy(static count => count.Key).ToList();
        if (counts is [{ Value: 1, Key: var alone }, ..] && alone != highest) yield return random.Next(1, alone + 1);
        if (counts is [var first, var second, _, ..] && second.Key - first.Key >= 2) yield return random.Next(first.Key + 1, second.Key);
    }

    int GetDisturbCount()
    {
        if (highest < NormalSpan + 2) return 0;
        int lot = random.Next(100);
        if (lot < odds.Disturb_4) return 4;
        lot -= odds.Disturb_4;
        if (lot < odds.Disturb_3) return 3;
        lot -= odds.Disturb_3;
        return lot < odds.Disturb_2 ? 2 : 1;
    }

    /// <summary>Fills up the small numbers, and tells how many of them were meant to be repeats.</summary>
    int GetDisturbNum(List<int> small, int totalPair)
    {
        int count = GetDisturbCount();
        if (small.Count >= count) return 0;
        int repeats = random.Next(Math.Min(count / 2, totalPair) + 1), most = highest - NormalSpan - 1;
        AddDistinct(small, count - repeats, 1, most);
        AddRepeats(small, count, 1, most);
        return repeats;
    }

    void GetNormalNum(List<int> normal, int count, int totalPair, int nowPair)
    {
        int most = highest >= game.MaxCount - 1 ? highest : highest < 20 ? highest - 2 : highest - 1;
        int least = Math.Max(highest - NormalSpan, 1), pairs = count < 5 ? totalPair : 2;
        int repeats = pairs == nowPair ? 0 : random.Next(nowPair == 0 ? 1 : 0, Math.Min(count / 2, pairs - nowPair) + 1);
        AddDistinct(normal, count - repeats, least, most);
        if (normal is [var only] && only == highest) normal[0]--;
        AddRepeats(normal, count, least, Math.Min(most, highest - 1));
    }

    void AddDistinct(List<int> numbers, int count, int least, int most)
    {
        var range = Enumerable.Range(least, most - least + 1).ToList();
        while (numbers.Count < Math.Min(count, range.Count)) numbers.Add(random.Pick([.. range.Except(numbers)]));
    }

    void AddRepeats(List<int> numbers, int count, int least, int most)
    {
        while (numbers.Count < count)
            numbers.Add(numbers.Distinct().Where(number => number >= least && number <= most).ToList() is [_, ..] known
                ? random.Pick(known)
                : random.Next(least, most + 1));
    }

    MapInfo? FixItemsPos(List<int> numbers)
    {
        if (numbers.Concat(above.OfType<GameItem>().Select(static item => item.Number)).CountBy(static number => number)
            .Any(static count => count.Value > Column)) return null;
        for (int arrangement = 0; arrangement < MostArrangements; arrangement++)
            if (FixPosIter(numbers) is { } row && !CheckUpLinked(row))
                for (int linking = 0; linking < MostLinkings; linking++)
                    if (CheckRelations(row) is { } links) return new(row.Index().ToDictionary(), links);
        return null;
    }

    /// <summary>Deals the numbers to the columns, those first that can't stand everywhere.</summary>
    int[]? FixPosIter(List<int> numbers)
    {
        int[] row = new int[Column];
        foreach (int number in numbers.OrderBy(number => !Enumerable.Range(0, Column).Any(x => IsForbidden(number, x))))
        {
            var free = Enumerable.Range(0, Column).Where(x => row[x] == 0 && !IsForbidden(number, x)).ToList();
            if (free.Count == 0) return null;
            row[random.Pick(free)] = number;
        }
        return row;
    }

    bool IsForbidden(int number, int x) => above[x] is { Left: null, Right: null } lone && lone.Number == number;

    /// <summary>Whether a run of linked blocks would stand on nothing but its equals.</summary>
    bool CheckUpLinked(int[] row)
    {
        return above.Any(first => first is { Left: null } && Sinks(first));

        bool Sinks(GameItem? item) => item is null || item.Number == row[item.X] && Sinks(item.Right);
    }
}
