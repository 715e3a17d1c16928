using System.Numerics;

namespace GameUI;

/// <summary>Hides particles for good once they leave the rectangle between two nodes.</summary>
public sealed class UIEffectParticleShowRect : Component
{
    public Particles? m_System;
    public Node? topLeft, bottomRight;

    public void SetDepth(int queue) => m_System?.SetQueue(queue);

    protected override void OnLateFrame()
    {
        if (m_System == null || topLeft == null || bottomRight == null) return;
        Vector3 upper = topLeft!.WorldPosition, lower = bottomRight!.WorldPosition;
        m_System!.HideOutside(new(new(upper.X, lower.Y), new(lower.X, upper.Y)));
    }
}

/// <summary>
/// Lets the effect on its node, which has <c>material=shaders/soft-clip</c>, fade out towards the edges of a panel.
/// For a hard edge a Mask above it is all that is needed.
/// </summary>
public sealed class UIParticleClip : Component
{
    const float Sharp = 1000;

    public UiRect panel = null!;

    /// <summary>Over how many units it fades, sideways and upwards.</summary>
    public Vector2 softness = new(24);

    Material own = null!;

    /// <summary>
    /// Tells a material of a rectangle: its middle as seen from the panel and half its size, how soft its edges are, and its turn.
    /// </summary>
    public void SetClipping(Material mat, Vector4 cr, Vector2 soft, float angle)
    {
        float sharpX = soft.X > 0 ? cr.Z / soft.X : Sharp, sharpY = soft.Y > 0 ? cr.W / soft.Y : Sharp, inOwnUnits = 1 / Node.WorldScale.X;
        var toPanel = (panel.Node.WorldPosition - Node.WorldPosition).AsVector2() * inOwnUnits;
        var (sin, cos) = MathF.SinCos(-float.DegreesToRadians(angle));
        mat.Set("origin", Node.WorldPosition.AsVector2());
        mat.Set("_ClipRange0", new Vector4(-cr.X / cr.Z, -cr.Y / cr.W, 1 / cr.Z, 1 / cr.W));
        mat.Set("_WorldPos", new Vector4(toPanel, inOwnUnits, inOwnUnits));
        mat.Set("_ClipArgs0", new Vector4(sharpX, sharpY, sin, cos));
    }

    protected override void OnStart()
    {
        var shape = Get<LiveShape>()!;
        shape.Material = own = shape.Material!.Copy();
    }

    protected override void OnLateFrame()
    {
        if (own is null || Node.WorldScale.X == 0) return;
        float toOwn = panel.Node.WorldScale.X / Node.WorldScale.X;
        var middle = panel.Bounds.Center * toOwn;
        var half = panel.Size / 2 * toOwn;
        SetClipping(own, new(middle, half.X, half.Y), softness * toOwn, panel.Node.WorldAngles.Z);
    }
}
