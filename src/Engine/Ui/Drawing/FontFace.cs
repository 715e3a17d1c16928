using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>A typeface by its short name. Characters that it lacks come from whichever installed face has them.</summary>
public sealed class FontFace
{
    const int SizesAtHand = 24; // the library keeps 0.1 MB for each, though the atlas asks it only once for a letter

    static readonly Dictionary<(string Name, bool Bold), FontFace> faces = [];

    /// <summary>Of each, the first that the system has: those of Linux, of Windows and of macOS.</summary>
    static readonly Dictionary<string, string[]> families = new()
    {
        ["sans"] = ["Noto Sans CJK SC", "Microsoft YaHei", "PingFang SC"],
        ["serif"] = ["Noto Serif CJK SC", "SimSun", "Songti SC"],
    };

    readonly Dictionary<int, Glyph> glyphs = [];
    readonly Dictionary<string, SKFont> others = []; // faces that lent characters, by family
    readonly SKFontStyle style;
    readonly SKFont font;

    static FontFace() => SKGraphics.SetFontCacheCountLimit(SizesAtHand);

    FontFace(string[] families, bool bold)
    {
        style = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        var installed = families.Select(family => SKFontManager.Default.MatchFamily(family, style)).OfType<SKTypeface>();
        font = Glyph.MakeFont(installed.FirstOrDefault() ?? SKTypeface.Default);
    }

    /// <summary>The file that it comes from, and its number in there; null for a face without one.</summary>
    internal SKStreamAsset? OpenFile(out int index) => font.Typeface.OpenStream(out index);

    /// <summary>The face "sans" or "serif", or else one by its family's name. The serif face is always bold.</summary>
    public static FontFace Find(string name, bool bold)
    {
        bold |= name == "serif";
        lock (faces)
        {
            if (!faces.TryGetValue((name, bold), out var face))
                faces[(name, bold)] = face = new(families.GetValueOrDefault(name, [name]), bold);
            return face;
        }
    }

    /// <summary>The shape of a character.</summary>
    public Glyph Find(int character)
    {
        lock (glyphs)
        {
            if (!glyphs.TryGetValue(character, out var glyph)) glyphs[character] = glyph = Make(character);
            return glyph;
        }
    }

    Glyph Make(int character)
    {
        ushort own = font.GetGlyph(character);
        if (own != 0) return new(font, own, character);
        using var other = SKFontManager.Default.MatchCharacter(null, style, ["zh-Hans"], character);
        if (other is null) return new(font, 0, character);
        if (!others.TryGetValue(other.FamilyName, out var lender)) others[other.FamilyName] = lender = Glyph.MakeFont(other);
        return new(lender, lender.GetGlyph(character), character);
    }
}

/// <summary>
/// One character of a face. In the atlas it is white; with an outline it takes the left half of its place, and the outline the right one.
/// </summary>
public sealed class Glyph : AtlasSource
{
    const int DesignSize = 256; // the size in which shapes are read, to be scaled down
    const int Parts = 4; // sizes, outlines and shifts are told apart to a quarter of a pixel

    /// <summary>The width of such a half is a multiple of it.</summary>
    internal const int Step = 4;

    // The library draws dark text thinner than light text. This tone is good on dark and on light ground.
    static readonly SKColor Weight = new(150, 150, 150);

    readonly SKFont font;
    readonly ushort id;
    SKRect? shape; // what it covers in the design size
    bool isColored;

    internal Glyph(SKFont font, ushort id, int character)
    {
        this.font = font;
        this.id = id;
        Character = character;
        Span<float> width = stackalloc float[1];
        font.GetGlyphWidths([id], width, [], null);
        Advance = MathF.Round(width[0] * 16) / (16 * DesignSize); // clean numbers, so that ten characters of 20 make 200
    }

    public int Character { get; }

    /// <summary>How far the next character stands, as a part of the font size.</summary>
    public float Advance { get; }

