using System.Numerics;
using Engine;

namespace Vexa;

/// <summary>Puts its node back to where it began whenever it is switched off, so that it can be used again.</summary>
public sealed class ResetTransform : Component
{
    Vector3 originalPosition, originalScale;
    Quaternion originalRotation;

    public void Reset() => Node.SetPose(originalPosition, originalRotation, originalScale);

    protected override void OnCreate()
    {
        originalPosition = Node.Position;
        originalRotation = Node.Rotation;
        originalScale = Node.Scale;
    }

    protected override void OnDisable() => Reset();
}
