using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>A picture made of pixels, such as a downloaded photograph or a code to scan.</summary>
public sealed class PixelImage : Image
{
    readonly SKImage pixels;

    PixelImage(SKImage pixels) => this.pixels = pixels;

    public override Vector2 Size => new(pixels.Width, pixels.Height);

    /// <summary>Keeps hard edges between its pixels when enlarged.</summary>
    public bool HardPixels { get; init; }

    /// <summary>Reads the bytes of a PNG or JPEG file, or gives null when they are no picture.</summary>
    public static PixelImage? FromFile(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        return SKImage.FromEncodedData(data) is { } read ? new(read) : null;
    }

    /// <summary>Takes plain pixels from the upper left on, four bytes each: red, green, blue, opacity.</summary>
    public static PixelImage FromPixels(ReadOnlySpan<byte> rgba, int width, int height, bool hardPixels = false)
    {
        if (rgba.Length != width * height * 4)
            throw new ArgumentException($"{width} x {height} pixels take {width * height * 4} bytes, not {rgba.Length}");
        using var data = SKData.CreateCopy(rgba);
        return new(SKImage.FromPixels(new(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), data, width * 4))
        {
            HardPixels = hardPixels
        };
    }

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        var sampling = HardPixels ? new SKSamplingOptions(SKFilterMode.Nearest)
            : form.Width < pixels.Width ? new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
            : new SKSamplingOptions(SKCubicResampler.Mitchell);
        canvas.DrawImage(pixels, new SKRect(0, 0, form.Width, form.Height), sampling, null);
    }
}
