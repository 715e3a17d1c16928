using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture made of pixels, such as a downloaded photograph or a code to scan.</summary>
public sealed class PixelImage : Image
{
    readonly SKImage pixels;

    PixelImage(SKImage pixels) => this.pixels = pixels;

    public override Vector2 Size => new Vector2(pixels.Width, pixels.Height) * PixelSize;

    /// <summary>How large a pixel is in units of the canvas. Large ones have hard edges.</summary>
    public int PixelSize { get; private init; } = 1;

    /// <summary>Reads the bytes of a PNG or JPEG file, or gives null when they are no picture.</summary>
    public static PixelImage? FromFile(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        return SKImage.FromEncodedData(data) is { } read ? new(read) : null;
    }

    /// <summary>Takes plain pixels from the upper left on, four bytes each: red, green, blue, opacity.</summary>
    public static PixelImage FromPixels(ReadOnlySpan<byte> rgba, int width, int height, int pixelSize = 1)
    {
        if (rgba.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels take {width * height * 4} bytes, not {rgba.Length}");
        using var data = SKData.CreateCopy(rgba);
        return new(SKImage.FromPixels(new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), data, width * 4))
        {
            PixelSize = pixelSize
        };
    }

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        var sampling = PixelSize > 1 ? new SKSamplingOptions(SKFilterMode.Nearest)
            : form.Width < pixels.Width ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            : new SKSamplingOptions(SKCubicResampler.Mitchell);
        canvas.DrawImage(pixels, new SKRect(0, 0, form.Width, form.Height), sampling, null);
    }
}
