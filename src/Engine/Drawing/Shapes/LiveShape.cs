using System.Numerics;

namespace Engine;

/// <summary>
/// Something whose shape is built anew for each camera in every frame: particles, trails, ribbons, lines.
/// It is drawn with the transparent things, in their order from far to near; below an <see cref="EffectLayer"/>, inside the screen.
/// </summary>
public abstract class LiveShape : Component
{
    List<LiveShape>? home;

    /// <summary>Its material; light that brightens what is behind if none is given.</summary>
    public Material? Material;

    /// <summary>The point whose distance decides what it is drawn over.</summary>
    public virtual Vector3 Center => Node.WorldPosition;

    /// <summary>A camera that sees nothing within this distance of the center leaves it out.</summary>
    public virtual float Radius => float.MaxValue;

    /// <summary>Hands over its squares, in world places. Runs for each camera that sees it.</summary>
    protected internal abstract void Build(QuadWriter quads);

    internal Material DrawnMaterial => Material ?? Material.Light;

    /// <summary>The form of its material's shader that draws it.</summary>
    internal virtual Shader? Shader => DrawnMaterial.Shader;

    protected internal override void OnEnable() => FindHome();

    protected internal override void OnDisable() => LeaveHome();

    /// <summary>Joins whatever draws it: the nearest layer of a screen, or else the cameras.</summary>
    internal void FindHome()
    {
        LeaveHome();
        home = Node.GetAbove<EffectLayer>()?.Shapes ?? World.Get<Drawing>().LiveShapes;
        home.Add(this);
    }

    void LeaveHome()
    {
        if (home is null) return;
        int place = home.LastIndexOf(this); // from the end: most that go have come lately, and a fight has hundreds
        if (place >= 0) home.RemoveAt(place);
        home = null;
    }
}
