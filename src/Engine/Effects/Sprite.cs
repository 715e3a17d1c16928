using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The drawings that effects are made of; they are painted by shaders/shared/sprites.glsl, which knows them by these numbers.
/// The last ones are for ribbons: they run along it.
/// </summary>
public enum Sprite
{
    Picture, Glow, Dot, Spark, Glint, Star, Flame, Smoke, Petal, Leaf, Snow, Ring,
    Slash, Sigil, Shield, Arrow, Swirl, Rays, Lantern, Burst, Crescent, Ribbon, Streaks, Pillar,
    MetalMark, WoodMark, WaterMark, FireMark, EarthMark, Water, Bat,
}

/// <summary>What all effects share: a drawing, and whether it is made of light. Those of one kind are drawn together.</summary>
public abstract class SpriteShape : LiveShape
{
    // Or the shader would keep what the other set.
    static readonly Material solid = new Material("effect") { Blend = Blend.Transparent }.Set("glowing", 0f);
    static readonly Material light = new Material("effect") { Blend = Blend.Glowing, Queue = 1 }.Set("glowing", 1f);
    static readonly ConditionalWeakTable<Image, Material[]> pictured = [];
    static readonly string[] definitions = [.. Enum.GetValues<Sprite>().Select(static sprite => $"SPRITE {(int)sprite}")];
    static readonly ConditionalWeakTable<Image, Texture> textures = [];

    public Sprite Sprite = Sprite.Glow;

    /// <summary>A picture of its own in place of a sprite.</summary>
    public ImagePath Picture;

    /// <summary>Whether it is made of light, which brightens what is behind it.</summary>
    public bool Additive;

    internal override Shader? Shader => base.Shader?.With(definitions[(int)Sprite]);

    /// <summary>The part of the picture that ribbons and squares show: width and height, then left and bottom, from 0 to 1.</summary>
    [NotASetting] public Vector4 Frame = new(1, 1, 0, 0);

    /// <summary>A picture of content/art as a texture.</summary>
    public static Texture TextureOf(Image image) => textures.GetValue(image, Paint);

    /// <summary>Moves a part (left, top, right, bottom) of the whole picture into the frame.</summary>
    protected Vector4 InFrame(Vector4 part)
    {
        float top = 1 - Frame.W - Frame.Y;
        return new Vector4(Frame.Z, top, Frame.Z, top) + part * new Vector4(Frame.X, Frame.Y, Frame.X, Frame.Y);
    }

    protected internal override void OnEnable()
    {
        Material ??= MaterialFor();
        base.OnEnable();
    }

    Material MaterialFor()
    {
        if (Picture.IsNone || Image.Load(Picture) is not { } image) return Additive ? light : solid;
        Sprite = Sprite.Picture;
        return pictured.GetValue(image, static i =>
        {
            var pixels = TextureOf(i);
            return [solid.Copy().Set("picture", pixels), light.Copy().Set("picture", pixels)];
        })[Additive ? 1 : 0];
    }

    static Texture Paint(Image image)
    {
        const int Finest = 256;
        float scale = Finest / MathF.Max(image.Size.X, image.Size.Y);
        var form = new AtlasForm((int)(image.Size.X * scale), (int)(image.Size.Y * scale));
        using var bitmap = new SKBitmap(new SKImageInfo(form.Width, form.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear();
            image.Paint(canvas, form);
        }
        using var plain = new SKBitmap(bitmap.Info.WithAlphaType(SKAlphaType.Unpremul));
        bitmap.PeekPixels().ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        return new(form.Width, form.Height, plain.Bytes, repeat: true);
    }
}
