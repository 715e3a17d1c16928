using System.Numerics;
using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// The place where portraits are filmed, with its own light (content/scenes/PortraitStudio.tree). It is switched on only while the camera
/// runs.
/// </summary>
sealed class PortraitStudio
{
    const int Layer = 31; // the other cameras' lights are on other layers
    const float Room = 1.15f; // round an animal, as a share of its size
    const float Long = 1.8f, Slant = 38; // times its width, a weapon lies across its picture, by so many degrees
    readonly Node top, stand;
    readonly Camera camera;
    Node? figure;
    Portrait? filmed;

    public PortraitStudio(World world)
    {
        top = new Node("Portraits", world.Kept, false) { Layer = Layer, Position = new(0, -1000, 0) };
        Template.Build("scenes/PortraitStudio", top);
        stand = top.Find("Stand")!;
        camera = top.GetBelow<Camera>()!;
        camera.LayerMask = 1 << Layer;
        camera.Enabled = false;
    }

    /// <summary>Films a portrait into a picture of its own.</summary>
    public void Film(FilmedPortrait wanted)
    {
        if (wanted.Portrait != filmed)
        {
            if (figure != null) figure.Destroy();
            filmed = wanted.Portrait;
            figure = Template.Build(wanted.Portrait.Model, stand);
        }
        top.Active = true;
        List<MeshDrawer> hidden = wanted.View == PortraitView.Weapon && figure != null ? HideBody(figure!) : [];
        if (figure != null) Frame(figure!, wanted.View);
        wanted.FilmWith(camera);
        foreach (var drawer in hidden) drawer.Enabled = true;
        top.Active = false;
    }

    // Who fights with bare hands shows these.
    static List<MeshDrawer> HideBody(Node figure)
    {
        var held = new List<MeshDrawer>();
        foreach (string place in (string[])["GripR", "GripL", "HandR"])
            if (held.Count == 0) figure.Find(place)?.GetAllBelow(held, withInactive: false);
        var others = new List<MeshDrawer>();
        figure.GetAllBelow(others, withInactive: false);
        others.RemoveAll(drawer => !drawer.Enabled || held.Contains(drawer));
        foreach (var drawer in others) drawer.Enabled = false;
        return others;
    }

    void Frame(Node figure, PortraitView view)
    {
        var pose = figure.GetOrAdd<PortraitPose>();
        pose.Take();
        bool isFace = view == PortraitView.Face;
        Vector3 aim;
        float height, slant = 0;
        if (view == PortraitView.Weapon)
        {
            var (low, high) = Measure(figure); // the rest is hidden
            var size = high - low;
            if (size.Y > Long * size.X) slant = Slant;
            var (across, along) = MathF.SinCos(float.DegreesToRadians(slant));
            aim = (low + high) / 2;
            height = 1.08f * MathF.Max(size.Y * along + size.X * across, size.X * along + size.Y * across);
        }
        else if (figure.Find("Chest")?.Find("Head") is { } head) // people have one build, so that their eyes are at one height on all cards
        {
            aim = head.WorldPosition + new Vector3(0, isFace ? 0.3f : 0.18f, 0) * head.WorldScale;
            height = (isFace ? 1.15f : 1.5f) * head.WorldScale.Y;
        }
        else
        {
            var (low, high) = Measure(isFace && !pose.whole ? figure.Find("Head") ?? figure : figure);
            var size = high - low;
            aim = (low + high) / 2;
            height = Room * MathF.Max(size.Y, isFace ? size.X : size.X * FilmedPortrait.Height / FilmedPortrait.Width);
        }
        camera.Node.Angles = camera.Node.Angles with { Z = slant };
        camera.Node.WorldPosition = aim - camera.Node.Forward * (height / 2 / MathF.Tan(camera.FieldOfView * MathF.PI / 360));
    }

    static (Vector3 Low, Vector3 High) Measure(Node part)
    {
        var low = new Vector3(float.MaxValue);
        var high = new Vector3(float.MinValue);
        var drawers = new List<MeshDrawer>();
        part.GetAllBelow(drawers, withInactive: false);
        foreach (var drawer in drawers)
        {
            if (!drawer.Enabled) continue;
            foreach (var corner in drawer.Mesh!.Corners)
            {
                var place = Vector3.Transform(corner.Position, drawer.Node.WorldMatrix);
                low = Vector3.Min(low, place);
                high = Vector3.Max(high, place);
            }
        }
        return (low, high);
    }
}
