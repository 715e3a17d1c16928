/*
 * Registers itself for .svg resources and turns each one's text into an image that scales to the
 * size asked for. The constructor takes size, slice and focus straight from the text by regular
 * expressions, so a wrong number fails at once, with file and line. The shapes are parsed later,
 * once, by Read behind a Lazy, and Paint replays the recorded picture. Both stages share the text,
 * which Read empties when it ends.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace Engine;

/// <summary>A drawing from an SVG file, sharp in any size. What stands in content/art/defs.svg is known in every drawing.</summary>
public sealed partial class VectorImage : Image
{
    readonly string file;
    string text; // until it has been read
    readonly Lazy<SKPicture?> drawing;

    static VectorImage() => Resources.DefineKind(".svg", static resource => new VectorImage(resource.File, resource.ReadText()));

    /// <summary>
    /// All calls of Numbers have to come before the drawing can be read, since they search and
    /// count lines in the text that Read empties.
    /// </summary>
    VectorImage(string file, string text)
    {
        this.file = file;
        this.text = text;
        // A missing viewBox gives no numbers, so it ends in the same exception as a wrong count.
        if (Numbers(ViewBox().Match(text)) is not [_, _, var width, var height])
            throw new ContentException(file, 1, "A drawing needs a viewBox with four numbers");
        Size = new(width, height);
        var slice = DataSlice().Match(text);
        if (slice.Success)
            Slice = Numbers(slice) is [var left, var top, var right, var bottom] ? new(left, top, right, bottom)
                : throw new ContentException(file, 1, "data-slice needs four numbers: left top right bottom");
        var focus = DataFocus().Match(text);
        // Kept as a share of the size, so Size must be set by now: with a viewBox of 0 0 8 8, "2
        // 4" becomes (0.25, 0.5).
        if (focus.Success)
            Focus = Numbers(focus) is [var x, var y] ? new Vector2(x, y) / Size
                : throw new ContentException(file, 1, "data-focus needs two numbers: the point that has to be seen");
        drawing = new(Read);
        if (Window.IsOpen) Task.Run(() => drawing.Value); // so that it is ready when it is first seen
    }

    public override Vector2 Size { get; }

    /// <summary>A drawing that makes use of most that drawings do.</summary>
    internal static VectorImage Sample() => new("sample", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8"><defs><linearGradient id="a"><stop stop-color="#fff"/>
        <stop offset="1" stop-color="red" stop-opacity=".5"/></linearGradient>
        <radialGradient id="b"><stop stop-color="#fff"/></radialGradient><clipPath id="c"><rect width="8" height="8" rx="1"/></clipPath>
        <g id="d"><ellipse cx="1" cy="1" rx="1" ry="2"/></g></defs>
        <g clip-path="url(#c)" transform="translate(1 1) rotate(9) scale(2)" opacity=".5">
        <path d="M1 1l2 2H3V4Q1 2 3 4C1 2 3 4 5 6A1 1 0 0 0 2 2Z" fill="url(#a)" stroke="#123" stroke-width=".4" stroke-linejoin="round"
        stroke-linecap="round"/>
        <circle cx="4" cy="4" r="2" fill="url(#b)"/><polygon points="1,2 3,4 5,1"/><use href="#d" x="1"/></g></svg>
        """);

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        // Waits here if another thread is still reading; a drawing that failed stays null and
        // paints nothing.
        if (drawing.Value is not { } shapes) return;
        // Shapes are in viewBox units: 8 units on a form 16 wide are scaled by 2.
        canvas.Scale(form.Width / Size.X, form.Height / Size.Y);
        canvas.DrawPicture(shapes);
    }

    /// <summary>
    /// Catches every fault, so the Lazy keeps null and the fault is logged once instead of at each
    /// painting.
    /// </summary>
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
        finally { text = ""; }
    }

    float[] Numbers(Match match) =>
        [.. match.Groups[1].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
            .Select(number => TreeFile.Value<float>(file, LineOf(match), number))];

    int LineOf(Match match) => text.AsSpan(0, match.Index).Count('\n') + 1;

    [GeneratedRegex("""viewBox\s*=\s*["']([^"']*)["']""")]
    private static partial Regex ViewBox();

    [GeneratedRegex("""data-slice\s*=\s*["']([^"']*)["']""")]
    private static partial Regex DataSlice();

    [GeneratedRegex("""data-focus\s*=\s*["']([^"']*)["']""")]
    private static partial Regex DataFocus();
}
