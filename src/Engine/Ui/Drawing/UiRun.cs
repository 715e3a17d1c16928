using System.Numerics;

namespace Engine;

/// <summary>
/// Quads that follow one another and take one call, since they read one texture, or none (a slot below 0).
/// A shader that chooses among several textures would make a processor read them all, for every pixel.
/// </summary>
readonly record struct UiRun(int First, int Count, int Slot)
{
    const float LargeArea = 300 * 300; // plain quads below it go along with their neighbours

    /// <summary>The longest run that begins with a quad.</summary>
    public static UiRun From(ReadOnlySpan<UiVertex> corners, int first)
    {
        int? slot = null;
        int end = first;
        for (; end * 4 < corners.Length; end++)
        {
            if (SlotNeeded(corners.Slice(end * 4, 4)) is not { } needed) continue;
            if (needed != (slot ??= needed)) break;
        }
        return new(first, end - first, slot ?? -1);
    }

    static int? SlotNeeded(ReadOnlySpan<UiVertex> quad)
    {
        if (quad[0].Paint.Kind != PaintKind.Plain) return quad[0].Paint.Slot;
        var size = Vector2.Abs(quad[2].Place - quad[0].Place);
        return size.X * size.Y >= LargeArea ? -1 : null;
    }
}