    /// <summary>Whether it belongs to a script of square characters, which may break anywhere and stand on whole pixels.</summary>
    public bool IsSquare => Character >= 0x2e80;

    /// <summary>Whether it is a small picture with colors of its own, such as a laughing face.</summary>
    internal bool IsColored
    {
        get
        {
            shape ??= Measure();
            return isColored;
        }
    }

    internal static SKFont MakeFont(SKTypeface face) =>
        new(face, DesignSize) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };

    /// <summary>The form for a size, an outline (below 0: inside the letter) and a shift to the right, all in pixels.</summary>
    internal static AtlasForm Form(float size, float outline, float shift) =>
        new((int)MathF.Round(size * Parts), (int)MathF.Round(outline * Parts), (int)(shift * Parts));

    protected internal override SKRectI Extent(AtlasForm form)
    {
        var bounds = shape ??= Measure();
        if (bounds.IsEmpty) return default;
        float scale = (float)form.Width / Parts / DesignSize,
            more = 1 + (float)Math.Max(0, form.Height) / Parts; // fitting strokes to pixels moves them a little
        var room = SKRectI.Ceiling(new(bounds.Left * scale - more, bounds.Top * scale - more, bounds.Right * scale + more + 1,
            bounds.Bottom * scale + more), true);
        if (form.Height != 0) room.Right = room.Left + (room.Width + Step - 1) / Step * Step * 2;
        return room;
    }

    SKRect Measure()
    {
        using var path = font.GetGlyphPath(id);
        if (path is { IsEmpty: false }) return path.TightBounds;
        Span<SKRect> bounds = stackalloc SKRect[1];
        font.GetGlyphWidths([id], [], bounds, null);
        isColored = !bounds[0].IsEmpty; // blanks have no bounds either
        return bounds[0];
    }

    protected internal override void Paint(SKBitmap pixels, AtlasForm form, SKPointI origin)
    {
        using var sized = new SKFont(font.Typeface, (float)form.Width / Parts)
        {
            Hinting = SKFontHinting.Slight, Subpixel = true, LinearMetrics = true
        };
        using var text =
            SKTextBlob.CreatePositioned(MemoryMarshal.AsBytes([id]), SKTextEncoding.GlyphId, sized, [new((float)form.Variant / Parts, 0)]);
        var painted = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        painted.Clear();
        if (text is null) return;
        if (isColored)
        {
            using var picture = new SKCanvas(pixels);
            using var plain = new SKPaint();
            picture.DrawText(text, origin.X, origin.Y, plain);
            return;
        }

        // Bare opacity that is then made white takes half the time of painting in white.
        using var cover = new SKBitmap(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Alpha8, SKAlphaType.Premul));
        using var canvas = new SKCanvas(cover);
        canvas.Clear();
        canvas.Translate(origin.X, origin.Y);
        Paint(canvas, text, form);
        var parts = cover.GetPixelSpan();
        for (int i = 0; i < painted.Length; i++) painted[i] = parts[i] * 0x01010101u;
    }

    void Paint(SKCanvas canvas, SKTextBlob text, AtlasForm form)
    {
        using var fill = new SKPaint { IsAntialias = true, Color = Weight };
        canvas.DrawText(text, 0, 0, fill);
        if (form.Height == 0) return;

        using var line = new SKPaint
        {
            IsAntialias = true, Color = Weight, Style = form.Height > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke,
            StrokeWidth = Math.Abs(form.Height) * 2f / Parts, StrokeJoin = SKStrokeJoin.Round,
        };
        var room = Extent(form);
        int half = room.Width / 2;
        if (form.Height > 0)
        {
            canvas.DrawText(text, half, 0, line);
            return;
        }
        using var inside = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.ClipRect(new(room.Left + half, room.Top, room.Right, room.Bottom));
        canvas.DrawText(text, half, 0, fill);
        canvas.SaveLayer(inside);
        canvas.DrawText(text, half, 0, line);
        canvas.Restore();
    }
}
