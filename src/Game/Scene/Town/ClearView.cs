using System.Numerics;

namespace Game;

/// <summary>Lets gates, houses and trees fade while they stand between the town camera and the avatar.</summary>
public sealed class ClearView : Component
{
    const float Tall = 3, Widest = 16, Faded = 0.25f, Pace = 4, Chest = 1.1f;

    sealed record Screening(Node Node, Vector3 Low, Vector3 High)
    {
        public float Opacity = 1;
    }

    Screening[] things = [];

    // What is in a walker's way is a thing of its own, or a foot of one.
    protected override void OnStart() => things =
    [
        .. World.Scene.AllBelow<WalkObstacle>().Select(static foot => foot.Node.Children.Count > 0 ? foot.Node : foot.Node.Parent!).Distinct()
            .Where(static node => node.Get<Land>() is null).Select(Measure)
            .Where(static thing => thing.High - thing.Low is { Y: > Tall, X: < Widest, Z: < Widest }),
    ];

    protected override void OnLateFrame()
    {
        if (MainMenuGameCamera.Ins?.Target is not { } avatar) return;
        var (from, to) = (avatar.Position + Vector3.UnitY * Chest, Node.WorldPosition);
        foreach (var thing in things)
        {
            float opacity = Math.Clamp(thing.Opacity + (Hides(thing, from, to) ? -Pace : Pace) * Time.RealDelta, Faded, 1);
            if (opacity != thing.Opacity) Skin.Of(thing.Node).Opacity = thing.Opacity = opacity;
        }
    }

    /// <summary>The camera looks straight along Z, so it is enough to ask how high its line is at the thing's middle.</summary>
    static bool Hides(Screening thing, Vector3 from, Vector3 to)
    {
        float way = ((thing.Low.Z + thing.High.Z) / 2 - from.Z) / (to.Z - from.Z);
        return way is > 0 and < 1 && from.X > thing.Low.X && from.X < thing.High.X && float.Lerp(from.Y, to.Y, way) < thing.High.Y;
    }

    static Screening Measure(Node node)
    {
        var (low, high) = (node.WorldPosition, node.WorldPosition);
        foreach (var drawer in node.AllBelow<Part>())
            foreach (var corner in drawer.Mesh is { } mesh ? mesh.Corners : [])
            {
                var place = drawer.Node.ToWorld(corner.Position);
                (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
            }
        return new(node, low, high);
    }
}
