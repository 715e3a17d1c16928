using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something that a <see cref="Picture"/> can show: a drawing, pixels or what a camera films.</summary>
public abstract class Image : AtlasSource
{
    const int LeastShared = 256 * 256, BandRows = 96; // in smaller pieces, going through the drawing costs more than it saves

    readonly List<TonedImage> toned = []; // equal ones share their place in the atlas

    /// <summary>Its own size in units of the canvas.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>How far its corners and edges reach in when it is stretched; none for a picture that stretches as a whole.</summary>
    public SliceBorders Slice { get; protected init; }

    /// <summary>What has to be seen when only a part of it is, from (0, 0) at its upper left to (1, 1).</summary>
    public Vector2 Focus { get; protected init; } = new(0.5f);

    /// <summary>As much of it around its focus as covers any rectangle without being stretched unequally; no more is painted.</summary>
    internal Image Covering => field ??= new PartOf(this);

    /// <summary>The same in these colors.</summary>
    internal Image In(Color[] tones)
    {
        if (toned.Find(image => image.IsIn(tones)) is { } known) return known;
        var made = new TonedImage(this, tones);
        toned.Add(made);
        return made;
    }

    /// <summary>The drawing at a path under content/art, or null when there is none, which the log then says.</summary>
    public static Image? Load(string path) => path == "" ? null : Resources.Load<VectorImage>($"art/{path}");

    protected internal override SKRectI Extent(AtlasForm form) => new(0, 0, form.Width, form.Height);

    /// <summary>Paints it around the canvas's origin.</summary>
    protected internal abstract void Paint(SKCanvas canvas, AtlasForm form);

    /// <summary>Large ones are painted in bands on several threads: a backdrop alone would hold up its frame for 50 ms.</summary>
    protected internal sealed override void Paint(SKBitmap pixels, AtlasForm form, SKPointI origin)
    {
        if (pixels.Width * pixels.Height < LeastShared) PaintRows(0, pixels.Height);
        else Parallel.For(0, (pixels.Height + BandRows - 1) / BandRows, band => PaintRows(band * BandRows, BandRows));

        void PaintRows(int top, int rows)
        {
            using var part = new SKBitmap();
            var size = pixels.Info with { Height = Math.Min(rows, pixels.Height - top) };
            part.InstallPixels(size, pixels.GetAddress(0, top), pixels.RowBytes);
            using var canvas = new SKCanvas(part);
            canvas.Clear();
            canvas.Translate(origin.X, origin.Y - top);
            Paint(canvas, form);
        }
    }
}

/// <summary>What is seen of an image that covers a rectangle of another shape.</summary>
file sealed class PartOf(Image whole) : Image
{
    public override Vector2 Size => whole.Size;

    protected internal override void Paint(SKCanvas canvas, AtlasForm form)
    {
        var size = whole.Size * MathF.Max(form.Width / whole.Size.X, form.Height / whole.Size.Y);
        var pixels = new AtlasForm((int)MathF.Ceiling(size.X), (int)MathF.Ceiling(size.Y), form.Variant);
        canvas.Translate(Start(form.Width, pixels.Width, whole.Focus.X), Start(form.Height, pixels.Height, whole.Focus.Y));
        whole.Paint(canvas, pixels);
    }

    // The focus comes as near to the middle as the picture's edges allow.
    static float Start(int room, int length, float focus) => Math.Clamp(room / 2f - focus * length, room - length, 0);
}

/// <summary>The widths of a picture's four edges, in units of the canvas.</summary>
public readonly record struct SliceBorders(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => this == default;
}

/// <summary>The path of a drawing under content/art, such as "ui/panel"; content files that name a missing one are told so.</summary>
public readonly record struct ImagePath
{
    readonly string? path;

    ImagePath(string path) => this.path = path;

    public bool IsNone => string.IsNullOrEmpty(path);

    public static ImagePath Parse(string path) =>
        path == "" || Resources.Exists<VectorImage>($"art/{path}")
            ? new(path)
            : throw new FormatException($"there is no picture \"{path}\"{Misspelling.Hint(path, Known)}");

    static IEnumerable<string> Known => Resources.All<VectorImage>("art/").Select(static path => path["art/".Length..]);

    public static implicit operator ImagePath(string path) => new(path);
    public static implicit operator string(ImagePath path) => path.ToString();
    public override string ToString() => path ?? "";
}

/// <summary>A picture that has a texture of its own instead of a place in the atlas.</summary>
public abstract class TextureImage : Image
{
    /// <summary>Stands for it while there is nothing to see yet.</summary>
    public virtual Image? Meanwhile => null;

    /// <summary>
    /// What is seen where it is shown in so many pixels: a texture and the part of it, from (0, 0) at its upper left to (1, 1); null when
    /// there is nothing yet.
    /// </summary>
    protected internal abstract (PictureTarget Film, Bounds Part)? Look(Vector2 size);

    protected internal override void Paint(SKCanvas canvas, AtlasForm form) =>
        throw new NotSupportedException("A texture has no place in the atlas");
}

/// <summary>What a camera films into a picture target.</summary>
public sealed class FilmedImage(PictureTarget target) : TextureImage
{
    public PictureTarget Target => target;
    public override Vector2 Size => new(target.Width, target.Height);
    protected internal override (PictureTarget Film, Bounds Part)? Look(Vector2 size) => (target, new(Vector2.Zero, Vector2.One));
}
