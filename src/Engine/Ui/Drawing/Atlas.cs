using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>Something that can be painted into the atlas, in the forms that are needed.</summary>
public abstract class AtlasSource
{
    /// <summary>Whether it has been found to have no clear or half-clear pixel; only large ones are looked at.</summary>
    internal bool IsOpaque { get; set; }

    /// <summary>The pixels it covers around its origin, with y going down.</summary>
    protected internal abstract SKRectI Extent(AtlasForm form);

    /// <summary>Paints it into pixels that are still to be cleared, around one of them.</summary>
    protected internal abstract void Paint(SKBitmap pixels, AtlasForm form, SKPointI origin);
}

/// <summary>Three numbers that tell one form of a source from another, such as its size in pixels.</summary>
public readonly record struct AtlasForm(int Width, int Height, int Variant = 0);

/// <summary>Where something lies in the atlas; its place is in pixels around its origin, with y going up.</summary>
public readonly record struct AtlasRegion(byte Page, Bounds Place, Bounds Texels)
{
    /// <summary>The part of a large one outside of which all is clear, from (0, 0) at its lower left to (1, 1).</summary>
    public Bounds? Inked { get; init; }
}

/// <summary>
/// A few large textures that hold letters and pictures together, each in the very size in which it is seen.
/// They are painted on other threads when first needed, while the interface goes on noting what else is to be drawn. When all pages are
/// full, the one unused for longest is emptied. If even that one is in use, what is seen lies scattered among what isn't, so the next frame
/// begins with empty pages.
/// </summary>
public sealed class Atlas : IDisposable
{
    public const int PageSize = 2048, MostPages = 4;
    const int LeastSurveyed = 128 * 128; // in smaller pictures, clear pixels cost too little to look for them
    const int Margin = 1; // of clear pixels round everything, so that neighbors don't shine in

    /// <summary>The longest side that finds room; larger pictures are painted smaller and stretched.</summary>
    public const int LongestSide = PageSize - 2 * Margin;

    readonly Dictionary<(AtlasSource, AtlasForm), AtlasRegion> regions = [];
    readonly List<AtlasPage> pages = [];
    readonly List<Painting> underWay = [];
    readonly uint[] textures = new uint[MostPages];
    readonly Action beforeEmptying;
    Action? handOverMemory; // for the next page's texture
    int frame;
    bool isScattered;

    internal Atlas(Action beforeEmptying) => this.beforeEmptying = beforeEmptying;

    /// <summary>Grows whenever a page is emptied; regions found earlier are no longer valid then.</summary>
    public int Version { get; private set; }

    /// <summary>How many letters and pictures it holds.</summary>
    public int Count => regions.Count;

    /// <summary>How many pages there are by now.</summary>
    public int PageCount => pages.Count;

    internal ReadOnlySpan<uint> Textures => textures.AsSpan(0, pages.Count);

    internal void Begin()
    {
        frame++;
        if (isScattered) for (int page = 0; page < pages.Count; page++) Empty(page);
        isScattered = false;
    }

    /// <summary>One that is being painted, for a place that is its own already.</summary>
    sealed record Painting((AtlasSource Source, AtlasForm Form) Key, int Page, int X, int Y, Task<Painted> Result);

    readonly record struct Painted(SKBitmap Bitmap, (Bounds Inked, bool IsOpaque)? Survey);

    /// <summary>The region of a source in some form. If it isn't there, it is painted by the next <see cref="Finish"/>.</summary>
    public AtlasRegion Find(AtlasSource source, AtlasForm form)
    {
        if (!regions.TryGetValue((source, form), out var region)) regions[(source, form)] = region = Begin(source, form);
        MarkUsed(region.Page);
        return region;
    }

    /// <summary>Keeps a page from being emptied soon; whoever remembers regions calls it in every frame.</summary>
    public void MarkUsed(int page) => pages[page].LastUsed = frame;

    /// <summary>Waits for all that is being painted and sends it to the graphics memory; to be called before anything is drawn.</summary>
    internal void Finish()
    {
        foreach (var painting in underWay)
            try { Take(painting, painting.Result.GetAwaiter().GetResult()); }
            catch (Exception fault) { Log.Exception($"[Ui] {painting.Key.Source} can't be painted", fault); }
        underWay.Clear();
    }

