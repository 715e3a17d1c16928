using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>A drawing from an SVG file, sharp in any size. What stands in content/art/defs.svg is known in every drawing.</summary>
public sealed partial class VectorImage : Image
{
    readonly string file, text;
    readonly Lazy<SKPicture?> drawing;

    static VectorImage() => Resources.DefineKind(".svg", static resource => new VectorImage(resource));

    VectorImage(ResourceFile resource)
    {
        (file, text) = (resource.File, resource.ReadText());
        if (Numbers(ViewBox().Match(text)) is not [_, _, var width, var height]) throw new ContentException(file, 1, "A drawing needs a viewBox with four numbers");
        Size = new(width, height);
        var slice = DataSlice().Match(text);
        if (slice.Success)
            Slice = Numbers(slice) is [var left, var top, var right, var bottom] ? new(left, top, right, bottom)
                : throw new ContentException(file, 1, "data-slice needs four numbers: left top right bottom");
        drawing = new(Read);
        if (Window.IsOpen) Task.Run(() => drawing.Value); // so that it is ready when it is first seen
    }

    public override Vector2 Size { get; }

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        if (drawing.Value is not { } shapes) return;
        canvas.Scale(form.Width / Size.X, form.Height / Size.Y);
        canvas.DrawPicture(shapes);
    }

    SKPicture? Read()
    {
        try
        {
            using var svg = new SKSvg();
            using var reader = SharedDrawings.Complete(text).CreateReader();
            if (svg.Load(reader) is not { } read) return null;
            using var recorder = new SKPictureRecorder(); // since what was read goes with its reader
            recorder.BeginRecording(read.CullRect).DrawPicture(read);
            return recorder.EndRecording();
        }
        catch (Exception fault)
        {
            Log.Exception($"[Image] {file} can't be drawn", fault);
            return null;
        }
    }

    static float[] Numbers(Match match) =>
        [.. match.Groups[1].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.TryParse(n, CultureInfo.InvariantCulture, out float value) ? value : 0)];

    [GeneratedRegex("""viewBox\s*=\s*["']([^"']*)["']""")]
    private static partial Regex ViewBox();

    [GeneratedRegex("""data-slice\s*=\s*["']([^"']*)["']""")]
    private static partial Regex DataSlice();
}
