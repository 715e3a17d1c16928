using System.Numerics;

namespace Game.Tests.Scene;

/// <summary>What looks solid in the scene that is open: houses, walls, rocks, statues.</summary>
static class Solids
{
    const float Waist = 1, AStep = 0.3f;

    // Whatever is thinner gives way, as leaves and cloth do, or isn't broad enough to be stood in.
    const float Thin = 0.4f, Broad = 1.3f;

    /// <summary>Where people can stand in the midst of such things: within much of their outline, as high as a waist.</summary>
    public static List<Vector3> PlacesInside(IEnumerable<Part> things, float ground)
    {
        List<Vector3> found = [];
        foreach (var part in things.Where(IsThick))
        {
            var outline = InnerOutline(part, ground + Waist).Select(place => place with { Y = ground }).ToList();
            var open = outline.FindAll(IsOpen);
            if (open.Count > outline.Count / 3 && IsBroad(outline)) found.Add(open[0]);
        }
        return found;
    }

    /// <summary>The middles of what is as thick as a trunk, at the height of a waist.</summary>
    public static IEnumerable<Vector3> Trunks(IEnumerable<Part> things, float ground)
    {
        foreach (var part in things)
        {
            var outline = Outline(part, ground + Waist).SelectMany(static edge => new[] { edge.From, edge.To }).ToList();
            if (outline.Count == 0) continue;
            var (low, high) = BoxOf(outline);
            if (MathF.Min(high.X - low.X, high.Z - low.Z) > Thin && MathF.Max(high.X - low.X, high.Z - low.Z) < Broad)
                yield return (low + high) / 2 - Waist * Vector3.UnitY;
        }
    }

    /// <summary>Whether people can stand at this very place.</summary>
    public static bool IsOpen(Vector3 place) =>
        World.Current.Get<Navigation>().TryFindGround(place, AStep, out var ground) && (ground.X, ground.Z) == (place.X, place.Z);

    /// <summary>The corners of its triangles, three by three.</summary>
    public static IEnumerable<Vector3[]> TrianglesOf(Part part)
    {
        if (part.Mesh is not { } mesh) return [];
        var corners = Array.ConvertAll(mesh.Corners.ToArray(), corner => part.Node.ToWorld(corner.Position));
        return mesh.Indices.ToArray().Chunk(3).Select(at => Array.ConvertAll(at, i => corners[i]));
    }

    // Seen from the part itself, since a rail may run aslant.
    static bool IsThick(Part part)
    {
        if (part.Mesh is not { } mesh) return false;
        var (low, high) = BoxOf(Array.ConvertAll(mesh.Corners.ToArray(), static corner => corner.Position));
        return new[] { Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ }.All(side =>
            Vector3.Distance(part.Node.ToWorld(low * side), part.Node.ToWorld(high * side)) > Thin);
    }

    static bool IsBroad(List<Vector3> innerOutline)
    {
        var (low, high) = BoxOf(innerOutline);
        return MathF.Min(high.X - low.X, high.Z - low.Z) > Broad - 2 * AStep;
    }

    static (Vector3 Low, Vector3 High) BoxOf(IReadOnlyList<Vector3> places) =>
        (places.Aggregate(Vector3.Min), places.Aggregate(Vector3.Max));

    static IEnumerable<Vector3> InnerOutline(Part part, float height)
    {
        foreach (var (from, to, inwards) in Outline(part, height))
        {
            int steps = (int)(Vector3.Distance(from, to) / AStep) + 1;
            for (int step = 0; step <= steps; step++) yield return Vector3.Lerp(from, to, step / (float)steps) + AStep * inwards;
        }
    }

    // Where its surface crosses a height.
    static IEnumerable<(Vector3 From, Vector3 To, Vector3 Inwards)> Outline(Part part, float height)
    {
        foreach (var corners in TrianglesOf(part))
        {
            var (above, below) = (Array.FindAll(corners, IsAbove), Array.FindAll(corners, corner => !IsAbove(corner)));
            var inwards = Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]) with { Y = 0 };
            if (above.Length == 0 || below.Length == 0 || inwards == default) continue;
            yield return (Crossing(above[0], below[0]), Crossing(above[^1], below[^1]), Vector3.Normalize(inwards));
        }

        bool IsAbove(Vector3 corner) => corner.Y > height;
        Vector3 Crossing(Vector3 one, Vector3 other) => Vector3.Lerp(one, other, (height - one.Y) / (other.Y - one.Y));
    }
}
