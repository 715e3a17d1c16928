using System.Numerics;

namespace GameUI;

/// <summary>How much room a figure takes, so that it can tilt round its middle without reaching into the ground.</summary>
public sealed class TiltingRoom : Component
{
    Vector3[] corners = []; // of all its parts, in its own space
    float middle, lowest; // their heights there

    /// <summary>Where the figure's stand has to be when it is turned so. The ground lies at 0.</summary>
    public Vector3 PlaceStand(Quaternion turn)
    {
        float height = Node.Position.Y + middle * Node.Scale.Y;
        var pivot = Vector3.UnitY * height;
        var place = pivot - Vector3.Transform(pivot, turn);
        float foot = (place + Vector3.Transform(Node.Position, turn)).Y + LowestWhen(turn * Node.Rotation);
        float upright = Vector3.Transform(Vector3.UnitY, turn).Y;
        float sunk = MathF.Min(0, Node.Position.Y + lowest * Node.Scale.Y);
        float ground = sunk * MathF.Max(0, upright); // some stand a little in it, but only on their feet
        return place + Vector3.UnitY * MathF.Max(0, ground - foot);
    }

    protected override void OnCreate()
    {
        corners = [.. Node.AllBelow<MeshDrawer>().SelectMany(CornersOf)];
        lowest = corners.Min(static corner => corner.Y);
        middle = (lowest + corners.Max(static corner => corner.Y)) / 2;
    }

    Vector3[] CornersOf(MeshDrawer part)
    {
        var places = new Vector3[part.Mesh!.Corners.Length];
        for (int i = 0; i < places.Length; i++) places[i] = Node.ToLocal(part.Node.ToWorld(part.Mesh.Corners[i].Position));
        return places;
    }

    float LowestWhen(Quaternion turn)
    {
        var up = Vector3.Transform(Vector3.UnitY, Quaternion.Inverse(turn)) * Node.Scale; // as the corners see it
        float least = float.MaxValue;
        foreach (var corner in corners) least = MathF.Min(least, Vector3.Dot(corner, up));
        return least;
    }
}
