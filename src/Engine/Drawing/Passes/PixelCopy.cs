using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Copies from one target of drawing to another; 0 is the window.</summary>
static partial class PixelCopy
{
    const int ReadTarget = 0x8CA8, DrawTarget = 0x8CA9, ColorBuffer = 0x4000, DepthBuffer = 0x100;

    /// <summary>Copies the colors of a rectangle to the corner of the other.</summary>
    public static void Colors(uint from, int x, int y, int width, int height, uint to) => Copy(from, x, y, width, height, to, ColorBuffer);

    public static void Depths(uint from, uint to, int side) => Copy(from, 0, 0, side, side, to, DepthBuffer);

    /// <summary>
    /// Copies all colors upside down. Between the window and a picture that is quick, since their rows lie in opposite order.
    /// </summary>
    public static void Mirrored(uint from, int width, int height, uint to)
    {
        Bind(from, to);
        Blit(0, 0, width, height, 0, height, width, 0, ColorBuffer);
    }

    /// <summary>Fills another with the whole of a picture, smoothly.</summary>
    public static void Shrunk(Texture from, PictureTarget to) => Fill("copy", from, to.TargetId, to.Width, to.Height);

    /// <summary>Fills the window with the whole of a smaller picture, whose edges stay crisp.</summary>
    public static void Enlarged(Texture from) => Fill("enlarge", from, 0, (int)Window.Size.X, (int)Window.Size.Y);

    static void Fill(string shader, Texture from, uint to, int width, int height)
    {
        if (Shader.Named(shader) is not { } copy || !copy.Use()) return;
        uint picture = from.Id; // one that has just woken is made now, which would take the target away
        Rlgl.EnableFramebuffer(to);
        Rlgl.Viewport(0, 0, width, height);
        Rlgl.DisableScissorTest();
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        copy.Set("frame", picture, 2);
        WholeView.Draw();
        CameraPainter.End();
    }

    static void Copy(uint from, int x, int y, int width, int height, uint to, int buffer)
    {
        Bind(from, to);
        Blit(x, y, x + width, y + height, 0, 0, width, height, buffer);
    }

    static void Bind(uint from, uint to)
    {
        Rlgl.BindFramebuffer(ReadTarget, from);
        Rlgl.BindFramebuffer(DrawTarget, to);
    }

    // The binding of the library has this call without its arguments. The sizes are really the far corners.
    [LibraryImport("raylib", EntryPoint = "rlBlitFramebuffer")]
    private static partial void Blit(int x, int y, int right, int top, int toX, int toY, int toRight, int toTop, int buffers);
}
