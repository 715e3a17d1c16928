using System.Numerics;

namespace Game.Tests.Scene;

/// <summary>What scatters have put into the scene that is open: trees, bushes, grass.</summary>
static class Strewn
{
    const float Knee = 0.6f;

    /// <summary>Where people can stand in the middle of what looks solid: from the ground on, as wide and as high as a knee.</summary>
    public static List<Vector3> PlacesInsideThings()
    {
        var ways = World.Current.Get<Navigation>();
        return [.. PartsBelow(World.Current.Scene).Where(IsWalkedInto).Select(static part => part.Node.WorldPosition)];

        bool IsWalkedInto(Part part)
        {
            var (low, high) = BoxOf(part);
            var size = high - low;
            var foot = Vector3.Lerp(low, high, 0.5f) with { Y = part.Node.WorldPosition.Y };
            return MathF.Min(size.X, size.Z) > Knee && low.Y < foot.Y + Knee && high.Y > foot.Y + Knee
                && ways.TryFindGround(foot, Knee, out var ground) && ground.X == foot.X && ground.Z == foot.Z;
        }
    }

    public static IEnumerable<Part> PartsBelow(Node node) =>
        node.AllBelow<Part>().Where(static part => part.Node.GetAbove<Scatter>() != null);

    public static (Vector3 Low, Vector3 High) BoxOf(MeshDrawer part)
    {
        var (low, high) = (new Vector3(float.MaxValue), new Vector3(float.MinValue));
        foreach (var corner in part.Mesh is { } mesh ? mesh.Corners : [])
        {
            var place = part.Node.ToWorld(corner.Position);
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
        }
        return (low, high);
    }
}
