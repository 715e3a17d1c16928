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
    SKPicture? drawing;

    internal VectorImage(ResourceFile resource)
    {
        (file, text) = (resource.File, resource.ReadText());
        if (Numbers(ViewBox().Match(text)) is not [_, _, var width, var height]) throw new ContentException(file, 1, "A drawing needs a viewBox with four numbers");
        Size = new(width, height);
        var slice = DataSlice().Match(text);
        if (!slice.Success) return;
        if (Numbers(slice) is not [var left, var top, var right, var bottom]) throw new ContentException(file, 1, "data-slice needs four numbers: left top right bottom");
        Slice = new(left, top, right, bottom);
    }

    public override Vector2 Size { get; }

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        drawing ??= Read();
        if (drawing is null) return;
        canvas.Scale(form.Width / Size.X, form.Height / Size.Y);
        canvas.DrawPicture(drawing);
    }

    SKPicture? Read()
    {
        try
        {
            using var svg = new SKSvg();
            int start = text.IndexOf('>', text.IndexOf("<svg", StringComparison.Ordinal)) + 1;
            return svg.FromSvg(text.Insert(start, Shared()));
        }
        catch (Exception fault)
        {
            Log.Exception($"[Image] {file} can't be drawn", fault);
            return null;
        }
    }

    static string Shared()
    {
        if (Resources.FindFile("art/defs.svg") is not { } file) return "";
        string text = File.ReadAllText(file);
        return text[(text.IndexOf('>', text.IndexOf("<svg", StringComparison.Ordinal)) + 1)..text.LastIndexOf("</svg>", StringComparison.Ordinal)];
    }

    static float[] Numbers(Match match) =>
        [.. match.Groups[1].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(n => float.TryParse(n, CultureInfo.InvariantCulture, out float value) ? value : 0)];

    [GeneratedRegex("""viewBox\s*=\s*["']([^"']*)["']""")]
    private static partial Regex ViewBox();

    [GeneratedRegex("""data-slice\s*=\s*["']([^"']*)["']""")]
    private static partial Regex DataSlice();
}
