using Raylib_cs;
using SkiaSharp;

namespace Engine;

/// <summary>The picture that title bars, task bars and the switch between windows show.</summary>
public static unsafe class WindowIcon
{
    static readonly int[] sizes = [16, 24, 32, 48, 64, 128];

    /// <summary>Gives the open window a picture, drawn anew for each size.</summary>
    public static void Set(Image picture)
    {
        var drawn = Array.ConvertAll(sizes, size => Draw(picture, size));
        var icons = Array.ConvertAll(drawn, static bitmap => new Raylib_cs.Image
        {
            Data = (void*)bitmap.GetPixels(), Width = bitmap.Width, Height = bitmap.Height, Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        });
        fixed (Raylib_cs.Image* first = icons) Raylib.SetWindowIcons(first, icons.Length); // which copies them
        foreach (var bitmap in drawn) bitmap.Dispose();
    }

    static SKBitmap Draw(Image picture, int size)
    {
        using var painted = new SKBitmap(new(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(painted)) picture.Paint(canvas, new(size, size));
        var icon = new SKBitmap(painted.Info.WithAlphaType(SKAlphaType.Unpremul));
        using var pixels = painted.PeekPixels();
        pixels.ReadPixels(icon.Info, icon.GetPixels(), icon.RowBytes);
        return icon;
    }
}
