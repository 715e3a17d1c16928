using System.Numerics;

namespace Engine;

/// <summary>
/// Small scenes with every drawing of the effects and every kind of surface, drawn in each way in which a game shows them. What counts is
/// that something is drawn, not how much of it is seen.
/// </summary>
public static class RehearsalStage
{
    enum Place { Window, Film, Portrait, Interface }

    /// <summary>One square with one of the effects' drawings.</summary>
    sealed class Sample : SpriteShape
    {
        protected internal override void Build(QuadWriter quads) => quads.Sprite(Center, Vector2.One, 0, Color.White, new(0, 0, 1, 1));
    }

    const float Small = 0.1f, Broad = 30; // so that light is reckoned at the corners, and pixel by pixel

    /// <summary>Draws all of it into the window.</summary>
    /// <param name="materials">Paths of materials with shaders of their own, one for each shader.</param>
    public static void DrawAll(params ReadOnlySpan<string> materials)
    {
        foreach (var place in Enum.GetValues<Place>())
            foreach (bool isLight in (ReadOnlySpan<bool>)[false, true])
                Draw(place, shadow: 0, () => ShowEffects(place, isLight));
        Material[] surfaces = [Material.Lit, Material.Plain, .. materials.ToArray().Select(Resources.Load<Material>).OfType<Material>()];
        foreach (var place in (ReadOnlySpan<Place>)[Place.Film, Place.Window, Place.Portrait])
            foreach (float shadow in (ReadOnlySpan<float>)[0, 1])
            {
                Draw(place, shadow, () => ShowSurfaces(surfaces));
                Draw(place, shadow, () => ShowSurfaces([Material.Light]));
            }
    }

    /// <summary>Draws a scene with shaders that have drawn nothing yet, as the driver's notes hold only for these.</summary>
    static void Draw(Place place, float shadow, Action build)
    {
        using var world = new World();
        var drawing = world.Get<Drawing>();
        drawing.Quality = Quality.Low;
        build();
        new Node("Sun").Add<Sun>().Shadow = shadow;
        if (place != Place.Interface)
        {
            var camera = new Node("Camera") { Position = new(0, 0, -5) }.Add<Camera>();
            camera.Backdrop = Backdrop.Color;
            if (place != Place.Window) camera.Target = new(64, 64);
            else drawing.FilmScale = 0.5f; // which is enlarged then
            if (place == Place.Portrait) camera.Enabled = false;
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
            var canvas = new Node("Canvas");
            canvas.Add<Canvas>();
            parent = new("Effects", canvas);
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
