using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The pages of the atlas, each of them one texture. The first few are shared; only large pictures have pages to themselves, or a few
/// backdrops would drive out everything else. When the shared pages are full, the one unused for longest is emptied. If even that one is
/// in use, what is seen lies scattered among what isn't, so the next frame begins with empty pages, and with more of them if what is seen
/// at once needs them.
/// </summary>
/// <param name="beforeEmptying">Hears which page loses all that lies on it.</param>
sealed class AtlasPages(Action<int> beforeEmptying) : IDisposable
{
    const int MostShared = 4;
    const int LeastAlone = 400_000; // pixels of a picture that has a page to itself
    const int MostAlone = 4; // such pages, unless more are seen at once
    const int KeptAlone = 60_000; // milliseconds

    readonly AtlasPage?[] pages = new AtlasPage?[Atlas.MostPages];
    readonly uint[] textures = new uint[Atlas.MostPages];
    readonly Action?[] memory = new Action?[Atlas.MostPages]; // for textures that are still to be made; it is handed over then
    (int Frame, long Time) now;
    int begunAnew;
    bool isScattered;

    public int Count => pages.Count(static page => page is not null);
    public ReadOnlySpan<uint> Textures => textures;

    /// <summary>Begins a frame.</summary>
    public void Begin()
    {
        now = (now.Frame + 1, Environment.TickCount64);
        CloseUnseen();
        if (!isScattered) return;
        for (int page = 0; page < MostShared; page++) Empty(page);
        isScattered = false;
        begunAnew = now.Frame;
    }

    public Vector2 SizeOf(int page) => pages[page]!.Size;

    public void MarkUsed(int page) => pages[page]!.LastUsed = now;

    public (int Page, int X, int Y) FindRoom(int width, int height)
    {
        bool isLarge = width * height >= LeastAlone || height > Atlas.PageHeight;
        int page = isLarge ? Array.IndexOf(pages, null, MostShared) : -1;
        if (page >= 0)
        {
            pages[page] = new(width, height);
            if (Window.CanDraw) memory[page] = Fetch(width, height); // while the picture is painted
            return (page, 0, 0);
        }
        int x, y;
        for (page = 0; page < MostShared; page++)
            if (pages[page] is { } shared && shared.TryPlace(width, height, out x, out y)) return (page, x, y);
        page = FindEmptyPage();
        pages[page] = new(Atlas.PageWidth, Math.Max(Atlas.PageHeight, height));
        pages[page]!.TryPlace(width, height, out x, out y);
        return (page, x, y);
    }

    public unsafe void Upload(int page, int x, int y, SKBitmap bitmap)
    {
        if (textures[page] == 0) textures[page] = MakeTexture(page);
        Rlgl.UpdateTexture(textures[page], x, y, bitmap.Width, bitmap.Height, PixelFormat.UncompressedR8G8B8A8, (void*)bitmap.GetPixels());
    }

    /// <summary>Gives back the textures.</summary>
    public void Dispose()
    {
        for (int page = 0; page < pages.Length; page++) Unload(page);
        Array.Clear(pages);
    }

    int FindEmptyPage()
    {
        var (oldest, count) = Survey(0, MostShared);
        if (count < (now.Frame == begunAnew ? MostShared : Atlas.UsualPages)) return count;
        isScattered |= pages[oldest]!.LastUsed.Frame >= now.Frame - 1;
        Empty(oldest);
        return oldest;
    }

    /// <summary>Gives back the pages of large pictures but for the last few, to which players often come back at once.</summary>
    void CloseUnseen()
    {
        while (Survey(MostShared, Atlas.MostPages) is (var oldest, > 0) found)
        {
            var (frame, time) = pages[oldest]!.LastUsed;
            if (frame >= now.Frame - 1 || found.Count <= MostAlone && now.Time - time < KeptAlone) return;
            Empty(oldest);
        }
    }

    /// <summary>Which of some pages has been unused for longest, and how many of them there are.</summary>
    (int Oldest, int Count) Survey(int from, int end)
    {
        int oldest = -1, count = 0;
        for (int page = from; page < end; page++)
        {
            if (pages[page] is not { } one) continue;
            count++;
            if (oldest < 0 || one.LastUsed.Frame < pages[oldest]!.LastUsed.Frame) oldest = page;
        }
        return (oldest, count);
    }

    void Empty(int page)
    {
        beforeEmptying(page);
        if (page >= Atlas.UsualPages || pages[page] is { Height: > Atlas.PageHeight }) Unload(page);
        pages[page] = null;
    }

    unsafe uint MakeTexture(int page)
    {
        HandOverMemory(page);
        uint made = TextureMemory.Load(null, pages[page]!.Width, pages[page]!.Height);
        Rlgl.TextureParameters(made, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        Rlgl.TextureParameters(made, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        if (page == 0) memory[1] = Fetch(Atlas.PageWidth, Atlas.PageHeight); // so much that it takes several frames
        return made;
    }

    static Action? Fetch(int width, int height) => NativeHeap.Fetch(width * height * 4 + (1 << 16));

    void Unload(int page)
    {
        HandOverMemory(page);
        if (textures[page] != 0 && Window.CanDraw) Rlgl.UnloadTexture(textures[page]);
        textures[page] = 0;
    }

    void HandOverMemory(int page)
    {
        memory[page]?.Invoke();
        memory[page] = null;
    }
}
