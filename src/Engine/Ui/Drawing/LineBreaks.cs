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
                Add(letters, start, i, spacing, ownSize, lines);
                start = lastBreak = i + 1;
                width = 0;
                continue;
            }
            if (i > start && MayBreak(letters[i - 1].Character, letter.Character)) lastBreak = i;
            // A space may stick out, since nobody sees it.
            if (width + letter.Advance > widest + 0.01f && i > start && letter.Character != ' ')
            {
                int end = lastBreak > start ? lastBreak : i;
                Add(letters, start, end, spacing, ownSize, lines);
                start = lastBreak = end;
                width = 0;
                for (int k = start; k < i; k++) width += letters[k].Advance + spacing;
            }
            width += letter.Advance + spacing;
        }
        Add(letters, start, letters.Length, spacing, ownSize, lines);
    }

    static bool MayBreak(int before, int after)
    {
        if (after == ' ' || Is(after, NeverFirst) || Is(before, NeverLast)) return false;
        return before is ' ' or '-' || before >= 0x2e80 || after >= 0x2e80;
    }

    static bool Is(int character, string among) => character <= char.MaxValue && among.Contains((char)character);

    static void Add(ReadOnlySpan<Letter> letters, int start, int end, float spacing, float ownSize, List<TextLine> lines)
    {
        int seen = end;
        while (seen > start && letters[seen - 1].Character == ' ') seen--;
        float width = seen > start ? -spacing : 0, tallest = 0;
        for (int i = start; i < seen; i++)
        {
            width += letters[i].Advance + spacing;
            tallest = Math.Max(tallest, letters[i].Size);
        }
        lines.Add(new(start, end, width, tallest > 0 ? tallest : ownSize));
    }
}
