using System.Numerics;

namespace Engine;

/// <summary>Changes how its node and everything below it is shown, or whether the pointer reaches it.</summary>
[Needs(typeof(UiRect))]
public abstract class UiGroup : Component
{
    /// <summary>Changes what its node and the nodes below inherit; runs each time before they are drawn.</summary>
    protected internal abstract void Apply(ref UiScope scope);
}

/// <summary>What interface nodes inherit from above.</summary>
public struct UiScope
{
    /// <summary>Where the node's own axes and its origin lie on the screen.</summary>
    public Vector2 X, Y, Z, Origin;
    /// <summary>What is outside of this part of the screen isn't seen.</summary>
    public Bounds Clip;
    public float Opacity, Shade;
    public bool Grey, Touchable;

    /// <summary>From the node's own space to the screen.</summary>
    public readonly Matrix3x2 ToScreen => new(X.X, X.Y, Y.X, Y.Y, Origin.X, Origin.Y);

    /// <summary>Scales what is shown without touching the nodes.</summary>
    public void Scale(float factor) => (X, Y, Z) = (X * factor, Y * factor, Z * factor);

    /// <summary>Goes on to a node below.</summary>
    internal void Enter(Node node)
    {
        var (position, scale, turn) = (node.Position, node.Scale, node.Rotation);
        Origin += position.X * X + position.Y * Y + position.Z * Z;
        if (!turn.IsIdentity)
        {
            var matrix = Matrix4x4.CreateFromQuaternion(turn);
            (X, Y, Z) = (matrix.M11 * X + matrix.M12 * Y + matrix.M13 * Z, matrix.M21 * X + matrix.M22 * Y + matrix.M23 * Z, matrix.M31 * X + matrix.M32 * Y + matrix.M33 * Z);
        }
        (X, Y, Z) = (X * scale.X, Y * scale.Y, Z * scale.Z);
    }
}

/// <summary>Fades everything below its node together, and can take it from the pointer.</summary>
public sealed class Fade : UiGroup
{
    /// <summary>How much is seen, from 0 to 1.</summary>
    public float Opacity { get; set; } = 1;

    /// <summary>Whether the pointer can hit anything below.</summary>
    public bool Touchable { get; set; } = true;

    /// <summary>Whether all is shown in shades of grey.</summary>
    public bool Grey { get; set; }

    /// <summary>Whether it takes no notice of the fades above it.</summary>
    public bool Alone { get; set; }

    protected internal override void Apply(ref UiScope scope)
    {
        if (Alone) (scope.Opacity, scope.Touchable) = (1, true);
        scope.Opacity *= Opacity;
        scope.Touchable &= Touchable;
        scope.Grey |= Grey;
    }
}

/// <summary>Shows and lets touch only what lies inside its node's rectangle.</summary>
public class Mask : UiGroup
{
    protected internal override void Apply(ref UiScope scope) => scope.Clip = scope.Clip.Cut(Node.Rect!.Bounds.Around(scope.ToScreen));
}
