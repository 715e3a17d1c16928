using System.Runtime;
using SkiaSharp;

namespace Engine;

/// <summary>Shortens the way to the first picture, and from there into the game.</summary>
public static class WarmUp
{
    /// <summary>
    /// Gets the libraries for drawings and fonts going on another thread, which takes them a third of a second, and has the runtime compile
    /// there what the last start needed. To be called before the window opens, which takes about as long.
    /// </summary>
    public static void Begin()
    {
        ProfileOptimization.SetProfileRoot(DataFolder.Cache);
        ProfileOptimization.StartProfile("compiled-at-start");
        Task.Run(LoadLibraries);
        Task.Run(static () => Settings.User.Has("")); // reads them: the window opens where they say
    }

    static void LoadLibraries()
    {
        using var pixels = new SKBitmap(new SKImageInfo(8, 8, SKColorType.Rgba8888));
        foreach (string face in (ReadOnlySpan<string>)["sans", "serif"])
            FontFace.Find(face, false).Find('文').Paint(pixels, Glyph.Form(16, 1, 0), default);
        VectorImage.Sample().Paint(pixels, new(8, 8), default);
    }
}
