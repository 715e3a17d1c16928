namespace OrvPlugin.QR;

/// <summary>The patterns by which a symbol's words are inverted, so that they don't look like its marks.</summary>
static class MaskPattern
{
    const int LongRun = 5, ForRun = 3, ForSquare = 3, ForFalseFinder = 40, ForImbalance = 10;
    static readonly bool[] finder = [true, false, true, true, true, false, true], gap = new bool[4];
    static readonly bool[][] falseFinders = [[.. finder, .. gap], [.. gap, .. finder]];

    public static readonly Func<int, int, bool>[] All =
    [
        static (row, column) => (row + column) % 2 == 0,
        static (row, _) => row % 2 == 0,
        static (_, column) => column % 3 == 0,
        static (row, column) => (row + column) % 3 == 0,
        static (row, column) => (row / 2 + column / 3) % 2 == 0,
        static (row, column) => row * column % 2 + row * column % 3 == 0,
        static (row, column) => (row * column % 2 + row * column % 3) % 2 == 0,
        static (row, column) => ((row + column) % 2 + row * column % 3) % 2 == 0,
    ];

    /// <summary>How hard a symbol is to read.</summary>
    public static int Score(bool[][] rows)
    {
        var columns = rows.Select((_, column) => Array.ConvertAll(rows, row => row[column]));
        int all = rows.Length * rows.Length, dark = rows.Sum(static row => row.Count(static isDark => isDark));
        int twentiethsOffHalf = Math.Abs(20 * dark - 10 * all) / all;
        return rows.Concat(columns).Sum(ScoreLine) + ForSquare * CountSquares(rows) + ForImbalance * twentiethsOffHalf;
    }

    static int ScoreLine(bool[] line)
    {
        int score = 0;
        for (int i = 0, run = 0; i < line.Length; i++)
        {
            run = i > 0 && line[i] == line[i - 1] ? run + 1 : 1;
            if (run >= LongRun) score += run == LongRun ? ForRun : 1;
            foreach (var pattern in falseFinders)
                if (line.AsSpan(i).StartsWith(pattern)) score += ForFalseFinder;
        }
        return score;
    }

    static int CountSquares(bool[][] rows) => rows.Zip(rows.Skip(1), static (upper, lower) => Enumerable.Range(1, upper.Length - 1)
        .Count(i => upper[i] == upper[i - 1] && upper[i] == lower[i] && upper[i] == lower[i - 1])).Sum();
}
