using System.Numerics;

namespace Engine;

/// <summary>A line of a text: its first letter, the one after its last, and its size.</summary>
record struct TextLine(int Start, int End, float Width, float TallestSize)
{
    /// <summary>Where its first letter stands, and where its room ends; known once the text is arranged.</summary>
    public Vector2 Place;
    public float Bottom;
}

/// <summary>
/// Breaks text into lines as Chinese books do: anywhere but before closing and after opening signs, and never inside a Latin word.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "，。、；：？！）》」』】〕〉”’…—·～％‰℃,.!?;:)]}%…»›";
    const string NeverLast = "（《「『【〔〈“‘([{«‹$￥¥#";
    const string Pauses = "，。；：？！…）》」』】”’,.;:?!)";
    const string Asides = "（("; // which begin a line as well as a sentence does
    const int FurthestPause = 5;

    /// <summary>Fills the list with lines no wider than allowed.</summary>
    public static void Find(ReadOnlySpan<Letter> letters, float widest, float spacing, float ownSize, List<TextLine> lines)
    {
        lines.Clear();
        int start = 0, lastBreak = 0;
        float width = 0;
        for (int i = 0; i < letters.Length; i++)
        {
            ref readonly var letter = ref letters[i];
            if (letter.Character == '\n')
            {
                lines.Add(Measure(letters, start, i, spacing, ownSize));
                start = lastBreak = i + 1;
                width = 0;
                continue;
            }
            if (i > start && MayBreak(letters[i - 1].Character, letter.Character)) lastBreak = i;
            // A space may stick out, since nobody sees it.
            if (width + letter.Advance > widest + 0.01f && i > start && letter.Character != ' ')
            {
                int end = lastBreak > start ? lastBreak : i;
                lines.Add(Measure(letters, start, end, spacing, ownSize));
                start = lastBreak = end;
                width = 0;
                for (int k = start; k < i; k++) width += letters[k].Advance + spacing;
            }
            width += letter.Advance + spacing;
        }
        lines.Add(Measure(letters, start, letters.Length, spacing, ownSize));
    }

    /// <summary>Ends lines where a sentence pauses, if that is but a few letters away and leaves both lines as long as allowed.</summary>
    public static void PreferPauses(ReadOnlySpan<Letter> letters, float shortest, float widest, float spacing, List<TextLine> lines)
    {
        for (int i = 0; i + 1 < lines.Count; i++)
        {
            var line = lines[i];
            var next = lines[i + 1];
            if (line.End != next.Start || IsPause(letters, line.End)) continue;
            for (int moved = 1; moved <= FurthestPause; moved++)
                if (TryEndAt(letters, line.End + moved, i, (shortest, widest), spacing, lines)
                    || TryEndAt(letters, line.End - moved, i, (shortest, widest), spacing, lines)) break;
        }
    }

    static bool TryEndAt(
        ReadOnlySpan<Letter> letters, int end, int place, (float Shortest, float Widest) allowed, float spacing, List<TextLine> lines)
    {
        var line = lines[place];
        var next = lines[place + 1];
        if (end <= line.Start || end >= next.End) return false;
        if (!IsPause(letters, end) || !MayBreak(letters[end - 1].Character, letters[end].Character)) return false;
        var first = Measure(letters, line.Start, end, spacing, line.TallestSize);
        var second = Measure(letters, end, next.End, spacing, next.TallestSize);
        if (Math.Min(first.Width, second.Width) < allowed.Shortest || Math.Max(first.Width, second.Width) > allowed.Widest) return false;
        lines[place] = first;
        lines[place + 1] = second;
        return true;
    }

    static bool IsPause(ReadOnlySpan<Letter> letters, int end) =>
        Is(letters[end - 1].Character, Pauses) || Is(letters[end].Character, Asides);

    static bool MayBreak(int before, int after)
    {
        if (after == ' ' || Is(after, NeverFirst) || Is(before, NeverLast)) return false;
        return before is ' ' or '-' || before >= 0x2e80 || after >= 0x2e80;
    }

    static bool Is(int character, string among) => character <= char.MaxValue && among.Contains((char)character);

    static TextLine Measure(ReadOnlySpan<Letter> letters, int start, int end, float spacing, float ownSize)
    {
        int seen = end;
        while (seen > start && letters[seen - 1].Character == ' ') seen--;
        float width = seen > start ? -spacing : 0, tallest = 0;
        for (int i = start; i < seen; i++)
        {
            width += letters[i].Advance + spacing;
            tallest = Math.Max(tallest, letters[i].Size);
        }
        return new(start, end, width, tallest > 0 ? tallest : ownSize);
    }
}
