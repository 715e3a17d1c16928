using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

/// <summary>Tells what the pointer could touch: what is neither hidden nor covered.</summary>
static class Touch
{
    static readonly float[] parts = [0.5f, 0.04f, 0.96f];

    /// <summary>Whether it would hit the rectangle, or something on it, in its middle or near its edges.</summary>
    public static bool Reaches(UiRect rect)
    {
        var ui = rect.World.Get<UiSystem>();
        var bounds = rect.OnScreen;
        foreach (float y in parts)
            foreach (float x in parts)
                for (var node = ui.VisualAt(bounds.Min + bounds.Size * new Vector2(x, y))?.Node; node != null; node = node.Parent)
                    if (ReferenceEquals(node, rect.Node)) return true;
        return false;
    }
}
