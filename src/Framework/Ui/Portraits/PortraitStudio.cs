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
    readonly Node top, stand;
    readonly Camera camera;
    Node? figure;
    string model = "";

    public PortraitStudio(World world)
    {
        top = new Node("Portraits", world.Kept, false) { Layer = Layer, Position = new(0, -1000, 0) };
        Template.Build("scenes/PortraitStudio", top);
        stand = top.Find("Stand")!;
        camera = top.GetBelow<Camera>()!;
        (camera.LayerMask, camera.Enabled) = (1 << Layer, false);
    }

    /// <summary>Films a portrait into its place.</summary>
    public void Film(PortraitCell cell)
    {
        if (cell.Portrait.Model != model)
        {
            if (figure != null) figure!.Destroy();
            (model, figure) = (cell.Portrait.Model, Template.Build(cell.Portrait.Model, stand));
        }
        top.Active = true;
        if (figure != null) Frame(figure!, cell.View);
        var part = cell.Part;
        camera.Area = new(part.Min.X, 1 - part.Max.Y, part.Size.X, part.Size.Y);
        camera.Target = cell.Page;
        camera.FilmOnce();
        top.Active = false;
    }

    void Frame(Node figure, PortraitView view)
    {
        foreach (var component in figure.Components) if (component is Animator animator) animator.Step(0.5f);
        bool isFace = view == PortraitView.Face;
        Vector3 aim;
        float height;
        if (figure.Find("Chest")?.Find("Head") is { } head) // people have one build, so that their eyes are at one height on all cards
            (aim, height) = (head.WorldPosition + new Vector3(0, isFace ? 0.3f : 0.18f, 0) * head.WorldScale,
                (isFace ? 1.15f : 1.5f) * head.WorldScale.Y);
        else
        {
            var (low, high) = Measure(isFace ? figure.Find("Head") ?? figure : figure);
            var size = high - low;
            (aim, height) =
                ((low + high) / 2, 1.15f * MathF.Max(size.Y, isFace ? size.X : size.X * PortraitCell.Height / PortraitCell.Width));
        }
        camera.Node.WorldPosition = aim - camera.Node.Forward * (height / 2 / MathF.Tan(camera.FieldOfView * MathF.PI / 360));
    }

    static (Vector3 Low, Vector3 High) Measure(Node part)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        var drawers = new List<MeshDrawer>();
        part.GetAllBelow(drawers, withInactive: false);
        foreach (var drawer in drawers)
            foreach (var corner in drawer.Mesh!.Corners)
            {
                var place = Vector3.Transform(corner.Position, drawer.Node.WorldMatrix);
                (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            }
        return (low, high);
    }
}
