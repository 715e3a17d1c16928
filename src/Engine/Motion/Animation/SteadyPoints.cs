using System.Numerics;

namespace Engine;

/// <summary>
/// Takes nodes off the bones on which they are written, once the figure is built. They then stand where the figure's build
/// puts them, upright, and don't sway with its clips: for what floats over its head, say.
/// </summary>
public sealed class SteadyPoints : Component
{
    public Node[] Points = [];

    /// <summary>Their new parent, which stands where the figure does.</summary>
    public Node Under = null!;

    protected internal override void OnCreate()
    {
        foreach (var point in Points)
        {
            // Not by way of the world, in which the figure may have no size yet.
            var place = point.Position;
            var scale = point.Scale;
            for (var bone = point.Parent!; bone != Node && bone != Under; bone = bone.Parent!)
            {
                place = bone.Position + Vector3.Transform(place * bone.Scale, bone.Rotation);
                scale *= bone.Scale;
            }
            point.SetParent(Under);
            point.SetPose(place, Quaternion.Identity, scale);
        }
    }
}
