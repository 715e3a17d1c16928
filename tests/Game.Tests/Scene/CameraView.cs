using System.Numerics;
using OrvPlugin.UI;

namespace Game.Tests.Scene;

/// <summary>What the scene's camera sees of a place.</summary>
static class CameraView
{
    static Camera Camera => World.Current.Get<Drawing>().MainCamera!;

    /// <summary>Whether something below a node stands before a place.</summary>
    public static bool Hides(Node thing, Vector3 place) => thing.AllBelow<Part>().Any(part => part.Node.IsActive && Hides(part, place));

    static bool Hides(Part part, Vector3 place)
    {
        if (part.Mesh is not { } mesh) return false;
        var seen = Camera.ToScreen(place);
        var corners = Array.ConvertAll(mesh.Corners.ToArray(), corner => Camera.ToScreen(part.Node.ToWorld(corner.Position)) - seen);
        return mesh.Indices.ToArray().Chunk(3).Any(at => Hides(corners[at[0]], corners[at[1]], corners[at[2]]));
    }

    // Seen from the place itself, which is at 0.
    static bool Hides(Vector3 one, Vector3 two, Vector3 three)
    {
        float a = Vector2.Cross(two.AsVector2(), three.AsVector2());
        float b = Vector2.Cross(three.AsVector2(), one.AsVector2());
        float c = Vector2.Cross(one.AsVector2(), two.AsVector2());
        bool isAround = a > 0 && b > 0 && c > 0 || a < 0 && b < 0 && c < 0;
        return isAround && (a * one.Z + b * two.Z + c * three.Z) / (a + b + c) < 0;
    }
}
