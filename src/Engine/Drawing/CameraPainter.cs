using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Draws what one camera sees: shadows first, then solid things, their outlines, the sky, and transparent things from far to near.</summary>
sealed class CameraPainter(Drawing drawing)
{
    readonly InstanceBuffer instances = new();
    readonly ShadowMap shadowMap = new();
    readonly SceneLight light = new();
    readonly SortedDraws sorted = new();
    readonly QuadWriter quads = new();
    readonly ScreenPassPainter passes = new();
    readonly Shader? outlineShader = Shader.Named("outline"), skyShader = Shader.Named("sky");
    readonly uint noCorners = Rlgl.LoadVertexArray();
    ShadowMap? shadow;
    Shader? shader;
    int left, bottom, sortedStart;
    bool flipped; // pictures are filmed upside down, since their first row is the top one

    public void Paint(Camera camera)
    {
        Rlgl.DrawRenderBatchActive();
        var view = new CameraView(camera);
        light.Gather(drawing, camera, view);
        shadow = light.Sun is { Shadow: > 0 } && camera.Shadows && drawing.Quality.ShadowSize > 0 ? shadowMap : null;
        Rlgl.DisableColorBlend();
        shadow?.Paint(drawing, camera, view, light.Sun!);

        flipped = camera.Target is not null;
        var toClip = flipped ? view.ToClip * Matrix4x4.CreateScale(1, -1, 1) : view.ToClip;
        Begin(camera, view);
        Fill(camera, view);
        PaintSolid(toClip, view);
        if (camera.Outline > 0 && drawing.Quality.Outlines) PaintOutlines(toClip, view, MathF.Max(1, camera.Outline * view.PixelSize.Y / 720) * view.PixelWorldSize);
        if (camera.Backdrop == Backdrop.Sky && light.Sky is not null) PaintSky(view);
        PaintSorted(toClip, view);
        if (drawing.Quality.ScreenPasses) passes.Paint(camera, camera.Target?.TargetId ?? 0, left, bottom, noCorners, (float)(drawing.World.Time.Now % 3600));
        End();
    }

