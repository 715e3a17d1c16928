using System.Numerics;

namespace Engine;

/// <summary>Something that draws itself over what the cameras film, such as the interface.</summary>
public interface IFrameLayer
{
    /// <summary>Layers with higher numbers are drawn over those with lower ones.</summary>
    int Order { get; }

    /// <summary>Whether nothing of what lies below it will be seen in this frame.</summary>
    bool CoversAll => false;

    void Draw();
}

/// <summary>Draws a world: every camera in its order, then the layers over them. Without a window it does nothing.</summary>
public sealed class Drawing : WorldService
{
    readonly List<Camera> cameras = [];
    readonly List<IFrameLayer> layers = [];
    readonly Dictionary<(Mesh, Material, bool, bool), Batch> batchesByKind = [];
    CameraPainter? painter;
    PictureTarget? film;

    /// <summary>What is spent on beauty.</summary>
    public Quality Quality { get; set; } = Quality.High;

    /// <summary>
    /// How large cameras film onto the screen, as a share of its width and height. Below 1 their picture is enlarged before the layers are
    /// drawn over it; points of the screen stay the same.
    /// </summary>
    public float FilmScale { get; set; } = 1;

    /// <summary>Whether cameras filmed onto the screen in the last frame.</summary>
    internal bool HasFilmedScreen { get; private set; }

    /// <summary>The size in pixels of the screen it draws on: the window's since the last frame, or without one what is set here.</summary>
    public Vector2 ScreenSize { get; set; } = Window.CanDraw ? Window.Size : new(1280, 720);

    /// <summary>The first of the cameras that film to the screen.</summary>
    public Camera? MainCamera => cameras.Find(static c => c.Target is null);

    /// <summary>The game's seconds as shaders get them: begun anew every hour, or they would grow too coarse.</summary>
    internal float ShaderTime => (float)(World.Time.Now % 3600);

    internal List<Camera> Cameras => cameras;
    internal List<Scenery> Scenery { get; } = [];
    internal List<Batch> Batches { get; } = [];
    internal List<LiveShape> LiveShapes { get; } = [];

    /// <summary>Draws one frame; call it between <see cref="Window.BeginFrame"/> and <see cref="Window.EndFrame"/>.</summary>
    public void Draw()
    {
        if (!Window.CanDraw) return;
        ScreenSize = Window.Size;
        bool isCovered = layers.Exists(static layer => layer.CoversAll);
        if (MainCamera is null && !isCovered) Raylib_cs.Raylib.ClearBackground(Raylib_cs.Color.Black); // or the last picture would stay
        isCovered |= World.IsBeginning;
        HasFilmedScreen = MainCamera is not null && !isCovered;
        for (int i = 0; i < cameras.Count; i++)
            if ((!isCovered || cameras[i].Target is not null) && cameras[i].IsDue(Quality.Sparing))
                Film(cameras[i], Quality, cameras[i].Target is null ? FilmScale : 1);
        if (FilmScale < 1 && HasFilmedScreen) EnlargeFilm();
        for (int i = 0; i < layers.Count; i++)
            try { layers[i].Draw(); }
            catch (Exception fault) { GoOn(layers[i], fault); }
    }

    /// <summary>Adds what draws itself after the cameras.</summary>
    public void Add(IFrameLayer layer)
    {
        int at = layers.FindIndex(other => other.Order > layer.Order);
        layers.Insert(at < 0 ? layers.Count : at, layer);
    }

    /// <summary>Cameras film into the lower left corner of the window then.</summary>
    void EnlargeFilm()
    {
        var size = ScreenSize * FilmScale;
        PictureTarget.Fit(ref film, (int)size.X, (int)size.Y);
        PixelCopy.Colors(0, 0, 0, film.Width, film.Height, film.TargetId);
        PixelCopy.Enlarged(film);
    }

    internal void Film(Camera camera, Quality quality, float scale = 1)
    {
        if (!Window.CanDraw) return;
        try { (painter ??= new(this)).Paint(camera, quality, scale); }
        catch (Exception fault) { GoOn(camera, fault); }
    }

    // One that fails mustn't end the game, nor leave its settings to the next.
    static void GoOn(object failed, Exception fault)
    {
        Log.Exception($"[Drawing] {failed} can't be drawn", fault);
        Raylib_cs.Rlgl.SetBlendMode(Raylib_cs.BlendMode.Alpha);
        CameraPainter.End();
    }

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        SortCameras();
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    /// <summary>Cameras that film into pictures come first, since others may show these.</summary>
    internal void SortCameras()
    {
        var sorted = cameras.OrderBy(c => c.Target is null).ThenBy(c => c.Order).ToArray();
        cameras.Clear();
        cameras.AddRange(sorted);
    }

    internal void Add(MeshDrawer drawer)
    {
        if (drawer.Mesh is not { } mesh || drawer.Batch is not null) return;
        var kind = (mesh, drawer.Coat.Material ?? drawer.Material ?? Material.Lit, drawer.Outline,
            CastsShadow: drawer.CastsShadow && drawer.Coat.Material is null);
        if (!batchesByKind.TryGetValue(kind, out var batch))
        {
            batchesByKind[kind] = batch = new(kind.mesh, kind.Item2, kind.Outline, kind.CastsShadow);
            Batches.Add(batch);
        }
        batch.Add(drawer);
    }

    internal void Remove(MeshDrawer drawer)
    {
        if (drawer.Batch is not { } batch) return;
        batch.Remove(drawer);
        if (batch.Members.Count > 0) return;
        Batches.Remove(batch);
        batchesByKind.Remove((batch.Mesh, batch.Material, batch.Outline, batch.CastsShadow));
    }
}
