/*
 * Builds the quads of one label and keeps them until scale, atlas version, color or visible count
 * differ. Paint compares these four and, when one differs, PaintAll walks the layout once for each
 * pass; AddPass picks the colors and hands every visible letter to AddLetter, AddIcon or
 * AddUnderline, which append to one array. The label, layout, atlas and scale are held in fields
 * during that walk, so the helpers rely on Paint having set them. Whoever changes something else,
 * such as the layout or an outline, has to call Forget before the next Paint.
 */
using System.Numerics;

namespace Engine;

/// <summary>
/// Turns a label's letters into quads, in pixels around the node's place: first all shadows, then all outlines, then the letters.
/// </summary>
sealed class TextPainter
{
    enum Pass { Letter, Shadow, Outline, InnerLine }

    UiQuad[] quads = [];
    /// <summary>
    /// Bit n of pages is set when a quad reads page n of the atlas.
    /// </summary>
    int count, pages;
    (float Scale, int Version, Color Color, int Visible) painted;

    // What is being painted.
    Label label = null!;
    TextLayout layout = null!;
    Atlas atlas = null!;
    float scale;

    /// <summary>
    /// A view into the reused array: the next repaint overwrites what it shows.
    /// </summary>
    public ReadOnlySpan<UiQuad> Quads => quads.AsSpan(0, count);

    /// <summary>
    /// The default has scale 0, so the next Paint with a positive scale differs from it and paints
    /// anew.
    /// </summary>
    public void Forget() => painted = default;

    /// <summary>Paints anew what has changed.</summary>
    public void Paint(Label label, TextLayout layout, Atlas atlas, float scale)
    {
        var wanted = (scale, atlas.Version, label.Color, label.VisibleCharacters);
        if (wanted != painted)
        {
            this.label = label;
            this.layout = layout;
            this.atlas = atlas;
            this.scale = scale;
            int version = atlas.Version;
            PaintAll();
            if (version != atlas.Version) PaintAll(); // finding room may have emptied a page that holds the first letters
            painted = wanted with { Version = atlas.Version };
        }
        // Runs without a repaint too, since kept quads still read their pages.
        for (int page = 0; page < Atlas.MostPages; page++) if ((pages >> page & 1) != 0) atlas.MarkUsed(page);
    }

    void PaintAll()
    {
        count = pages = 0;
        bool outlined = label.OutlineWidth > 0 && label.OutlineColor.A > 0;
        if (label.ShadowColor.A > 0) AddPass(Pass.Shadow, label.ShadowColor, label.ShadowOffset);
        if (outlined) AddPass(Pass.Outline, label.OutlineColor);
        AddPass(Pass.Letter, null);
        if (label.InnerLineWidth > 0) AddPass(Pass.InnerLine, label.InnerLineColor);
    }

    /// <summary>Adds all letters once, in the given color or else in their own.</summary>
    void AddPass(Pass pass, Color? color, Vector2 offset = default)
    {
        // A shadow or line fades along with its label: an opacity of 0.5 on a label of 0.5 gives
        // 0.25.
        uint upper = Ink.Pack(color is { } given ? given.WithAlpha(given.A * label.Color.A) : label.Color);
        uint lower = color is null && label.LowerColor.A > 0
            ? Ink.Pack(label.LowerColor.WithAlpha(label.LowerColor.A * label.Color.A))
            : upper;
        var shift = new Vector2(Sharpness.Whole(offset.X * scale), Sharpness.Whole(offset.Y * scale));
        // Shadow, outline and letter ask for the same width and so share one form in the atlas. A
        // negative width stands for a line inside the letter.
        float outline = label.OutlineColor.A > 0 ? Math.Max(0, label.OutlineWidth) * scale : 0;
        if (pass == Pass.InnerLine) outline = -label.InnerLineWidth * scale;
        int visible = label.VisibleCharacters < 0 ? int.MaxValue : label.VisibleCharacters;
        foreach (var line in layout.Lines)
            for (int i = line.Start; i < line.End; i++)
            {
                // Counts places in the text, spaces and icons included, and ends the whole pass,
                // which relies on the lines coming in rising order.
                if (i >= visible) return;
                ref readonly var letter = ref layout.Letters[i];
                var style = layout.Styles[letter.Style];
                // A letter with a color of its own gets it from top to foot, without the label's
                // gradient.
                bool own = color is null && style.HasColor;
                uint ink = own ? Ink.Pack(MarkedColor.Beside(label.Color, style.Color) * Color.White.WithAlpha(label.Color.A)) : upper;
                if (color is null && style.Underline) AddUnderline(letter, own ? ink : lower);
                if (letter.Icon is { } icon)
                {
                    if (color is null) AddIcon(icon, letter);
                }
                else if (letter.Character > ' ') AddLetter(letter, outline, shift, pass, ink, own ? ink : lower);
            }
    }

