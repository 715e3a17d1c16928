using System.Numerics;

namespace Game;

/// <summary>Places something of the interface over the scene once; what is to stay there has a <see cref="FollowWorld"/>.</summary>
public static class UIFollowTarget
{
    /// <summary>Where a node of the scene is seen; null without a camera, or behind it.</summary>
    public static Vector2? OnScreen(Node target) =>
        target.World.Get<Drawing>().MainCamera?.ToScreen(target.WorldPosition) is { Z: > 0 } seen ? seen.AsVector2() : null;

    /// <summary>False when the target can't be seen.</summary>
    public static bool SetToUIPos(Node target, Node element)
    {
        if (OnScreen(target) is not { } seen) return false;
        element.Position = new(Vector2.Round(element.Parent!.Rect!.FromScreen(seen)), 0);
        return true;
    }
}
