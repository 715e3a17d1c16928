using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Where the letters of a label stand: its lines broken, aligned and made to fit. Needs no window.</summary>
sealed class TextLayout
{
    const float Baseline = 0.37f; // how far square characters' middle is above the baseline, as a part of their size
    const float SmallestFit = 0.4f;
    const float ShortLine = 1 / 3f; // below this part of the room the last line looks lost
    const int MostSpoken = 3; // lines that are read as one sentence, and should end where it pauses; longer texts fill theirs

    [ThreadStatic] static List<TextLine>? measured;

    readonly List<Letter> letters = [];
    readonly List<TextLine> lines = [];

    public List<TextStyle> Styles { get; } = [];
    public Span<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public Span<TextLine> Lines => CollectionsMarshal.AsSpan(lines);

    /// <summary>What the text covers, its last line's room included.</summary>
    public Bounds Covered { get; private set; }

    /// <summary>The room that the whole text takes when lines may be so wide.</summary>
    public Vector2 Measure(Label label, float widest)
    {
        Read(label);
        LineBreaks.Find(Letters, widest, label.LetterSpacing, label.Size, measured ??= []);
        return SizeOf(measured, label);
    }

    /// <summary>Places the letters in a rectangle.</summary>
    public void Arrange(Label label, Bounds room)
    {
        Read(label);
        BreakLines(label, room.Size);
        var size = SizeOf(lines, label);
        float top = label.VerticalAlign switch
        {
            VerticalAlign.Top => room.Max.Y,
            VerticalAlign.Middle => room.Center.Y + size.Y / 2,
            _ => room.Min.Y + size.Y,
        };
        float left = float.MaxValue, next = top;
        foreach (ref var line in Lines)
        {
            float height = line.TallestSize * label.LineSpacing, baseline = next - height / 2 - Baseline * line.TallestSize;
            float x = label.Align switch
            {
                TextAlign.Left => room.Min.X,
                TextAlign.Center => room.Center.X - line.Width / 2,
                _ => room.Max.X - line.Width,
            };
            left = Math.Min(left, x);
            next -= height;
            line.Place = new(x, baseline);
            line.Bottom = next;
            PlaceLetters(line, label.LetterSpacing);
        }
        Covered = new(new(left, next), new(left + size.X, top));
    }

    void BreakLines(Label label, Vector2 room)
    {
        float widest = label.Wrap ? room.X : float.MaxValue;
        LineBreaks.Find(Letters, widest, label.LetterSpacing, label.Size, lines);
        if (label.Overflow == TextOverflow.Shrink) Shrink(label, room);
        if (label.Overflow == TextOverflow.Ellipsis) CutOff(label, room);
        if (lines.Count < 2 || !label.Wrap || (!label.Even && label.Align != TextAlign.Center)) return;
        if (lines[^1].Width < widest * ShortLine) EvenOut(label, widest);
        if (lines.Count <= MostSpoken) LineBreaks.PreferPauses(Letters, widest * ShortLine, widest, label.LetterSpacing, lines);
    }

    void PlaceLetters(in TextLine line, float spacing)
    {
        var place = line.Place;
        bool hasBreak = line.End < letters.Count && letters[line.End].Character == '\n'; // which has a place for the text cursor
        foreach (ref var letter in Letters[line.Start..(hasBreak ? line.End + 1 : line.End)])
        {
            letter.Place = place;
            place.X += letter.Advance + spacing;
        }
    }

    void Read(Label label)
    {
        Markup.Read(label.Text, label.RichText, label.Face, new(label.Size, Color.White, Bold: label.Bold), letters, Styles);
        SignSpacing.Tighten(Letters);
    }

    static Vector2 SizeOf(List<TextLine> lines, Label label)
    {
        var size = Vector2.Zero;
        foreach (var line in lines) size = new(Math.Max(size.X, line.Width), size.Y + line.TallestSize * label.LineSpacing);
        return size;
    }

    void Shrink(Label label, Vector2 room)
    {
        float factor = 1;
        for (var size = SizeOf(lines, label); (size.X > room.X + 0.01f || size.Y > room.Y + 0.01f)
            && factor > SmallestFit; size = SizeOf(lines, label))
        {
            // Wrapped text gets shorter lines and fewer of them, so it is approached in small steps.
            float step = label.Wrap && lines.Count > 1 ? 0.95f : Math.Min(0.999f, Math.Min(room.X / size.X, room.Y / size.Y));
            factor *= step;
            foreach (ref var letter in Letters)
            {
                letter.Size *= step;
                letter.Advance *= step;
            }
            LineBreaks.Find(Letters, label.Wrap ? room.X : float.MaxValue, label.LetterSpacing, label.Size * factor, lines);
        }
    }

    /// <summary>Finds the narrowest room in which there are no more lines than now.</summary>
    void EvenOut(Label label, float widest)
    {
        int count = lines.Count;
        float size = lines.Max(static line => line.TallestSize), tooNarrow = 0;
        while (widest - tooNarrow > size / 4)
        {
            float width = (tooNarrow + widest) / 2;
            LineBreaks.Find(Letters, width, label.LetterSpacing, label.Size, lines);
            if (lines.Count > count) tooNarrow = width;
            else widest = width;
        }
        LineBreaks.Find(Letters, widest, label.LetterSpacing, label.Size, lines);
    }

    void CutOff(Label label, Vector2 room)
    {
        int fitting = 0;
        for (float height = 0; fitting < lines.Count; fitting++)
            if ((height += lines[fitting].TallestSize * label.LineSpacing) > room.Y + 0.01f && fitting > 0) break;
        if (fitting == lines.Count && lines[^1].Width <= room.X + 0.01f) return;

        var last = lines[fitting - 1];
        var sign = FontFace.Find(label.Face, label.Bold).Find('…');
        var dots = new Letter(sign, null, label.Text.Length, 0, last.TallestSize, sign.Advance * last.TallestSize);
        int end = last.Start;
        float width = dots.Advance;
        while (end < letters.Count && letters[end].Character != '\n'
            && width + letters[end].Advance + label.LetterSpacing <= room.X + 0.01f)
            width += letters[end++].Advance + label.LetterSpacing;
        letters.RemoveRange(end, letters.Count - end);
        letters.Add(dots);
        lines.RemoveRange(fitting - 1, lines.Count - fitting + 1);
        lines.Add(new(last.Start, end + 1, width, last.TallestSize));
    }
}
