using Raylib_cs;

namespace Engine;

/// <summary>Makes textures of four bytes a pixel.</summary>
static unsafe class TextureMemory
{
    const PixelFormat Format = PixelFormat.UncompressedR8G8B8A8;

    /// <summary>Makes one of red, green, blue and opacity bytes, or an empty one without them.</summary>
    public static uint Load(void* pixels, int width, int height)
    {
        if (GraphicsCard.IsThere) return Rlgl.LoadTexture(pixels, width, height, Format, 1);

        // The software driver's quick way, see UiSheet, asks for the window's order of colors, which the library doesn't know.
        uint made = Rlgl.LoadTexture(null, 1, 1, Format, 1);
        Rlgl.EnableTexture(made);
        GraphicsDriver.SizeTexture(width, height);
        if (pixels != null) Rlgl.UpdateTexture(made, 0, 0, width, height, Format, pixels);
        Rlgl.DisableTexture();
        return made;
    }
}