    void Take(Painting painting, in Painted result)
    {
        using var bitmap = result.Bitmap;
        Upload(painting.Page, painting.X, painting.Y, bitmap);
        if (result.Survey is not { } found) return;
        painting.Key.Source.IsOpaque = found.IsOpaque;
        regions[painting.Key] = regions[painting.Key] with { Inked = found.Inked };
    }

    AtlasRegion Begin(AtlasSource source, AtlasForm form)
    {
        var extent = source.Extent(form);
        int width = Math.Clamp(extent.Width, 1, LongestSide), height = Math.Clamp(extent.Height, 1, LongestSide);
        var (page, x, y) = FindRoom(width + 2 * Margin, height + 2 * Margin);
        if (Window.CanDraw)
        {
            var painted = Task.Run(() => Paint(source, form, extent.Location, width, height));
            underWay.Add(new((source, form), page, x, y, painted));
        }
        var texel = new Vector2(x + Margin, y + Margin) / PageSize;
        return new((byte)page, new(new(extent.Left, -extent.Top - height), new(extent.Left + width, -extent.Top)),
            new(texel + new Vector2(0, height) / PageSize, texel + new Vector2(width, 0) / PageSize));
    }

    static Painted Paint(AtlasSource source, AtlasForm form, SKPointI corner, int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width + 2 * Margin, height + 2 * Margin, SKColorType.Rgba8888, SKAlphaType.Premul));
        source.Paint(bitmap, form, new(Margin - corner.X, Margin - corner.Y));
        return new(bitmap, width * height < LeastSurveyed ? null : InkSurvey.Of(bitmap, Margin));
    }

    (int Page, int X, int Y) FindRoom(int width, int height)
    {
        for (int i = 0; i < pages.Count; i++)
            if (pages[i].TryPlace(width, height, out int x, out int y)) return (i, x, y);
        int page = pages.Count;
        if (page < MostPages) pages.Add(new());
        else
        {
            page = pages.IndexOf(pages.MinBy(p => p.LastUsed)!);
            isScattered |= pages[page].LastUsed >= frame - 1;
            Empty(page);
        }
        pages[page].TryPlace(width, height, out int atX, out int atY);
        return (page, atX, atY);
    }

    void Empty(int page)
    {
        beforeEmptying();
        foreach (var (key, region) in regions) if (region.Page == page) regions.Remove(key);
        pages[page] = new();
        Version++;
    }

    unsafe void Upload(int page, int x, int y, SKBitmap bitmap)
    {
        if (textures[page] == 0)
        {
            handOverMemory?.Invoke();
            textures[page] = TextureMemory.Load(null, PageSize, PageSize);
            Rlgl.TextureParameters(textures[page], Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            Rlgl.TextureParameters(textures[page], Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
            handOverMemory = page + 1 < MostPages ? NativeHeap.Fetch(PageSize * PageSize * 4 + (1 << 16)) : null;
        }
        Rlgl.UpdateTexture(textures[page], x, y, bitmap.Width, bitmap.Height, PixelFormat.UncompressedR8G8B8A8, (void*)bitmap.GetPixels());
    }

    /// <summary>Gives back the textures.</summary>
    public void Dispose()
    {
        if (Window.CanDraw) foreach (uint texture in textures) if (texture != 0) Rlgl.UnloadTexture(texture);
        Array.Clear(textures);
        handOverMemory?.Invoke();
        handOverMemory = null;
        regions.Clear();
        pages.Clear();
        Version++;
    }
}

/// <summary>Shares out a page's room: shelves of like heights, filled from left to right.</summary>
sealed class AtlasPage
{
    readonly List<Shelf> shelves = [];
    int top;

    record struct Shelf(int Y, int Height, int Used);

    public int LastUsed { get; set; }

    public bool TryPlace(int width, int height, out int x, out int y)
    {
        (x, y) = (0, 0);
        foreach (ref var shelf in CollectionsMarshal.AsSpan(shelves))
        {
            // A shelf much too high is left to higher things.
            if (shelf.Height < height || shelf.Height > height * 5 / 4 + 4 || shelf.Used + width > Atlas.PageSize) continue;
            (x, y) = (shelf.Used, shelf.Y);
            shelf.Used += width;
            return true;
        }
        int shelfHeight = Math.Min((height + 3) & ~3, Atlas.PageSize - top);
        if (shelfHeight < height) return false;
        y = top;
        shelves.Add(new(top, shelfHeight, width));
        top += shelfHeight;
        return true;
    }
}
