using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>Looks where a painted picture has anything to show, since clear pixels cost as much to draw as others.</summary>
static class InkSurvey
{
    const uint LeastOpaque = 0xfc000000;

    /// <summary>The part inside its margin that isn't clear, from (0, 0) at the lower left to (1, 1), and whether all is opaque.</summary>
    public static (Bounds Inked, bool IsOpaque) Of(SKBitmap bitmap, int margin)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        int width = bitmap.Width - 2 * margin, height = bitmap.Height - 2 * margin;
        Vector2 size = new(width, height), min = size, max = default;
        bool isOpaque = true;
        for (int y = 0; y < height; y++)
        {
            var row = pixels.Slice((margin + height - 1 - y) * bitmap.Width + margin, width);
            isOpaque = isOpaque && !row.ContainsAnyInRange(0u, LeastOpaque - 1);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            min = Vector2.Min(min, new(first, y));
            max = Vector2.Max(max, new(row.LastIndexOfAnyExcept(0u) + 1, y + 1));
        }
        return (new((min - Vector2.One) / size, (max + Vector2.One) / size), isOpaque); // a pixel more, into which its edge is blurred
    }
}
