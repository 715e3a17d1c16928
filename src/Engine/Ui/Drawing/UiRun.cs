using System.Numerics;

namespace Engine;

/// <summary>
/// Quads that follow one another and take one call, since they read one texture, or none (a slot below 0).
/// A shader that chooses among several textures would make a processor read them all, for every pixel.
/// </summary>
readonly record struct UiRun(int First, int Count, int Slot, bool IsFine)
{
    const float LargeArea = 300 * 300; // plain quads below it go along with their neighbours

    /// <summary>The longest run that begins with a quad.</summary>
    public static UiRun From(ReadOnlySpan<UiVertex> corners, int first)
    {
        (int Slot, bool IsFine)? reading = null;
        int end = first;
        for (; end * 4 < corners.Length; end++)
        {
            if (ReadBy(corners.Slice(end * 4, 4)) is not { } needed) continue;
            if (needed != (reading ??= needed)) break;
        }
        return new(first, end - first, reading?.Slot ?? -1, reading?.IsFine == true);
    }

    static (int Slot, bool IsFine)? ReadBy(ReadOnlySpan<UiVertex> quad)
    {
        var paint = quad[0].Paint;
        if (paint.Kind != PaintKind.Plain) return (paint.Slot, paint.Kind == PaintKind.FinePicture);
        var size = Vector2.Abs(quad[2].Place - quad[0].Place);
        return size.X * size.Y >= LargeArea ? (-1, false) : null;
    }
}
