using System.Numerics;

namespace GameClient;

/// <summary>Takes the color out of the picture, as after a defeat.</summary>
public sealed class MoxLuminance() : SharedScreenEffect<MoxLuminance>("luminance")
{
    /// <summary>0 is grey, 1 leaves the colors as they are.</summary>
    public float saturation = 1;

    /// <summary>How much red, green and blue count for the grey.</summary>
    public float R = 0.22f, G = 0.707f, B = 0.071f;

    public static MoxLuminance? ins => instance;

    protected override void Fill(Material material, Vector2 size) =>
        material.Set("_Saturation", saturation).Set("_R", R).Set("_G", G).Set("_B", B);
}

/// <summary>Turns the picture into its negative. It begins switched off.</summary>
public sealed class MoxScreenColorNegative() : SharedScreenEffect<MoxScreenColorNegative>("negative")
{
    /// <summary>How far, from 0 to 1.</summary>
    public float m = 1;

    protected override void OnCreate()
    {
        base.OnCreate();
        Enabled = false;
    }

    protected override void Fill(Material material, Vector2 size) => material.Set("_M", m);
}

/// <summary>Brightens the picture by a color, as a flash does.</summary>
public sealed class MoxScreenColorAdd() : SharedScreenEffect<MoxScreenColorAdd>("color-add")
{
    public Color color = Color.White;

    protected override void Fill(Material material, Vector2 size) => material.Set("_Color", color);
}

/// <summary>Tints and darkens the picture, so that what another camera draws over it stands out.</summary>
public sealed class MoxScreenColorMulti() : SharedScreenEffect<MoxScreenColorMulti>("color-multiply")
{
    public Color color = Color.White;

    protected override void Fill(Material material, Vector2 size) => material.Set("_Color", color);
}

/// <summary>Grades the picture's colors by a curve.</summary>
public sealed class ImageEff_Curve() : ImageEff("curve")
{
    const int Shades = 256;

    /// <summary>What becomes of each shade from 0 to 255, from 0 to 1.</summary>
    public Curve Curve = Curve.Parse("linear 0,0 255,1");

    [NotASetting] public Texture? CurveMap { get; private set; }

    /// <summary>Paints the curve for the shader; needed again only when that changes later.</summary>
    public void BuildCurveMap()
    {
        byte[] pixels = new byte[Shades * 4];
        for (int x = 0; x < Shades; x++)
        {
            pixels.AsSpan(x * 4, 3).Fill((byte)(Math.Clamp(Curve.Evaluate(x), 0, 1) * 255 + 0.5f));
            pixels[x * 4 + 3] = 255;
        }
        CurveMap = new(Shades, 1, pixels, smooth: false);
    }

    protected override void OnCreate() => BuildCurveMap();

    protected override void Fill(Material material, Vector2 size) => material.Set("_CurveMap", CurveMap!);
}
