using System.Numerics;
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
/// The letters and pictures that are seen, each in the very size in which it is seen. They are painted on other threads when first needed,
/// while the interface goes on noting what else is to be drawn.
/// </summary>
public sealed class Atlas : IDisposable
{
    public const int PageWidth = 2048, PageHeight = 1536, UsualPages = 2;

    /// <summary>How many pages there can be.</summary>
    public const int MostPages = 16;

    const int LeastSurveyed = 128 * 128; // in smaller pictures, clear pixels cost too little to look for them
    const int Margin = 1; // of clear pixels round everything, so that neighbors don't shine in

    /// <summary>The longest side that finds room; larger pictures are painted smaller and stretched.</summary>
    public const int LongestSide = PageWidth - 2 * Margin;

    readonly Dictionary<(AtlasSource, AtlasForm), AtlasRegion> regions = [];
    readonly List<Painting> underWay = [];
    readonly Action beforeEmptying;
    readonly AtlasPages pages;

    internal Atlas(Action beforeEmptying)
    {
        this.beforeEmptying = beforeEmptying;
        pages = new(Forget);
    }

    /// <summary>Grows whenever a page is emptied; regions found earlier are no longer valid then.</summary>
    public int Version { get; private set; }

    /// <summary>How many letters and pictures it holds.</summary>
    public int Count => regions.Count;

    /// <summary>How many pages there are by now.</summary>
    public int PageCount => pages.Count;

    internal ReadOnlySpan<uint> Textures => pages.Textures;

    /// <summary>Begins a frame.</summary>
    internal void Begin() => pages.Begin();

    /// <summary>The region of a source in some form. If it isn't there, it is painted by the next <see cref="Finish"/>.</summary>
    public AtlasRegion Find(AtlasSource source, AtlasForm form)
    {
        if (!regions.TryGetValue((source, form), out var region)) regions[(source, form)] = region = Begin(source, form);
        MarkUsed(region.Page);
        return region;
    }

    /// <summary>Keeps a page from being emptied soon; whoever remembers regions calls it in every frame.</summary>
    public void MarkUsed(int page) => pages.MarkUsed(page);

    /// <summary>Waits for all that is being painted and sends it to the graphics memory; to be called before anything is drawn.</summary>
    internal void Finish()
    {
        foreach (var painting in underWay)
            try { Take(painting, painting.Result.GetAwaiter().GetResult()); }
            catch (Exception fault) { Log.Exception($"[Ui] {painting.Key.Source} can't be painted", fault); }
        underWay.Clear();
    }

    /// <summary>Gives back the textures.</summary>
    public void Dispose()
    {
        pages.Dispose();
        regions.Clear();
        Version++;
    }

    void Take(Painting painting, in Painted result)
    {
        using var bitmap = result.Bitmap;
        pages.Upload(painting.Page, painting.X, painting.Y, bitmap);
        if (result.Survey is not { } found) return;
        painting.Key.Source.IsOpaque = found.IsOpaque;
        regions[painting.Key] = regions[painting.Key] with { Inked = found.Inked };
    }

    AtlasRegion Begin(AtlasSource source, AtlasForm form)
    {
        var extent = source.Extent(form);
        int width = Math.Clamp(extent.Width, 1, LongestSide), height = Math.Clamp(extent.Height, 1, LongestSide);
        var (page, x, y) = pages.FindRoom(width + 2 * Margin, height + 2 * Margin);
        if (Window.CanDraw)
        {
            var painted = Task.Run(() => Paint(source, form, extent.Location, width, height));
            underWay.Add(new((source, form), page, x, y, painted));
        }
        var size = pages.SizeOf(page);
        var texel = new Vector2(x + Margin, y + Margin) / size;
        return new((byte)page, new(new(extent.Left, -extent.Top - height), new(extent.Left + width, -extent.Top)),
            new(texel + new Vector2(0, height) / size, texel + new Vector2(width, 0) / size));
    }

    static Painted Paint(AtlasSource source, AtlasForm form, SKPointI corner, int width, int height)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width + 2 * Margin, height + 2 * Margin, SKColorType.Rgba8888, SKAlphaType.Premul));
        source.Paint(bitmap, form, new(Margin - corner.X, Margin - corner.Y));
        return new(bitmap, width * height < LeastSurveyed ? null : InkSurvey.Of(bitmap, Margin));
    }

    void Forget(int page)
    {
        beforeEmptying();
        foreach (var (key, region) in regions) if (region.Page == page) regions.Remove(key);
        Version++;
    }

    /// <summary>One that is being painted, for a place that is its own already.</summary>
    sealed record Painting((AtlasSource Source, AtlasForm Form) Key, int Page, int X, int Y, Task<Painted> Result);

    readonly record struct Painted(SKBitmap Bitmap, (Bounds Inked, bool IsOpaque)? Survey);
}
