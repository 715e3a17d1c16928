using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// An image in other colors: each of its own becomes the tone for its brightness, from the first for black to the last for white.
/// </summary>
sealed class TonedImage(Image whole, Color[] tones) : Image
{
    // What the eye takes for equally bright.
    const float Red = 0.3f, Green = 0.59f, Blue = 0.11f;

    static readonly byte[] opacity = [.. Enumerable.Range(0, 256).Select(static i => (byte)i)]; // stays as it is

    public override Vector2 Size => whole.Size;
    public bool IsIn(Color[] others) => tones.AsSpan().SequenceEqual(others);

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        using var grey = SKColorFilter.CreateColorMatrix(
            [Red, Green, Blue, 0, 0, Red, Green, Blue, 0, 0, Red, Green, Blue, 0, 0, 0, 0, 0, 1, 0]);
        using var table = SKColorFilter.CreateTable(opacity, Row(static c => c.R), Row(static c => c.G), Row(static c => c.B));
        using var paint = new SKPaint { ColorFilter = SKColorFilter.CreateCompose(table, grey) };
        using var layer = new SKAutoCanvasRestore(canvas);
        canvas.SaveLayer(paint);
        whole.Paint(canvas, form);
    }

    byte[] Row(Func<Color, float> part)
    {
        var row = new byte[256];
        for (int i = 0; i < row.Length; i++)
        {
            float place = i / 255f * (tones.Length - 1);
            int first = Math.Min((int)place, tones.Length - 2);
            row[i] = (byte)MathF.Round(255 * float.Lerp(part(tones[first]), part(tones[first + 1]), place - first));
        }
        return row;
    }
}
