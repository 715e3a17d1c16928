using System.Numerics;

namespace Game;

/// <summary>Places something of the interface over the scene once; what is to stay there has a <see cref="FollowWorld"/>.</summary>
public static class UIFollowTarget
{
    /// <summary>Where a node of the scene is seen; null without a camera, or behind it.</summary>
    public static Vector2? OnScreen(Node target) => OnScreen(target.WorldPosition, target.World);

    /// <summary>False when that place of the scene can't be seen.</summary>
    public static bool SetToUIPos(Vector3 place, Node element)
    {
        if (OnScreen(place, element.World) is not { } seen) return false;
        element.Position = new(Vector2.Round(element.Parent!.Rect!.FromScreen(seen)), 0);
        return true;
    }

    static Vector2? OnScreen(Vector3 place, World world) =>
        world.Get<Drawing>().MainCamera?.ToScreen(place) is { Z: > 0 } seen ? seen.AsVector2() : null;
}