    void AddLetter(in Letter letter, float outline, Vector2 shift, Pass pass, uint upper, uint lower)
    {
        if (letter.Glyph!.IsColored)
        {
            if (pass != Pass.Letter) return;
            outline = 0;
            // The top byte is the opacity; copied to all four it is premultiplied white, as 0x80
            // becomes 0x80808080.
            upper = lower = (upper >> 24) * 0x01010101; // no tint but its own
        }
        float size = letter.Size * scale;
        var (whole, part) = PixelOf(letter);
        var form = Glyph.Form(size, outline, part);
        bool hasLine = form.Height != 0;
        if (!hasLine && pass is Pass.Outline or Pass.InnerLine) return; // too thin to be seen
        var region = atlas.Find(letter.Glyph, form);
        var corner = new Vector2(whole, Sharpness.Whole(letter.Place.Y * scale)) + shift;
        if (upper != lower)
        {
            // The gradient spans the same height for all letters of a size, from 0.1 of it under
            // the baseline to 0.85 above. At size 40 that is -4 to 34, so a quad whose top is at
            // 15 gets (15 + 4) / 38, half of each color, there.
            float foot = -0.1f * size, height = 0.95f * size;
            (upper, lower) =
                (Ink.Mix(lower, upper, (region.Place.Max.Y - foot) / height), Ink.Mix(lower, upper, (region.Place.Min.Y - foot) / height));
        }
        var place = region.Place;
        var texels = region.Texels;
        if (hasLine) (place, texels) = HalfOf(place, texels, isLetter: pass == Pass.Letter);
        // The place is already halved here, so its width is also the distance from the line back
        // to its letter in the texture.
        var paint = hasLine && pass == Pass.Outline
            ? new Paint(region.Page, PaintKind.Outline, Glow: (byte)(place.Size.X / Glyph.Step))
            : new Paint(region.Page, PaintKind.Picture);
        Add(new(new(place.Min + corner, place.Max + corner), texels, upper, lower, paint));
        pages |= 1 << region.Page;
    }

    /// <summary>
    /// The pixel on which a letter begins, and how far behind its edge. Square characters stand on whole pixels; Latin ones on quarters,
    /// else their gaps would look uneven.
    /// </summary>
    (float Whole, float Part) PixelOf(in Letter letter)
    {
        float x = letter.Place.X * scale;
        if (letter.Glyph!.IsSquare) return (Sharpness.Whole(x), 0);
        // Rounds to the nearest quarter: 10.4 gives pixel 10 and part 0.5, while 10.9 gives pixel
        // 11 and part 0.
        float whole = MathF.Floor(x + 0.125f);
        return (whole, MathF.Floor((x + 0.125f - whole) * 4) / 4);
    }

    /// <summary>In the atlas a letter that has a line stands to the left of it.</summary>
    static (Bounds Place, Bounds Texels) HalfOf(Bounds place, Bounds texels, bool isLetter)
    {
        float middle = texels.Center.X;
        // Both halves get the same place, the left one, so that letter and line lie on each other;
        // just the texels differ. A shadow takes the line's half.
        return (place with { Max = place.Max with { X = place.Center.X } },
            isLetter ? texels with { Max = texels.Max with { X = middle } } : texels with { Min = texels.Min with { X = middle } });
    }

    void AddIcon(Image icon, in Letter letter)
    {
        // At least one pixel each way, so a tiny scale never asks the atlas for an empty picture.
        int width = Math.Max(1, (int)Sharpness.Whole(letter.Advance * scale)),
            height = Math.Max(1, (int)Sharpness.Whole(letter.Size * 1.2f * scale));
        var region = atlas.Find(icon, new(width, height));
        var corner = new Vector2(Sharpness.Whole(letter.Place.X * scale), Sharpness.Whole((letter.Place.Y - letter.Size * 0.23f) * scale));
        uint ink = Ink.Pack(Color.White.WithAlpha(label.Color.A));
        Add(new(new(corner, corner + new Vector2(width, height)), region.Texels, ink, ink, new(region.Page, PaintKind.Picture)));
        pages |= 1 << region.Page;
    }

    void AddUnderline(in Letter letter, uint ink)
    {
        float left = Sharpness.Whole(letter.Place.X * scale);
        // Rounded from the far end and not from a rounded width, so the line meets that of a
        // letter beginning there without a gap.
        float right = Sharpness.Whole((letter.Place.X + letter.Advance + label.LetterSpacing) * scale);
        float top = Sharpness.Whole((letter.Place.Y - letter.Size * 0.11f) * scale);
        // A sixteenth of the letter's size, 3 pixels for 48, but no less than one. It grows
        // downward from the top.
        float thickness = Math.Max(1, Sharpness.Whole(letter.Size * scale / 16));
        // The default paint is plain color, so no page is noted.
        Add(new(new(new(left, top - thickness), new(right, top)), default, ink, ink, default));
    }

    void Add(in UiQuad quad)
    {
        // The array grows from 8 by doubling and is kept for later paints.
        if (count == quads.Length) Array.Resize(ref quads, Math.Max(8, count * 2));
        quads[count++] = quad;
    }
}
