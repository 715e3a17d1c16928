using System.Numerics;

namespace Engine;

/// <summary>
/// Small scenes with every drawing of the effects, every kind of surface and every form of the interface, drawn in each way in which a game
/// shows them. What counts is that something is drawn, not how much of it is seen.
/// </summary>
public static class RehearsalStage
{
    /// <summary>The size of a window that has room for a large picture of the interface.</summary>
    public const int Width = 320, Height = 300;

    enum Place { Window, Film, Portrait, Interface }

    /// <summary>One square with one of the effects' drawings.</summary>
    sealed class Sample : SpriteShape
    {
        protected internal override void Build(QuadWriter quads) => quads.Sprite(Center, Vector2.One, 0, Color.White, new(0, 0, 1, 1));
    }

    const float Small = 0.1f, Broad = 30; // so that light is reckoned at the corners, and pixel by pixel
    const int Side = 50; // of pictures: where it is a power of two, the driver reads them in another way

    /// <summary>Draws all of it into the window.</summary>
    public static void DrawAll()
    {
        Draw(Place.Interface, shadow: 0, static () => ShowPictures(PixelImage.FromPixels([255, 255, 255, 255], 1, 1)));
        foreach (var (width, height) in (ReadOnlySpan<(int, int)>)[(Side, Side), (Side, 64), (64, Side), (64, 64)])
            Draw(Place.Interface, shadow: 0, () => ShowPictures(new FilmedImage(new(width, height))));
        foreach (var place in Enum.GetValues<Place>())
            foreach (bool isLight in (ReadOnlySpan<bool>)[false, true])
                Draw(place, shadow: 0, () => ShowEffects(place, isLight));
        Material[] surfaces = [Material.Lit, Material.Plain, .. MaterialsWithOwnShaders()];
        foreach (var place in (ReadOnlySpan<Place>)[Place.Film, Place.Window, Place.Portrait])
            foreach (float shadow in (ReadOnlySpan<float>)[0, 1])
            {
                Draw(place, shadow, () => ShowSurfaces(surfaces));
                Draw(place, shadow, () => ShowSurfaces([Material.Light]));
            }
        Draw(Place.Window, shadow: 0, static () => { }, PassesOverTheScreen());
    }

    static IEnumerable<Material> MaterialsWithOwnShaders() =>
        Resources.All<Material>("materials/").Concat(Resources.All<Material>("shaders/"))
        .Select(Resources.Load<Material>).OfType<Material>()
        .Where(static material => material.ShaderName is not ("lit" or "plain"))
        .DistinctBy(static material => material.ShaderName);

    static Material[] PassesOverTheScreen() =>
        [.. Resources.All<Shader>("shaders/screen/").Select(static path => new Material(path["shaders/".Length..]))];

    /// <summary>Draws a scene with shaders that have drawn nothing yet, as the driver's notes hold only for these.</summary>
    static void Draw(Place place, float shadow, Action build, params Material[] passes)
    {
        using var world = new World();
        var drawing = world.Get<Drawing>();
        drawing.Quality = Quality.Low;
        build();
        new Node("Sun").Add<Sun>().Shadow = shadow;
        new Node("Sky").Add<Sky>();
        if (place != Place.Interface)
        {
            var camera = new Node("Camera") { Position = new(0, 0, -5) }.Add<Camera>();
            foreach (var material in passes) camera.Node.Add<ScreenPass>().Material = material;
            if (place != Place.Window) camera.Target = new(Side, Side);
            else drawing.FilmScale = 0.5f; // which is enlarged then
            if (place == Place.Portrait)
            {
                camera.Enabled = false;
                camera.Area = new(0, 0, 0.5f, 0.5f); // as on a sheet of many
                camera.Backdrop = shadow == 0 ? Backdrop.Color : Backdrop.Sky; // clearing a part takes shaders too
            }
        }
        world.Step(0.1f);
        Window.BeginFrame();
        if (place == Place.Portrait) world.Scene.GetBelow<Camera>()!.FilmOnce();
        drawing.Draw();
        Window.EndFrame();
        foreach (var shader in Shader.Compiled.ToArray()) shader.Unload();
    }

    static void ShowEffects(Place place, bool isLight)
    {
        Node? parent = null;
        if (place == Place.Interface)
        {
            parent = NewCanvas();
            parent.Add<EffectLayer>();
        }
        foreach (var sprite in Enum.GetValues<Sprite>())
        {
            var node = new Node($"{sprite}", parent, active: false);
            var sample = node.Add<Sample>();
            sample.Sprite = sprite;
            sample.Additive = isLight;
            node.Active = true;
        }
    }

    /// <summary>Shows a picture and a plain color in all the forms that <see cref="UiRun"/> knows.</summary>
    static void ShowPictures(Image image)
    {
        const float Little = 10, Large = 5000;
        var canvas = NewCanvas();
        Show(image, Large, isGrey: false);
        Show(image, Little, isGrey: false);
        Show(image, Little, isGrey: true);
        Show(null, Little, isGrey: false);

        void Show(Image? shown, float size, bool isGrey)
        {
            var node = new Node("Picture", canvas);
            node.Add<UiRect>().Size = new(size);
            var picture = node.Add<Picture>();
            picture.Image = shown;
            picture.Grey = isGrey;
        }
    }

    static Node NewCanvas()
    {
        var canvas = new Node("Canvas");
        canvas.Add<UiRect>();
        canvas.Add<Canvas>();
        return canvas;
    }

    static void ShowSurfaces(Material[] materials)
    {
        var figure = new Node("Figure"); // only figures have outlines
        figure.Add<Animator>();
        foreach (var material in materials)
            foreach (float size in (ReadOnlySpan<float>)[Small, Broad])
                foreach (float opacity in (ReadOnlySpan<float>)[1, 0.5f])
                {
                    var drawer = new Node(material.Name, figure).Add<MeshDrawer>();
                    drawer.Mesh = Shapes.Box(new(size));
                    drawer.Material = material;
                    drawer.Tint = Color.White.WithAlpha(opacity);
                }
    }
}
