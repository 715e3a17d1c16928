/*
 * Lays the working screen passes of a camera's node over its picture one after another. For each,
 * the picture so far is copied into a frame that the pass's shader reads while it draws back into
 * the camera's target, so a later pass sees what the earlier ones made. The helper pictures are
 * kept between calls and made anew when the size changes.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Runs the passes of a camera over its picture. That is copied first, since nothing can be read and drawn at once.</summary>
sealed class ScreenPassPainter
{
    const int MostIdle = 300; // views without a pass, after which its pictures are given back
    /// <summary>
    /// Material.Apply counts its slots up from 2, so a seventh picture of a material's own would
    /// land on FrameSlot.
    /// </summary>
    const int GlowPart = 4, FrameSlot = 8, GlowSlot = 9; // a material's own pictures take the lower slots

    readonly Shader? softenShader = Shader.Named("soften");
    PictureTarget? frame, glow, blur;
    int idle;

    public void Paint(Camera camera, int x, int y, Vector2 size, float time)
    {
        int width = (int)size.X, height = (int)size.Y;
        uint target = camera.Target?.TargetId ?? 0;
        // Being equal happens once in an idle stretch, so the release isn't repeated; a released
        // picture makes itself again when next used.
        if (++idle == MostIdle)
        {
            frame?.Release();
            glow?.Release();
            blur?.Release();
        }
        var components = camera.Node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ScreenPass { IsWorking: true } pass) continue;
            // A pass skipped here costs no copy and leaves the idle count running.
            if (pass.Prepare(size) is not { Shader: { Id: not 0 } shader } material) continue;
            idle = 0;
            Rlgl.DisableColorBlend();
            Rlgl.DisableDepthTest();
            Rlgl.DisableScissorTest();
            PictureTarget.Fit(ref frame, width, height);
            PixelCopy.Colors(target, x, y, width, height, frame.TargetId);
            var glowing = shader.Has("glow") ? PaintGlow(frame) : Texture.White;

            // PaintGlow leaves its own target and viewport set, so both are set again.
            Rlgl.EnableFramebuffer(target);
            Rlgl.Viewport(x, y, width, height);
            shader.Use();
            material.Apply(shader);
            shader.Set("frame", frame.Id, FrameSlot);
            shader.Set("glow", glowing.Id, GlowSlot);
            shader.Set("time", time);
            shader.Set("pixel", Vector2.One / size);
            var (columns, rows) = pass.Grid;
            shader.Set("grid", new Vector2(columns, rows));
            WholeView.Draw(columns * rows);
        }
    }

    Texture PaintGlow(PictureTarget from)
    {
        PictureTarget.Fit(ref glow, from.Width / GlowPart, from.Height / GlowPart);
        PictureTarget.Fit(ref blur, glow.Width, glow.Height);
        // Across first, then down. A step is one pixel of the small picture: for a frame 1920
        // wide, 1/480, or four pixels of the frame.
        Soften(from, blur, new(1f / glow.Width, 0), onlyGlow: 1);
        Soften(blur, glow, new(0, 1f / glow.Height), onlyGlow: 0);
        return glow;
    }

    /// <summary>Blurs along one direction, keeping all or only what glows.</summary>
    void Soften(PictureTarget from, PictureTarget to, Vector2 step, float onlyGlow)
    {
        if (softenShader is not { } shader || !shader.Use()) return;
        Rlgl.EnableFramebuffer(to.TargetId);
        Rlgl.Viewport(0, 0, to.Width, to.Height);
        shader.Set("frame", from.Id, FrameSlot);
        shader.Set("stride", step);
        shader.Set("onlyGlow", onlyGlow);
        WholeView.Draw();
    }
}
