using System.Numerics;

namespace Game;

/// <summary>Turns held arrows, or a stick, into places to walk to; up leads away from the camera.</summary>
sealed class HeldWay
{
    const float Stride = 3, SecondsBetweenOrders = 0.15f;
    double orderAt;

    /// <summary>The next place, or null while the last order still holds.</summary>
    public Vector3? Next(CharacterCom walker, Camera camera, Vector2 way)
    {
        if (walker.Time.Now < orderAt) return null;
        orderAt = walker.Time.Now + SecondsBetweenOrders;
        var ahead = camera.Node.Forward with { Y = 0 };
        var aside = camera.Node.Right with { Y = 0 };
        return walker.Position + Vector3.Normalize(Vector3.Normalize(ahead) * way.Y + Vector3.Normalize(aside) * way.X) * Stride;
    }
}
