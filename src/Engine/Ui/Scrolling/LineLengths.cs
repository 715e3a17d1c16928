namespace Engine;

/// <summary>Where the lines of a long list begin, whether they are all of one length or each has its own.</summary>
readonly struct LineLengths
{
    readonly float step, gap;
    readonly float[]? starts;

    public LineLengths(int count, float length, float gap, Func<int, float>? measure, Func<int, float>? space)
    {
        Count = count;
        step = length + gap;
        this.gap = gap;
        if (measure is null && space is null) return;
        starts = new float[count + 1];
        for (int i = 0; i < count; i++)
        {
            starts[i] += space?.Invoke(i) ?? 0;
            starts[i + 1] = starts[i] + (measure?.Invoke(i) ?? length) + gap;
        }
        starts[count] += space?.Invoke(count) ?? 0;
    }

    public int Count { get; }

    /// <summary>The length of all lines together.</summary>
    public float Total => Count == 0 ? 0 : Start(Count) - gap;

    public float Start(int line) => starts is null ? line * step : starts[line];

    /// <summary>The line at a distance from the beginning.</summary>
    public int At(float distance)
    {
        if (Count == 0 || distance <= 0) return 0;
        if (starts is null) return Math.Min((int)(distance / step), Count - 1);
        int found = Array.BinarySearch(starts, distance);
        return Math.Min(found >= 0 ? found : ~found - 1, Count - 1);
    }

    /// <summary>The largest number of lines that a window of this length can touch.</summary>
    public int MostWithin(float window)
    {
        if (starts is null) return (int)MathF.Ceiling(window / step) + 1;
        int most = 0;
        for (int first = 0, last = 0; last < Count; last++)
        {
            while (starts[last] - starts[first + 1] >= window) first++;
            most = Math.Max(most, last - first + 1);
        }
        return most;
    }
}
