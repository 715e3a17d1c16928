using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Something that a <see cref="Picture"/> can show: a drawing, pixels or what a camera films.</summary>
public abstract class Image : AtlasSource
{
    static Image() => Resources.DefineKind(".svg", static resource => new VectorImage(resource));

    /// <summary>Its own size in units of the canvas.</summary>
    public abstract Vector2 Size { get; }

    /// <summary>How far its corners and edges reach in when it is stretched; none for a picture that stretches as a whole.</summary>
    public SliceBorders Slice { get; protected init; }

    /// <summary>The texture that holds it outside the atlas, or 0.</summary>
    public virtual uint LooseTexture => 0;

    /// <summary>The drawing or photograph at a path under content/art, or null when there is none, which the log then says.</summary>
    public static Image? Load(string path) =>
        Resources.FindFile($"art/{path}.png") is null && Resources.FindFile($"art/{path}.jpg") is null ? Resources.Load<VectorImage>($"art/{path}") : PixelImage.Load(path);

    protected internal override SKRectI Extent(AtlasForm form) => new(0, 0, form.Width, form.Height);
}

/// <summary>The widths of a picture's four edges, in units of the canvas.</summary>
public readonly record struct SliceBorders(float Left, float Top, float Right, float Bottom)
{
    public bool IsNone => this == default;
}

/// <summary>A texture that is drawn elsewhere, such as what a side camera films. Its colors are premultiplied.</summary>
public sealed class TextureImage(uint texture, int width, int height) : Image
{
    public override Vector2 Size => new(width, height);
    public override uint LooseTexture => texture;

    protected internal override void Paint(SKCanvas canvas, AtlasForm form) =>
        throw new NotSupportedException("A texture of its own has no place in the atlas");
}
