/*
 * Paint takes one camera through a whole picture: it stores the view, quality and scale in fields
 * that the other methods read, paints the scene or the count of overdraw, and puts the state back
 * with End. Either way Begin prepares the target and Fill collects what is visible into one
 * instance buffer, which must be sent before anything is drawn. The drawing methods then name
 * ranges of that buffer, solid runs first and sorted items after them. The shader field remembers
 * what is bound, so that Use sets the values of the camera and the light only on a change.
 */
using System.Numerics;
using Raylib_cs;

namespace Engine;

/// <summary>Draws what one camera sees: shadows, solid things, their outlines, the sky, and transparent things from far to near.</summary>
sealed class CameraPainter(Drawing drawing)
{
    readonly InstanceBuffer instances = new();
    readonly ShadowMap shadowMap = new();
    readonly SceneLight light = new();
    readonly SolidDraws solid = new();
    readonly SortedDraws sorted = new();
    readonly QuadWriter quads = new();
    readonly WeldingList unwelded = new();
    readonly SkyPainter sky = new();
    readonly ScreenPassPainter passes = new();
    readonly Shader? outlineShader = Shader.Named("outline");
    Quality quality = null!;
    CameraView view;
    Matrix4x4 toClip;
    ShadowMap? shadow;
    Shader? shader;
    float scale;
    float touch; // 1 where the shaders give the last touch themselves
    /// <summary>
    /// sortedStart is the place of the first sorted item in the instance buffer; skyRows counts
    /// pixel rows from the top of the picture, 0 without a sky.
    /// </summary>
    int left, bottom, sortedStart, skyRows;
    bool flipped; // pictures are filmed upside down, since their first row is the top one

    /// <param name="scale">See <see cref="Drawing.FilmScale"/>.</param>
    public void Paint(Camera camera, Quality quality, float scale)
    {
        // What the library has batched so far must go out before the state changes below, or it
        // would be drawn later with the wrong settings.
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();
        this.quality = quality;
        this.scale = scale;
        view = new(camera, scale);
        flipped = camera.Target is not null;
        // Turning the picture over also reverses the winding of every triangle, which Paint makes
        // up for when it picks the face to cull.
        toClip = flipped ? view.ToClip * Matrix4x4.CreateScale(1, -1, 1) : view.ToClip;
        light.Gather(drawing, camera, view);
        touch = !quality.Finish && camera.Node.Get<ScreenPass>() is { IsWorking: true, Material: null } ? 1 : 0;
        if (camera.Overdraw == Overdraw.Off) PaintScene(camera);
        else PaintOverdraw(camera);
        // End switches blending on but chooses no mode, so the factors set by Blending are
        // replaced here.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        End();
    }

    void PaintScene(Camera camera)
    {
        shadow = light.Sun is { Shadow: > 0 } && camera.Shadows && quality.ShadowSize > 0 ? shadowMap : null;
        shadow?.Paint(drawing, quality, camera, view, light);
        var seenSky = camera.Backdrop == Backdrop.Sky ? light.Sky : null;
        skyRows = seenSky is null ? 0 : quality.Sparing ? SkyPainter.RowsOf(view) : (int)view.PixelSize.Y;
        if (skyRows > 0 && quality.Sparing) sky.Keep(seenSky!, new(camera), flipped, touch, drawing.ShaderTime);

        // Colors needn't be cleared where the sky will cover every row. With 300 rows of sky in a
        // picture of 720, the clearing is still needed.
        bool isFilled = camera.Backdrop == Backdrop.Nothing || skyRows == (int)view.PixelSize.Y;
        Begin(camera, isFilled ? null : seenSky?.Bottom ?? camera.Background);
        Fill(camera);
        PaintSolid();
        // The width grows with the picture: 1.7 becomes 2.55 pixels at a height of 1080, while at
        // 360 the 0.85 is raised to 1. The last factor turns pixels into world units at a distance
        // of 1.
        if (camera.Outline > 0) PaintOutlines(MathF.Max(1, camera.Outline * view.PixelSize.Y / 720) * view.PixelWorldSize);
        // The sky has to be there before the transparent things, since they blend with what lies
        // behind them.
        if (skyRows > 0) PaintSky(seenSky!);
        PaintSorted();
        passes.Paint(camera, left, bottom, view.PixelSize, drawing.ShaderTime);
    }

    void PaintOverdraw(Camera camera)
    {
        var counting = Shader.Named("overdraw");
        Begin(camera, Color.Black);
        Fill(camera);
        Rlgl.EnableColorBlend();
        Blending.Set(Blend.Additive, flipped);
        ShowBackFaces(false);
        // Without the test, surfaces hidden behind others add to the count too.
        if (camera.Overdraw == Overdraw.All) Rlgl.DisableDepthTest();
        foreach (ref readonly var run in solid.Runs)
            if (Use(counting?.For(run.Manner))) Paint(run.Mesh, run.First, run.Count, hideFront: (run.Manner & Manner.Mirrored) != 0);
        PaintSorted(counting);
    }