    void Begin(Camera camera, in CameraView view)
    {
        Vector2 corner = camera.Corner, size = view.PixelSize;
        (left, bottom) = ((int)corner.X, (int)(flipped ? camera.FullSize.Y - corner.Y - size.Y : corner.Y));
        if (camera.Target is { } target) Rlgl.EnableFramebuffer(target.TargetId); else Rlgl.DisableFramebuffer();
        Rlgl.Viewport(left, bottom, (int)size.X, (int)size.Y);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, (int)size.X, (int)size.Y);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        uint back = Ink.Pack(camera.Background);
        Rlgl.ClearColor((byte)back, (byte)(back >> 8), (byte)(back >> 16), (byte)(back >> 24));
        bool keepColor = camera.Backdrop == Backdrop.Nothing;
        if (keepColor) Rlgl.ColorMask(false, false, false, false);
        Rlgl.ClearScreenBuffers();
        if (keepColor) Rlgl.ColorMask(true, true, true, true);
        shader = null;
    }

    /// <summary>Finds what can be seen, and sends places and colors of all of it at once.</summary>
    void Fill(Camera camera, in CameraView view)
    {
        var frustum = new Frustum(view.ToClip);
        instances.Clear();
        sorted.Clear();
        quads.Begin(view);
        foreach (var batch in drawing.Batches)
        {
            batch.Count = 0;
            if (batch.Material.Blend == Blend.Solid) { batch.Fill(instances, frustum, camera.LayerMask); continue; }
            foreach (var drawer in batch.Members)
                if (batch.Sees(drawer, frustum, camera.LayerMask, out bool mirrored))
                    sorted.Add(new() { Batch = batch, Drawer = drawer, Mirrored = mirrored }, Vector3.Transform(batch.Mesh.Center, drawer.Node.WorldMatrix), view);
        }
        foreach (var live in drawing.LiveShapes)
            if ((camera.LayerMask & 1 << live.Node.Layer) != 0 && frustum.Sees(live.Center, live.Radius)) sorted.Add(new() { Live = live }, live.Center, view);
        sorted.Sort();
        sortedStart = instances.Count;
        for (int i = 0; i < sorted.Count; i++)
        {
            ref var item = ref sorted[i];
            if (item.Drawer is { } drawer) { Batch.Write(instances, drawer); continue; }
            item.FirstQuad = quads.Count;
            item.Live!.Build(quads); // in the order of drawing, so that neighbours of one material can be drawn together
            item.QuadCount = quads.Count - item.FirstQuad;
            WritePlain();
        }
        instances.Send();
        quads.Send();
    }

    void WritePlain()
    {
        ref var instance = ref instances.Add();
        instance.SetPlace(Matrix4x4.Identity);
        instance.Look = new() { Low = Color.White, High = Color.White };
    }

    void PaintSolid(in Matrix4x4 toClip, in CameraView view)
    {
        Material? material = null;
        bool usable = false;
        foreach (var batch in drawing.Batches)
        {
            if (batch.Count == 0) continue;
            if (batch.Material != material) usable = Use(material = batch.Material, toClip, view);
            if (usable) Paint(batch, growing: false);
        }
    }

    void PaintOutlines(in Matrix4x4 toClip, in CameraView view, float width)
    {
        if (!Use(outlineShader, toClip, view)) return;
        shader!.Set("outlineWidth", width);
        Rlgl.EnableBackfaceCulling();
        foreach (var batch in drawing.Batches) if (batch.Count > 0 && batch.Outline) Paint(batch, growing: true);
    }

    void Paint(Batch batch, bool growing)
    {
        batch.Mesh.Use();
        int indices = batch.Mesh.Indices.Length, usual = batch.Count - batch.Mirrored;
        if (usual > 0)
        {
            HideFaces(front: growing);
            instances.Draw(batch.First, usual, indices);
        }
        if (batch.Mirrored == 0) return;
        HideFaces(front: !growing);
        instances.Draw(batch.First + usual, batch.Mirrored, indices);
    }

    void PaintSky(in CameraView view)
    {
        if (skyShader is not { } sky || !sky.Use()) return;
        shader = null;
        light.ApplySky(sky, view);
        sky.Set("time", (float)(drawing.World.Time.Now % 3600));
        sky.Set("flip", flipped ? -1f : 1f);
        sky.Set("glowInAlpha", flipped ? 0f : 1f);
        Rlgl.EnableVertexArray(noCorners);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.EnableBackfaceCulling();
    }

    void PaintSorted(in Matrix4x4 toClip, in CameraView view)
    {
        if (sorted.Count == 0) return;
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Material? material = null;
        bool usable = false;
        for (int i = 0, run; i < sorted.Count; i += run)
        {
            ref var item = ref sorted[i];
            run = 1;
            if (item.Material != material)
            {
                material = item.Material;
                SetBlend(material.Blend); // first, since the library puts every shader down when it does this
                usable = Use(material, toClip, view);
            }
            if (item.Live is not null)
            {
                int count = item.QuadCount;
                for (; i + run < sorted.Count && sorted[i + run].Live is not null && sorted[i + run].Material == material; run++) count += sorted[i + run].QuadCount;
                if (!usable || count == 0) continue;
                Rlgl.DisableBackfaceCulling();
                quads.Draw(item.FirstQuad, count, instances, sortedStart + i);
                Rlgl.EnableBackfaceCulling();
                continue;
            }
            while (i + run < sorted.Count && sorted[i + run].Batch == item.Batch && sorted[i + run].Mirrored == item.Mirrored) run++;
            if (!usable) continue;
            HideFaces(front: item.Mirrored);
            item.Batch!.Mesh.Use();
            instances.Draw(sortedStart + i, run, item.Batch.Mesh.Indices.Length);
        }
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    bool Use(Material material, in Matrix4x4 toClip, in CameraView view)
    {
        if (!Use(material.Shader, toClip, view)) return false;
        material.Apply();
        if (material.DoubleSided) Rlgl.DisableBackfaceCulling(); else Rlgl.EnableBackfaceCulling();
        return true;
    }

    bool Use(Shader? next, in Matrix4x4 toClip, in CameraView view)
    {
        if (next is null || !next.Use()) return false;
        if (next == shader) return true;
        shader = next;
        shader.Set("camera", toClip);
        shader.Set("glowInAlpha", flipped ? 0f : 1f);
        shader.Set("time", (float)(drawing.World.Time.Now % 3600));
        light.Apply(shader, view, shadow, drawing.Quality);
        return true;
    }

    void HideFaces(bool front) => Rlgl.SetCullFace(front != flipped ? 0 : 1);

    // In a filmed picture the opacity is what others see through. On the screen nobody does, and it tells how much of a pixel
    // doesn't glow, so that screen passes can let the rest spill over.
    void SetBlend(Blend blend)
    {
        if (blend == Blend.Glowing)
        {
            Rlgl.SetBlendFactorsSeparate(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, flipped ? Rlgl.ONE : Rlgl.ZERO, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
            Rlgl.SetBlendMode(BlendMode.CustomSeparate);
            return;
        }
        bool light = blend == Blend.Additive;
        int opacity = light ? Rlgl.ZERO : Rlgl.ONE, before = light ? Rlgl.ONE : Rlgl.ONE_MINUS_SRC_ALPHA;
        if (!flipped) (opacity, before) = (Rlgl.ZERO, light ? Rlgl.ONE_MINUS_SRC_ALPHA : Rlgl.ONE);
        Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, light ? Rlgl.ONE : Rlgl.ONE_MINUS_SRC_ALPHA, opacity, before, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
    }

    /// <summary>Leaves everything as the library's own drawing expects it.</summary>
    static void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableVertexBuffer();
        Rlgl.DisableShader();
        Rlgl.DisableFramebuffer();
        Rlgl.DisableScissorTest();
        Rlgl.DisableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(1);
        Rlgl.EnableColorBlend();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        var size = Window.Size;
        Rlgl.Viewport(0, 0, (int)size.X, (int)size.Y);
    }
}
