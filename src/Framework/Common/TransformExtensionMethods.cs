using System.Numerics;
using Engine;

namespace OrvPlugin.Common;

/// <summary>Short ways to place nodes, one coordinate at a time.</summary>
public static class TransformExtensionMethods
{
    public static void SetPositionX(this Node node, float x) => node.WorldPosition = node.WorldPosition with { X = x };
    public static void SetPositionY(this Node node, float y) => node.WorldPosition = node.WorldPosition with { Y = y };
    public static void SetPositionZ(this Node node, float z) => node.WorldPosition = node.WorldPosition with { Z = z };
    public static void SetLocalPositionX(this Node node, float x) => node.Position = node.Position with { X = x };
    public static void SetLocalPositionY(this Node node, float y) => node.Position = node.Position with { Y = y };
    public static void SetLocalPositionZ(this Node node, float z) => node.Position = node.Position with { Z = z };
    public static void SetEulerAngleX(this Node node, float x) => node.WorldAngles = node.WorldAngles with { X = x };
    public static void SetEulerAngleY(this Node node, float y) => node.WorldAngles = node.WorldAngles with { Y = y };
    public static void SetEulerAngleZ(this Node node, float z) => node.WorldAngles = node.WorldAngles with { Z = z };
    public static void SetLocalEulerAngleX(this Node node, float x) => node.Angles = node.Angles with { X = x };
    public static void SetLocalEulerAngleY(this Node node, float y) => node.Angles = node.Angles with { Y = y };
    public static void SetLocalEulerAngleZ(this Node node, float z) => node.Angles = node.Angles with { Z = z };
    public static void SetUniformLocalScale(this Node node, float s) => node.Scale = new(s);

    /// <summary>Gives it the size 1 in the world, however its ancestors are scaled.</summary>
    public static Vector3 CounteractLocalScale(this Node node)
    {
        var above = Vector3.One;
        for (var parent = node.Parent; parent != null; parent = parent.Parent) above *= parent.Scale;
        return node.Scale = Vector3.One / above;
    }

    /// <summary>The first of this name among it and the active nodes below it.</summary>
    public static Node? FindInAllChild(this Node node, string name)
    {
        if (node.Name == name) return node;
        foreach (var child in node.Children)
            if (child.Active && child.FindInAllChild(name) is { } found) return found;
        return null;
    }

    /// <summary>A point above it in the world, such as a head's.</summary>
    public static Vector3 HigherPosition(this Node node, float h = 1.2f) => node.WorldPosition + Vector3.UnitY * h;

    /// <summary>Where the main camera sees it, in pixels.</summary>
    public static Vector2 ScreenPos(this Node node)
    {
        var camera = node.World.Get<Drawing>().MainCamera ?? throw new InvalidOperationException("There is no camera");
        var point = camera.ToScreen(node.WorldPosition);
        return new(point.X, point.Y);
    }

    /// <summary>The same with 0,0 for the lower left corner of the screen and 1,1 for the upper right one.</summary>
    public static Vector2 ScreenPosRate(this Node node) => node.ScreenPos() / node.World.Get<Drawing>().ScreenSize;

    /// <summary>Ties a rectangle to one point of its parent; without one, to the middle of its upper edge.</summary>
    public static void SetRectAnchors(this UiRect rect, float x = 0.5f, float y = 1) => rect.AnchorMax = rect.AnchorMin = new(x, y);

    public static void SetRectAnchors(this UiRect rect, Vector2 anchor) => rect.SetRectAnchors(anchor, anchor, anchor);

    public static void SetRectAnchors(this UiRect rect, Vector2 min, Vector2 max, Vector2 pivot)
    {
        rect.AnchorMin = min;
        rect.AnchorMax = max;
        rect.Pivot = pivot;
    }
}