    /// <summary>Without a background the colors stay as they are.</summary>
    void Begin(Camera camera, Color? background)
    {
        Vector2 corner = camera.Corner * scale, size = view.PixelSize;
        left = (int)corner.X;
        // Rows of a picture are counted from its top: in one 512 high, an area 256 high that
        // starts at the lower edge gets 256 here, not 0.
        bottom = (int)(flipped ? camera.FullSize.Y - corner.Y - size.Y : corner.Y);
        Rlgl.EnableFramebuffer(camera.Target?.BeginFilm() ?? 0);
        Rlgl.Viewport(left, bottom, (int)size.X, (int)size.Y);
        // Clearing ignores the viewport, so only the scissor keeps a camera with a small area from
        // wiping the rest of the target.
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(left, bottom, (int)size.X, (int)size.Y);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        uint back = Ink.Pack(background ?? Color.Black);
        Rlgl.ClearColor((byte)back, (byte)(back >> 8), (byte)(back >> 16), (byte)(back >> 24));
        // With the colors masked, the clearing leaves them as they are.
        if (background is null) Rlgl.ColorMask(false, false, false, false);
        GraphicsDriver.Clear();
        if (background is null) Rlgl.ColorMask(true, true, true, true);
        // Forgetting the shader makes the first Use send this camera's matrix and light, even if
        // the same shader was bound for the last one.
        shader = null;
    }

    /// <summary>Finds what can be seen, and sends places and colors of all of it at once.</summary>
    void Fill(Camera camera)
    {
        var viewpoint = new Viewpoint(view.ToClip, camera.LayerMask, quality.Sparing ? view.PixelWorldSize : 0)
        {
            LayerReach = camera.LayerReach,
            Scale = scale,
            Light = light,
        };
        instances.Clear();
        solid.Clear();
        sorted.Clear();
        foreach (var batch in drawing.Batches)
        {
            foreach (var drawer in batch.Members)
                if (batch.IsSolid) solid.Offer(drawer, viewpoint);
                else if (viewpoint.Sees(drawer, out var seen)) sorted.Add(drawer, seen, view);
            solid.EndBatch(batch, viewpoint, instances);
        }
        foreach (var live in drawing.LiveShapes)
            if (viewpoint.Sees(live)) sorted.Add(live, view);
        solid.Sort();
        // Sorting must come before WriteSorted, because the position in the sorted list decides
        // the position in the instance buffer.
        sorted.Sort();
        WriteSorted();
        instances.Send();
        quads.Send();
        PrepareMeshes(camera.Outline > 0);
    }

    void PrepareMeshes(bool withOutlines)
    {
        foreach (ref readonly var run in solid.Runs)
        {
            if (IsSeamless(run)) unwelded.AddSeamless(run.Mesh);
            if (withOutlines && (run.Manner & Manner.Outlined) != 0) unwelded.AddHull(run.Mesh);
        }
        // All wanted forms are gathered first and welded together; only then does the second loop
        // prepare the meshes that will be drawn.
        unwelded.WeldAll();
        foreach (ref readonly var run in solid.Runs)
        {
            DrawnMesh(run).Prepare();
            if (withOutlines && (run.Manner & Manner.Outlined) != 0) run.Mesh.Hull.Prepare();
        }
        for (int i = 0; i < sorted.Count; i++) sorted[i].Mesh?.Prepare();
    }

    static bool IsSeamless(in SolidDraws.Run run) => run.Batch.Material is { ShaderName: "lit", HasPicture: false };

    static Mesh DrawnMesh(in SolidDraws.Run run) => IsSeamless(run) ? run.Mesh.Seamless : run.Mesh;

    /// <summary>In the order of drawing, so that neighbours of one kind can be drawn together.</summary>
    void WriteSorted()
    {
        quads.Begin(view.Eye, view.Right, view.Up, view.Forward);
        sortedStart = instances.Count;
        for (int i = 0; i < sorted.Count; i++)
        {
            ref var item = ref sorted[i];
            if (item.Drawer is { } drawer)
            {
                instances.Add(drawer);
                continue;
            }
            item.FirstQuad = quads.Count;
            Build(item.Live!);
            item.QuadCount = quads.Count - item.FirstQuad;
            // A live shape takes one instance as well, so that item i is always found at
            // sortedStart + i.
            instances.AddPlain(Color.White);
        }
    }

    void Build(LiveShape shape)
    {
        // A shape that fails is logged and the others go on; quads it wrote before failing still
        // count as its own.
        try { shape.Build(quads); }
        catch (Exception fault) { Log.Exception($"[Drawing] {shape} can't be drawn", fault); }
    }

