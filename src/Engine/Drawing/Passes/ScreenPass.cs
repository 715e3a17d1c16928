using System.Numerics;

namespace Engine;

/// <summary>
/// Works over the finished picture of the camera on the same node, in the order of the components, and costs nothing while it is
/// switched off. Its shader finds the picture so far in <c>frame</c>, and a small blurred one of what shines in <c>glow</c>.
/// </summary>
public class ScreenPass : Component
{
    static readonly Material finish = new("finish");

    /// <summary>The shader and its values. Without one it adds glow, warmth and darker corners, where the quality affords that.</summary>
    public Material? Material;

    /// <summary>
    /// For a shader with shared/grid, the columns and rows of its cells: it reckons at their corners what would cost too much at each
    /// pixel.
    /// </summary>
    protected internal virtual (int Columns, int Rows) Grid => default;

    /// <summary>The material for a picture of this size in pixels, with its values up to date; null leaves the picture as it is.</summary>
    protected internal virtual Material? Prepare(Vector2 size) => Material ?? (World.Get<Drawing>().Quality.Finish ? finish : null);
}
