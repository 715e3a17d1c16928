using System.Numerics;

namespace OrvPlugin.QR;

/// <summary>The square of a code: the marks by which readers find their way, and the words that wind between them.</summary>
sealed class Symbol
{
    const int QuietZone = 4, TimingLine = 6, FirstNumberedVersion = 7;
    const int FormatDivisor = 0x537, FormatMask = 0x5412, VersionDivisor = 0x1F25;

    readonly int version, side;
    readonly ECCLevel level;
    readonly bool?[,] marks; // null where words go

    public Symbol(int version, ECCLevel level)
    {
        this.version = version;
        this.level = level;
        side = 4 * version + 17;
        marks = new bool?[side, side];
        DrawFinders();
        DrawAlignments();
        for (int i = 0; i < side; i++) marks[i, TimingLine] = marks[TimingLine, i] ??= i % 2 == 0;
        DrawFormat(mask: 0);
        if (version >= FirstNumberedVersion) DrawVersion();
    }

    public int FreeModules => Way().Count();

    public QRCode Finish(byte[] words)
    {
        bool[] bits = [.. words.SelectMany(static word => QRCodeGenerator.Bits(word, 8))], margin = new bool[QuietZone];
        var rows = Enumerable.Range(0, MaskPattern.All.Length).Select(mask => Lay(bits, mask)).MinBy(MaskPattern.Score)!;
        var blank = margin.Select(_ => new bool[side + 2 * QuietZone]);
        return new(version, [.. blank, .. rows.Select(row => (bool[])[.. margin, .. row, .. margin]), .. blank]);
    }

    bool[][] Lay(bool[] bits, int mask)
    {
        DrawFormat(mask);
        var all = Enumerable.Range(0, side);
        bool[][] rows = [.. all.Select(row => all.Select(column => marks[row, column] ?? false).ToArray())];
        foreach (var (i, (row, column)) in Way().Index())
            rows[row][column] = (i < bits.Length && bits[i]) ^ MaskPattern.All[mask](row, column);
        return rows;
    }

    // From the lower right corner up and down through pairs of columns.
    IEnumerable<(int Row, int Column)> Way()
    {
        bool goesUp = true;
        for (int right = side - 1; right > 0; right -= right == TimingLine + 2 ? 3 : 2, goesUp = !goesUp)
            for (int step = 0; step < 2 * side; step++)
            {
                int row = goesUp ? side - 1 - step / 2 : step / 2, column = right - step % 2;
                if (marks[row, column] is null) yield return (row, column);
            }
    }

    void DrawFinders()
    {
        foreach (var (row, column) in new[] { (3, 3), (3, side - 4), (side - 4, 3) })
            DrawRings(row, column, [true, true, false, true, false]);
    }

    // They are an even number of modules apart, counted from the far side; the first gap takes what is left.
    void DrawAlignments()
    {
        if (version == 1) return;
        int gaps = version / 7 + 1, last = side - 7;
        int gap = version == 32 ? 26 : 2 * (int)Math.Ceiling((last - TimingLine) / (2.0 * gaps));
        int[] lines = [TimingLine, .. Enumerable.Range(0, gaps).Select(i => last - i * gap)];
        foreach (int row in lines)
            foreach (int column in lines)
                if (marks[row, column] is null) DrawRings(row, column, [true, false, true]);
    }

    void DrawRings(int middleRow, int middleColumn, bool[] rings)
    {
        int reach = rings.Length - 1;
        for (int row = Math.Max(middleRow - reach, 0); row <= Math.Min(middleRow + reach, side - 1); row++)
            for (int column = Math.Max(middleColumn - reach, 0); column <= Math.Min(middleColumn + reach, side - 1); column++)
                marks[row, column] = rings[Math.Max(Math.Abs(row - middleRow), Math.Abs(column - middleColumn))];
    }

    // Once round the upper left finder, and once more shared between the other two.
    void DrawFormat(int mask)
    {
        int levelBits = level switch { ECCLevel.L => 1, ECCLevel.M => 0, ECCLevel.Q => 3, _ => 2 };
        int format = WithCheckBits(levelBits << 3 | mask, FormatDivisor) ^ FormatMask;
        for (int i = 0; i < 15; i++)
        {
            bool isDark = (format >> i & 1) != 0;
            if (i < 8) marks[PastTimingLine(i), 8] = marks[8, side - 1 - i] = isDark;
            else marks[8, PastTimingLine(14 - i)] = marks[side - 15 + i, 8] = isDark;
        }
        marks[side - 8, 8] = true;

        static int PastTimingLine(int place) => place < TimingLine ? place : place + 1;
    }

    void DrawVersion()
    {
        int number = WithCheckBits(version, VersionDivisor);
        for (int i = 0; i < 18; i++) marks[i / 3, side - 11 + i % 3] = marks[side - 11 + i % 3, i / 3] = (number >> i & 1) != 0;
    }

    static int WithCheckBits(int value, int divisor)
    {
        int width = BitOperations.Log2((uint)divisor), rest = value << width;
        while (rest >> width != 0) rest ^= divisor << BitOperations.Log2((uint)rest) - width;
        return value << width | rest;
    }
}
