using System.Numerics;

namespace Engine;

/// <summary>
/// Quads that follow one another and take one call, since they read one texture in one way, or none.
/// A shader that chooses among several textures would make a processor read them all, for every pixel.
/// </summary>
readonly record struct UiRun(int First, int Count, TextureReading Reading)
{
    /// <summary>The longest run that begins with a quad.</summary>
    public static UiRun From(ReadOnlySpan<UiVertex> corners, int first)
    {
        TextureReading? reading = null;
        int end = first;
        for (; end * 4 < corners.Length; end++)
        {
            var needed = TextureReading.For(corners.Slice(end * 4, 4));
            if (needed is null && reading is not { IsOpaque: true }) continue; // what has no texture may be half-clear
            bool fits = reading is null ? end == first || needed is { IsOpaque: false } : needed == reading;
            if (!fits) break;
            reading = needed;
        }
        return new(first, end - first, reading ?? TextureReading.None);
    }
}

/// <summary>How the shader reads a texture for a quad.</summary>
/// <param name="Slot">Which texture; below 0 none.</param>
/// <param name="Look">What the shader calls the way to read it.</param>
/// <param name="IsOpaque">Whether nothing of what is behind shows through, so that a processor needn't read and mix that.</param>
readonly record struct TextureReading(int Slot, string Look, bool IsOpaque = false)
{
    const string Usual = "USUAL_PICTURE", Fine = "FINE_PICTURE", Exact = "EXACT_PICTURE";
    const float LargeArea = 300 * 300; // smaller quads go along with their neighbours, though they could be had cheaper
    const uint Opaque = 0xff000000;

    public static readonly TextureReading None = new(-1, Usual);

    /// <summary>Null for a small quad without a texture, which can go along with any.</summary>
    public static TextureReading? For(ReadOnlySpan<UiVertex> quad)
    {
        var paint = quad[0].Paint;
        if (paint.Kind == PaintKind.Plain) return IsLarge(quad) ? None : null;
        if (paint.Kind == PaintKind.FinePicture) return new(paint.Slot, Fine);
        if (paint.Kind is not (PaintKind.Picture or PaintKind.OpaquePicture) || !IsLarge(quad) || !IsPixelForPixel(quad))
            return new(paint.Slot, Usual);
        return new(paint.Slot, Exact, paint.Kind == PaintKind.OpaquePicture && (quad[0].Color & quad[2].Color) >= Opaque);
    }

    static bool IsLarge(ReadOnlySpan<UiVertex> quad)
    {
        var size = Vector2.Abs(quad[2].Place - quad[0].Place);
        return size.X * size.Y >= LargeArea;
    }

    /// <summary>Whether each pixel of the screen shows just one of the atlas, as backdrops at rest do.</summary>
    static bool IsPixelForPixel(ReadOnlySpan<UiVertex> quad)
    {
        const float Tolerance = 0.02f;
        if (quad[0].Paint.Slot >= Atlas.MostPages) return false;
        var first = Shift(quad[0]);
        if (Vector2.Distance(first, Vector2.Round(first)) > Tolerance) return false;
        foreach (ref readonly var corner in quad)
            if (Vector2.Distance(Shift(corner), first) > Tolerance) return false;
        return true;

        // Pages count downwards.
        static Vector2 Shift(in UiVertex corner) => corner.Texel * Atlas.PageSize - corner.Place * new Vector2(1, -1);
    }
}
