using System.Numerics;

namespace Engine;

/// <summary>
/// Quads that follow one another and take one call, since they read one texture in one way, or none (a slot below 0).
/// A shader that chooses among several textures would make a processor read them all, for every pixel.
/// </summary>
readonly record struct UiRun(int First, int Count, int Slot, string Look)
{
    /// <summary>What the shader calls the ways to read a texture.</summary>
    const string Usual = "USUAL_PICTURE", Fine = "FINE_PICTURE", Exact = "EXACT_PICTURE";

    /// <summary>Whether nothing of what is behind it shows through, so that a processor needn't read and mix that.</summary>
    public bool IsOpaque { get; init; }

    const float LargeArea = 300 * 300; // smaller quads go along with their neighbours, though they could be had cheaper

    /// <summary>The longest run that begins with a quad.</summary>
    public static UiRun From(ReadOnlySpan<UiVertex> corners, int first)
    {
        (int Slot, string Look, bool IsOpaque)? reading = null;
        int end = first;
        for (; end * 4 < corners.Length; end++)
        {
            if (ReadBy(corners.Slice(end * 4, 4)) is not { } needed)
            {
                if (reading is { IsOpaque: true }) break; // it may be half-clear
                continue;
            }
            if (needed.IsOpaque && reading is null && end > first) break;
            if (needed != (reading ??= needed)) break;
        }
        return new(first, end - first, reading?.Slot ?? -1, reading?.Look ?? Usual) { IsOpaque = reading?.IsOpaque ?? false };
    }

    static (int Slot, string Look, bool IsOpaque)? ReadBy(ReadOnlySpan<UiVertex> quad)
    {
        const uint Opaque = 0xff000000;
        var paint = quad[0].Paint;
        if (paint.Kind == PaintKind.Plain) return IsLarge(quad) ? (-1, Usual, false) : null;
        if (paint.Kind == PaintKind.FinePicture) return (paint.Slot, Fine, false);
        if (paint.Kind is not (PaintKind.Picture or PaintKind.OpaquePicture) || !IsLarge(quad) || !IsPixelForPixel(quad))
            return (paint.Slot, Usual, false);
        return (paint.Slot, Exact, paint.Kind == PaintKind.OpaquePicture && (quad[0].Color & quad[2].Color) >= Opaque);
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
