namespace Engine;

/// <summary>
/// Works over the finished picture of the camera on the same node, in the order of the components. Its shader finds the picture
/// so far in <c>frame</c>, and a small blurred one of what shines in <c>glow</c>.
/// </summary>
public sealed class ScreenPass : Component
{
    /// <summary>The shader and its values; glow, warmth and darker corners if none is given.</summary>
    public Material? Material;

    internal static readonly Material Usual = new("finish");
}
