using Raylib_cs;

namespace Engine;

/// <summary>How what is drawn next covers what is there.</summary>
static class Blending
{
    /// <summary>
    /// In a filmed picture the opacity is what others see through. On the screen nobody does, and it tells how much of a pixel
    /// doesn't glow, so that screen passes can let the rest spill over. The library puts the shader down when it is told this.
    /// </summary>
    public static void Set(Blend blend, bool intoPicture)
    {
        const int Rest = Rlgl.ONE_MINUS_SRC_ALPHA;
        var (color, colorBefore) = blend switch
        {
            Blend.Glowing => (Rlgl.ONE, Rest),
            Blend.Additive => (Rlgl.SRC_ALPHA, Rlgl.ONE),
            _ => (Rlgl.SRC_ALPHA, Rest),
        };
        var (opacity, opacityBefore) = intoPicture
            ? blend == Blend.Additive ? (Rlgl.ZERO, Rlgl.ONE) : (Rlgl.ONE, Rest)
            : (Rlgl.ZERO, blend is Blend.Additive or Blend.Glowing ? Rest : Rlgl.ONE);
        Rlgl.SetBlendFactorsSeparate(color, colorBefore, opacity, opacityBefore, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }
}
