using System.Numerics;

namespace Game;

/// <summary>Lets all gates, houses and trees of a region fade while they stand between the town camera and the avatar.</summary>
public sealed class ClearView : Component
{
    const float Tall = 3, Widest = 18, Thin = 0.2f, Legs = 0.6f, CheckSeconds = 0.1f;

    // Of what can fill the whole picture, only a hint is left.
    const float Broad = 7, Hint = 0.06f;

    // What is in a walker's way is a thing of its own, or a foot of one.
    protected override void OnStart()
    {
        var things = World.Scene.AllBelow<WalkObstacle>().Select(static foot =>
            foot.Node.Children.Count > 0 ? foot.Node : foot.Node.Parent!);
        foreach (var thing in things.Distinct()) Prepare(thing);
        Every(CheckSeconds, Check, 0);
    }

    void Check()
    {
        if (MainMenuGameCamera.Ins?.Target is { } avatar) SeeThrough.CheckBlockings(Node, avatar);
    }

    /// <summary>A screen across its middle stands for it, so that those who stand under its eaves don't count as hidden.</summary>
    static void Prepare(Node thing)
    {
        var (low, high) = Measure(thing);
        if (high - low is not { Y: > Tall, X: < Widest, Z: < Widest } size) return;
        var screen = new Node("Screen") { Position = (low + high) / 2 - Vector3.UnitY * Legs, Layer = (int)GameLayer.throughWall };
        screen.Add<BoxCollider>(box => box.Size = size with { Z = Thin });
        screen.Add<SeeThrough>(fading =>
        {
            fading.RendererMatPairs = [new() { Renderer = Skin.Of(thing) }];
            if (MathF.Max(size.X, size.Z) > Broad) fading.Alpha = Hint;
        });
    }

    static (Vector3 Low, Vector3 High) Measure(Node thing)
    {
        var (low, high) = (thing.WorldPosition, thing.WorldPosition);
        foreach (var part in thing.AllBelow<Part>())
            foreach (var corner in part.Mesh is { } mesh ? mesh.Corners : [])
            {
                var place = part.Node.ToWorld(corner.Position);
                (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            }
        return (low, high);
    }
}