    void PaintSolid()
    {
        (Material?, Shader?) inUse = default;
        // Keeps the answer of the last Use, so that further runs of a kind whose shader can't be
        // used are skipped without another try.
        bool usable = false;
        foreach (ref readonly var run in solid.Runs)
        {
            var material = run.Batch.Material;
            var next = material.Shader?.For(run.Manner);
            if (inUse != (material, next)) usable = Use(material, next);
            inUse = (material, next);
            if (usable) Paint(DrawnMesh(run), run.First, run.Count, hideFront: (run.Manner & Manner.Mirrored) != 0);
        }
    }

    void PaintOutlines(float width)
    {
        // The last solid material may have been double-sided and left culling off.
        Rlgl.EnableBackfaceCulling();
        Shader? inUse = null;
        foreach (ref readonly var run in solid.Runs)
        {
            if ((run.Manner & Manner.Outlined) == 0) continue;
            var next = outlineShader?.For(run.Manner);
            if (next != inUse)
            {
                inUse = next;
                if (!Use(inUse)) return;
                shader!.Set("outlineWidth", width);
            }
            // The test is the reverse of the one for solid things: the hull's near side is hidden,
            // and its far side shows only around the edges of the thing.
            Paint(run.Mesh.Hull, run.First, run.Count, hideFront: (run.Manner & Manner.Mirrored) == 0);
        }
    }

    void PaintSky(Sky seen)
    {
        // The sky is painted without Use, so the next Use must not take the remembered shader for
        // the bound one.
        shader = null;
        int width = (int)view.PixelSize.X;
        int height = (int)view.PixelSize.Y;
        // Limits drawing to the top rows: for 300 of 720 it starts 420 above the bottom, but in a
        // flipped picture the top rows come first.
        Rlgl.Scissor(left, flipped ? bottom : bottom + height - skyRows, width, skyRows);
        if (quality.Sparing) sky.PaintKept();
        else sky.Paint(seen, view, flipped, touch, drawing.ShaderTime);
        Rlgl.Scissor(left, bottom, width, height);
    }

    void PaintSorted(Shader? counting = null)
    {
        if (sorted.Count == 0) return;
        Rlgl.EnableColorBlend();
        // Transparent things are still hidden by solid ones but write no depth, so they don't hide
        // each other.
        Rlgl.DisableDepthMask();
        (Material?, Shader?) inUse = default;
        bool usable = false;
        for (int i = 0, run; i < sorted.Count; i += run)
        {
            ref var item = ref sorted[i];
            // The run covers neighbours that one call can draw, and the loop moves on by its
            // length even when it is skipped.
            run = sorted.RunFrom(i, out int quadCount);
            if (item.Live is not null && quadCount == 0) continue;
            if (inUse != (item.Material, item.Shader))
            {
                Blending.Set(counting is null ? item.Material.Blend : Blend.Additive, flipped);
                usable = counting is null ? Use(item.Material, item.Shader) : Use(counting);
                inUse = (item.Material, item.Shader);
            }
            if (!usable) continue;
            ShowBackFaces(item.Live is not null || item.Material.DoubleSided);
            if (item.Live is not null) quads.Draw(item.FirstQuad, quadCount, instances, sortedStart + i);
            else Paint(item.Mesh!, sortedStart + i, run, hideFront: item.Mirrored);
        }
    }

    void Paint(Mesh mesh, int first, int count, bool hideFront)
    {
        // 0 culls front faces and 1 back faces. Mirroring and flipping each reverse the winding,
        // so together they cancel out: a mirrored mesh in a flipped picture culls its back faces
        // as usual.
        Rlgl.SetCullFace(hideFront != flipped ? 0 : 1);
        instances.Draw(mesh, first, count);
    }

    bool Use(Material material, Shader? form)
    {
        // The shader must be bound first, since the material writes its values into the shader
        // field that this call sets.
        if (!Use(form)) return false;
        material.Apply(shader!);
        ShowBackFaces(material.DoubleSided);
        return true;
    }

    bool Use(Shader? next)
    {
        if (quality.Sparing) next = next?.With("SPARING");
        if (next?.Use() != true) return false;
        if (next == shader) return true;
        shader = next;
        shader.Set("camera", toClip);
        // On the screen alpha carries the glow, while in a picture it is the opacity, so shaders
        // must not write glow there.
        shader.Set("glowInAlpha", flipped ? 0f : 1f);
        shader.Set("time", drawing.ShaderTime);
        shader.Set("touch", touch);
        light.Apply(shader, view, shadow, quality);
        return true;
    }

    static void ShowBackFaces(bool show)
    {
        if (show) Rlgl.DisableBackfaceCulling();
        else Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Leaves everything as the library's own drawing expects it.</summary>
    public static void End()
    {
        // Needs nothing from a painter, so Drawing can also call it after a camera or layer has
        // failed halfway.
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
