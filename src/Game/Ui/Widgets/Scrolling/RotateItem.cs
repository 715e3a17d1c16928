using System.Numerics;

namespace GameUI;

/// <summary>One thing of a <see cref="RotateController"/>'s ring.</summary>
public class RotateItem : Component
{
    RotateController? ring;
    float r = 1;

    /// <summary>The next one of the ring.</summary>
    public RotateItem? nextItem { get; set; }

    /// <summary>What the ring turns about.</summary>
    public Node? Center { get; set; }

    [NotASetting] public Action? onInit { get; set; }
    [NotASetting] public bool IsFront { get; private set; }
    [NotASetting] public bool isInit { get; private set; }
    [NotASetting] public Vector3 OffsetPos { get; set; }

    /// <summary>How far the ring is turned when it is in front.</summary>
    public float frontAngle { get; private set; }

    /// <summary>How far in front it is.</summary>
    public float posZ => -Node.WorldPosition.Z / r;

    /// <summary>Joins the ring; to be called once it stands in its place.</summary>
    public virtual void Init()
    {
        ring = Node.GetAbove<RotateController>();
        ring?.Join(this);
        if (Center != null) r = MathF.Max(Vector3.Distance(Node.WorldPosition, Center.WorldPosition), 1e-3f);
        var way = Vector3.Normalize(Node.Position);
        float angle = MathF.Acos(Math.Clamp(Vector3.Dot(way, -Vector3.UnitZ), -1, 1)) * 180 / MathF.PI;
        frontAngle = Node.Position.X < 0 ? 360 - angle : angle;
        isInit = true;
        var done = onInit;
        onInit = null;
        done?.Invoke();
    }

    public virtual void Reset() => ring?.Leave(this);
    public virtual void SetFront(bool isFront) => IsFront = isFront;

    protected override void OnDestroy() => Reset();
}

/// <summary>Turns without end.</summary>
public sealed class RotationAnimation : Rotate
{
    /// <summary>Degrees a second about each axis.</summary>
    public Vector3 animationSpeed { get => eulerAngle; set => eulerAngle = value; }
}
