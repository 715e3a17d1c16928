namespace Engine;

/// <summary>Cuts convex shapes along straight lines.</summary>
static class Polygon
{
    /// <summary>Room for a quad cut by two lines and then by the four sides of a rectangle.</summary>
    public const int MostCorners = 12;

    /// <summary>What of a shape lies inside a rectangle. The shape is in the first buffer, the result in either.</summary>
    public static ReadOnlySpan<UiVertex> Clip(Span<UiVertex> one, Span<UiVertex> other, int count, in Bounds clip)
    {
        count = Cut(one[..count], other, 1, 0, -clip.Min.X);
        count = Cut(other[..count], one, -1, 0, clip.Max.X);
        count = Cut(one[..count], other, 0, 1, -clip.Min.Y);
        count = Cut(other[..count], one, 0, -1, clip.Max.Y);
        return one[..count];
    }

    /// <summary>Keeps the part where a*x + b*y + c isn't negative, and returns how many corners it has.</summary>
    public static int Cut(ReadOnlySpan<UiVertex> shape, Span<UiVertex> result, float a, float b, float c)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly var from = ref shape[i];
            ref readonly var to = ref shape[(i + 1) % shape.Length];
            float before = a * from.Place.X + b * from.Place.Y + c, after = a * to.Place.X + b * to.Place.Y + c;
            if (before >= 0) result[count++] = from;
            if (before >= 0 != after >= 0) result[count++] = UiVertex.Mix(from, to, before / (before - after));
        }
        return count;
    }
}
