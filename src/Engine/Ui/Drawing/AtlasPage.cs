using System.Numerics;

namespace Engine;

/// <summary>Shares out a page's room: everything lies as near to the upper edge as what is there already lets it.</summary>
sealed class AtlasPage(int pageWidth, int pageHeight)
{
    readonly List<Step> steps = [new(0, 0)];

    /// <summary>From here to the next step, all is free below this row.</summary>
    readonly record struct Step(int X, int Free);

    public int Width => pageWidth;
    public int Height => pageHeight;
    public Vector2 Size => new(pageWidth, pageHeight);

    /// <summary>The frame in which something on it was last seen, and when that was in milliseconds.</summary>
    public (int Frame, long Time) LastUsed { get; set; }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        x = 0;
        y = pageHeight;
        int first = -1;
        for (int i = 0; i < steps.Count && steps[i].X + width <= pageWidth; i++)
        {
            int free = FreeBelow(i, width);
            if (free >= y) continue;
            first = i;
            y = free;
        }
        if (y + height > pageHeight) return false;
        x = steps[first].X;
        Cover(first, width, y + height);
        return true;
    }

    int FreeBelow(int first, int width)
    {
        int free = 0;
        for (int i = first; i < steps.Count && steps[i].X < steps[first].X + width; i++) free = Math.Max(free, steps[i].Free);
        return free;
    }

    void Cover(int first, int width, int free)
    {
        int x = steps[first].X, next = first;
        while (next < steps.Count && steps[next].X < x + width) next++;
        int behind = steps[next - 1].Free;
        bool isCut = x + width < (next < steps.Count ? steps[next].X : pageWidth);
        steps.RemoveRange(first, next - first);
        if (isCut) steps.Insert(first, new(x + width, behind));
        steps.Insert(first, new(x, free));
    }
}
