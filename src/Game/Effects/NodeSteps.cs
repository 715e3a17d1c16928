using System.Numerics;

namespace GameClient;

/// <summary>What many effect scripts do to nodes.</summary>
public static class NodeSteps
{
    /// <summary>Moves it along its own axes, by units of the world.</summary>
    public static void Translate(this Node node, Vector3 offset) => node.WorldPosition += Vector3.Transform(offset, node.WorldRotation);

    /// <summary>Turns it about its own axes.</summary>
    public static void TurnBy(this Node node, Vector3 degrees) =>
        node.Rotation = Quaternion.Normalize(node.Rotation * Turn.FromAngles(degrees));

    public static void SetActive(this Node[] nodes, bool active)
    {
        foreach (var node in nodes) node.Active = active;
    }

    public static List<T> AllBelow<T>(this Node node, bool withInactive = true) where T : class
    {
        var found = new List<T>();
        node.GetAllBelow(found, withInactive);
        return found;
    }
}

/// <summary>Places and turns by chance.</summary>
static class RandomVector
{
    public static Vector3 Between(Vector3 from, Vector3 to) =>
        from + (to - from) * new Vector3(Random.Shared.NextSingle(), Random.Shared.NextSingle(), Random.Shared.NextSingle());

    /// <summary>A point in the ball of radius 1, other than its middle.</summary>
    public static Vector3 InBall()
    {
        while (true)
        {
            var point = Between(-Vector3.One, Vector3.One);
            if (point.LengthSquared() is > 1e-6f and <= 1) return point;
        }
    }
}
