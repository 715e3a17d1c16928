using System.Numerics;

namespace Engine;

/// <summary>
/// Quads that follow one another and take one call, since they read one texture, or none (a slot below 0), with one form of the shader.
/// A shader that chooses among several textures would make a processor read them all, for every pixel.
/// </summary>
readonly record struct UiRun(int First, int Count, int Slot, string Form)
{
    /// <summary>What the shader calls its forms; the usual one multiplies a picture by a color.</summary>
    const string Usual = "USUAL", OnlyPicture = "ONLY_PICTURE", OnlyColor = "ONLY_COLOR", Elaborate = "ELABORATE";

    const int Most = 170; // from more at once the software driver makes triangles, which it draws at a third of the speed
    const float LargeArea = 300 * 300; // for less, a call of its own costs more than it saves

    /// <summary>The longest run that begins with a quad.</summary>
    public static UiRun From(ReadOnlySpan<UiVertex> corners, int first)
    {
        var (slot, form) = Needs(corners.Slice(first * 4, 4));
        int end = first + 1, most = Math.Min(corners.Length / 4, first + Most);
        while (end < most && Needs(corners.Slice(end * 4, 4)) == (slot, form)) end++;
        return new(first, end - first, slot, form);
    }

    static (int Slot, string Form) Needs(ReadOnlySpan<UiVertex> quad)
    {
        const uint White = 0xffffffff;
        var paint = quad[0].Paint;
        bool isFading = paint.Kind == PaintKind.Outline && (quad[0].Color & quad[2].Color) >> 24 < 255;
        if (paint.Grey != 0 || isFading || paint.Glow != 0 && paint.Kind != PaintKind.Outline) return (paint.Slot, Elaborate);
        if (paint.Kind == PaintKind.Plain) return (-1, OnlyColor);
        return (paint.Slot, (quad[0].Color & quad[2].Color) == White && IsLarge(quad) ? OnlyPicture : Usual);
    }

    static bool IsLarge(ReadOnlySpan<UiVertex> quad)
    {
        var size = Vector2.Abs(quad[2].Place - quad[0].Place);
        return size.X * size.Y >= LargeArea;
    }
}
