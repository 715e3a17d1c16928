/*
 * Walks the components of a camera's node and, for each working pass, copies the picture into
 * `frame` and draws over the target with the pass's shader, so that each pass builds on the
 * outcome of the one before. The first working pass also sets the drawing state and makes the
 * glow, which later ones share. The three pictures stay from call to call and are replaced when
 * the wanted size changes.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>Runs the passes of a camera over its picture. The picture is copied first, since nothing can be read and drawn at once.</summary>
sealed partial class ScreenPassPainter
{
    const int GlowPart = 4, ReadTarget = 0x8CA8, DrawTarget = 0x8CA9, ColorBuffer = 0x4000;

    // The binding of the library has this call without its arguments. The sizes are really the far corners.
    [LibraryImport("raylib")]
    private static partial void rlBlitFramebuffer(int x, int y, int right, int top, int toX, int toY, int toRight, int toTop, int buffers);

    readonly Shader? softenShader = Shader.Named("soften");
    PictureTarget? frame, glow, blur;

    public void Paint(Camera camera, uint target, int x, int y, uint noCorners, float time)
    {
        int width = (int)camera.PixelSize.X, height = (int)camera.PixelSize.Y;
        bool begun = false;
        var components = camera.Node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ScreenPass { IsWorking: true } pass) continue;
            var material = pass.Material ?? ScreenPass.Usual;
            // Put off until a working pass is found, so a camera without one changes no state and
            // copies nothing.
            if (!begun)
            {
                begun = true;
                Rlgl.DisableColorBlend();
                Rlgl.DisableDepthTest();
                Rlgl.DisableScissorTest();
                Rlgl.DisableBackfaceCulling();
                Fit(ref frame, width, height);
                // At least 1, as a picture 3 wide would give 3 / 4 = 0, and the steps below divide
                // by these sizes.
                Fit(ref glow, Math.Max(1, width / GlowPart), Math.Max(1, height / GlowPart));
                Fit(ref blur, glow!.Width, glow.Height);
                Copy(target, x, y, width, height);
                Rlgl.EnableVertexArray(noCorners);
                // Needs the copy and the vertex array from above. Across into `blur`, then down
                // into `glow`; only the first sifts out what glows, as the second reads what is
                // already sifted.
                Soften(frame!, blur!, new(1f / glow.Width, 0), 1);
                Soften(blur!, glow, new(0, 1f / glow.Height), 0);
            }
            else Copy(target, x, y, width, height);
            // Without a usable shader the target stays as it was, and the next pass copies it
            // again.
            if (material.Shader is not { } shader || !shader.Use()) continue;
            // Copying and softening have left other targets bound.
            Rlgl.EnableFramebuffer(target);
            Rlgl.Viewport(x, y, width, height);
            material.Apply();
            shader.Set("frame", frame!.Id, 2);
            shader.Set("glow", glow!.Id, 3);
            shader.Set("time", time);
            shader.Set("pixel", new Vector2(1f / width, 1f / height));
            Rlgl.DrawVertexArray(0, 3);
        }
    }

    void Copy(uint target, int x, int y, int width, int height)
    {
        Rlgl.BindFramebuffer(ReadTarget, target);
        Rlgl.BindFramebuffer(DrawTarget, frame!.TargetId);
        rlBlitFramebuffer(x, y, x + width, y + height, 0, 0, width, height, ColorBuffer);
    }

    /// <summary>Blurs along one direction, keeping all or only what glows.</summary>
    void Soften(PictureTarget from, PictureTarget to, Vector2 step, float onlyGlow)
    {
        if (softenShader is not { } shader || !shader.Use()) return;
        Rlgl.EnableFramebuffer(to.TargetId);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        shader.Set("frame", from.Id, 2);
        shader.Set("stride", step);
        shader.Set("onlyGlow", onlyGlow);
        Rlgl.DrawVertexArray(0, 3);
    }

    static void Fit(ref PictureTarget? picture, int width, int height)
    {
        // Must fit exactly: in a larger one, the copy would leave old pixels beyond its edge.
        if (picture is null || picture.Width != width || picture.Height != height) picture = new(width, height, fineness: 1);
    }
}
