using System.Numerics;

namespace Engine;

/// <summary>What the material of a <see cref="Skin"/> does to each part below it.</summary>
/// <param name="Cover">A color that takes the place of the part's own, as far as it is opaque; light and dark parts stay apart.</param>
/// <param name="Material">Takes the place of the part's own, if there is one; the part then has neither outline nor shadow.</param>
readonly record struct Coat(Color Cover, Color Tint, float Glow, float Shine, Material? Material)
{
    public static readonly Coat None = new(Color.Clear, Color.White, 0, 0, null);

    /// <summary>A lit material needs no drawing of its own: its values go into the parts' colors.</summary>
    public static Coat Of(Material material) => new(
        material.GetColor("cover", Color.Clear), material.GetColor(Skin.MainColor, Color.White),
        material.GetNumber("glow"), material.GetNumber("shine"),
        material is { ShaderName: "lit", Blend: Blend.Solid, HasPicture: false } ? null : material);

    public Color Over(Color own)
    {
        float brightness = 0.3f * own.R + 0.59f * own.G + 0.11f * own.B;
        return Color.Mix(own, Cover.Shade(0.62f + 0.5f * brightness).WithAlpha(own.A), Cover.A) * Tint;
    }

    public Vector2 Over(float glow, float shine) => new(MathF.Max(glow * (1 - Cover.A), Glow), MathF.Max(shine, Shine));
}
