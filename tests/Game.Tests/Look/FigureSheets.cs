/*
 * Shoots each figure from a list of views and clears the studio after every shot, so a figure is
 * built, posed, lit and framed afresh each time. SetUp does this in order: turn, move, then ground
 * and camera, because the camera is placed by the bounds of the pose. AddGround and AddCamera are
 * open to other sheets as well.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>Figures and parts of places: one alone from all sides and in its moves, several from the front.</summary>
static class FigureSheets
{
    /// <summary>
    /// An empty State plays no move; Turn is in degrees about the upright axis.
    /// </summary>
    record struct View(string State, float Seconds, float Turn);

    static readonly View[] sides = [new("", 0, 180), new("", 0, 140), new("", 0, 90), new("", 0, 0)];
    static readonly View[] moves = [new("run", 0.3f, 125), new("attack0", 0.2f, 140), new("attack0", 0.4f, 140), new("death", 3, 100)];

    public static void Draw(Studio studio, string[] paths)
    {
        bool isAlone = paths.Length == 1;
        if (isAlone) studio.Resize(480, 600);
        else studio.Resize(240, 320);
        // Several subjects get two views each; one alone gets four sides, and under models/ also
        // the four moves.
        View[] views = !isAlone ? sides[..2] : paths[0].StartsWith("models/") ? [.. sides, .. moves] : sides;
        foreach (string path in paths)
            foreach (var view in views)
            {
                var figure = SetUp(path, view);
                studio.Shoot(view == views[0] ? $"{Path.GetFileName(path)}  {Size(figure)}" : view.State);
                studio.Clear();
            }
    }

    /// <summary>How many parts and triangles are drawn for it.</summary>
    public static string Size(Node top)
    {
        var drawers = Studio.Find<MeshDrawer>(top);
        // A drawer without a mesh counts as a part but adds no triangles, as Sum skips null. Two
        // meshes of 36 indices give "2 / 24".
        return $"{drawers.Count} / {drawers.Sum(static drawer => drawer.Mesh?.Indices.Length / 3)}";
    }

    /// <summary>Lays a floor under the sun.</summary>
    public static void AddGround(Color color)
    {
        new Node("Sun") { Angles = new(50, 40, 0) }.Add<Sun>();
        new Node("Floor") { Position = new(0, -0.05f, 0) }
            .Add<Part>(part => (part.Shape, part.Size, part.Color, part.Outline) = (PartShape.Box, new(40, 0.1f, 40), color, false));
    }

    /// <summary>Puts a camera where it sees all of something; it looks down by so much for each step away.</summary>
    public static void AddCamera(Node subject, float slope)
    {
        var (low, high) = Bounds(subject);
        // Width is turned into the height that it needs in this window: 1.8 wide at 240 by 320
        // needs 2.4. So the studio must be resized first. The least of 1.8 keeps small things
        // looking small.
        float wide = MathF.Max(1.8f, MathF.Max(high.Y - low.Y, (high.X - low.X) * Window.Size.Y / Window.Size.X));
        // At 25 degrees, 2.5 times the height shows about 1.1 times of it, a small margin; half
        // the depth is added to keep the near side in view.
        float distance = wide * 2.5f + (high.Z - low.Z) / 2;
        var middle = (low + high) / 2;
        var eye = new Node("Camera") { Position = middle + new Vector3(0, distance * slope, -distance) };
        eye.LookAt(middle);
        eye.Add<Camera>(static camera =>
            (camera.FieldOfView, camera.Backdrop, camera.Background) = (25, Backdrop.Color, new(0.72f, 0.76f, 0.8f)));
    }

    static Node SetUp(string path, View view)
    {
        var figure = Template.Build(path)!;
        figure.Angles = new(0, view.Turn, 0);
        var animators = Studio.Find<Animator>(figure);
        foreach (var animator in animators) animator.Step(0.1f);
        if (view.State != "" && figure.Get<Animator>() is { } own)
        {
            // The switch has no number while the state has one: "attack0" sets "attack" and plays
            // "attack0".
            own.SetBool(view.State.TrimEnd('0'), true);
            own.Play(view.State);
        }
        // Goes in small steps up to the moment, and moves all animators below the figure, not just
        // its own.
        for (float time = 0; time < view.Seconds; time += 0.05f)
            foreach (var animator in animators) animator.Step(0.05f);
        AddGround(new(0.62f, 0.58f, 0.57f));
        AddCamera(figure, 0.12f);
        return figure;
    }

    static (Vector3 Low, Vector3 High) Bounds(Node top)
    {
        Vector3[] corners =
        [
            .. from drawer in Studio.Find<MeshDrawer>(top)
               from corner in drawer.Mesh?.Corners.ToArray() ?? []
               select Vector3.Transform(corner.Position, drawer.Node.WorldMatrix),
        ];
        // Aggregate throws on an empty list, so a thing without meshes gets bounds of zero and the
        // camera its least distance.
        return corners.Length == 0 ? default : (corners.Aggregate(Vector3.Min), corners.Aggregate(Vector3.Max));
    }
}
