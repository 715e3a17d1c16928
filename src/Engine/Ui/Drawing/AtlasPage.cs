using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shares out a page's room: shelves of like heights, filled from left to right.</summary>
sealed class AtlasPage(int pageWidth, int pageHeight)
{
    readonly List<Shelf> shelves = [];
    int top;

    record struct Shelf(int Y, int Height, int Used);

    public int Width => pageWidth;
    public int Height => pageHeight;
    public Vector2 Size => new(pageWidth, pageHeight);

    public int LastUsed { get; set; }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        x = 0;
        y = 0;
        foreach (ref var shelf in CollectionsMarshal.AsSpan(shelves))
        {
            // A shelf much too high is left to higher things.
            if (shelf.Height < height || shelf.Height > height * 5 / 4 + 4 || shelf.Used + width > pageWidth) continue;
            x = shelf.Used;
            y = shelf.Y;
            shelf.Used += width;
            return true;
        }
        int shelfHeight = Math.Min((height + 3) & ~3, pageHeight - top);
        if (shelfHeight < height) return false;
        y = top;
        shelves.Add(new(top, shelfHeight, width));
        top += shelfHeight;
        return true;
    }
}
