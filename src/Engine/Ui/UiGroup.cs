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
    public FadingEdges Edges;
    public float Opacity, Shade;
    public bool Grey, Touchable;

    /// <summary>From the node's own space to the screen.</summary>
    public readonly Matrix3x2 ToScreen => new(X.X, X.Y, Y.X, Y.Y, Origin.X, Origin.Y);

    /// <summary>The upright rectangle of the screen around one of the node's own space.</summary>
    public readonly Bounds Around(in Bounds bounds)
    {
        var half = bounds.Size * 0.5f;
        var reach = half.X * Vector2.Abs(X) + half.Y * Vector2.Abs(Y);
        var center = Origin + bounds.Center.X * X + bounds.Center.Y * Y;
        return new(center - reach, center + reach);
    }

    /// <summary>Scales what is shown without touching the nodes.</summary>
    public void Scale(float factor)
    {
        X *= factor;
        Y *= factor;
        Z *= factor;
    }

    /// <summary>
    /// What a node below begins with. Field by field, since copying the whole right after its parts were written
    /// makes the processor wait, and this runs for every node in every frame.
    /// </summary>
    internal static void Enter(in UiScope above, Node node, out UiScope scope)
    {
        var place = node.Position;
        var scale = node.Scale;
        scope.Origin = above.Origin + place.X * above.X + place.Y * above.Y + place.Z * above.Z;
        if (node.Rotation.IsIdentity)
        {
            scope.X = scale.X * above.X;
            scope.Y = scale.Y * above.Y;
            scope.Z = scale.Z * above.Z;
        }
        else
        {
            var turn = Matrix4x4.CreateFromQuaternion(node.Rotation);
            scope.X = scale.X * (turn.M11 * above.X + turn.M12 * above.Y + turn.M13 * above.Z);
            scope.Y = scale.Y * (turn.M21 * above.X + turn.M22 * above.Y + turn.M23 * above.Z);
            scope.Z = scale.Z * (turn.M31 * above.X + turn.M32 * above.Y + turn.M33 * above.Z);
        }
        scope.Clip = above.Clip;
        scope.Edges = above.Edges;
        scope.Opacity = above.Opacity;
        scope.Shade = above.Shade;
        scope.Grey = above.Grey;
        scope.Touchable = above.Touchable;
    }
}
