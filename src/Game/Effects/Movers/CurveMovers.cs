using System.Numerics;

namespace GameClient;

/// <summary>Whose axes a movement follows.</summary>
public enum MoveSpace { World, Self }

/// <summary>Keeps its node away from where it was switched on, as far as a curve for each axis says.</summary>
public sealed class MoveByCurve : Component
{
    public Curve? offsetX, offsetY, offsetZ;
    public float scaleX = 1, scaleY = 1, scaleZ = 1;

    /// <summary>Whether the curves are read at the seconds themselves; otherwise they run from 0 to 1 in <see cref="time"/>.</summary>
    public bool loop;
    public float time = 1;

    public MoveSpace space = MoveSpace.Self;

    /// <summary>In the world's space, the offset is turned as this node is.</summary>
    public Node? InheritRotFrom;

    public bool resetWhenDisable = true;

    Vector3 originPos;
    float timer;

    /// <summary>Scales the curves so that their 1 is at a point of the world.</summary>
    public void SetTargetPosition(Vector3 target)
    {
        var way = target - Node.WorldPosition;
        scaleX = way.X;
        scaleY = way.Y;
        scaleZ = way.Z;
    }

    protected override void OnEnable()
    {
        originPos = Node.Position;
        timer = 0;
    }

    protected override void OnFrame()
    {
        timer += Time.Delta;
        float t = loop ? timer : timer / MathF.Max(time, 1e-6f);
        var offset = new XYZCurveScale(offsetX, scaleX, offsetY, scaleY, offsetZ, scaleZ).Evaluate(t);
        Node.Position = originPos;
        if (space == MoveSpace.Self) Node.Translate(offset);
        else Node.WorldPosition += InheritRotFrom == null ? offset : Vector3.Transform(offset, InheritRotFrom.Rotation);
    }

    protected override void OnDisable()
    {
        if (resetWhenDisable) Node.Position = originPos;
    }
}

/// <summary>Takes its node from where it was switched on to a point of its parent's space.</summary>
public sealed class MoveToByCurve : OverTime
{
    public Vector3 MoveTo;
    public Curve SpeedCurve = Curve.Rising;
    public float time;

    Vector3 oriPos;

    protected override float Seconds => time;

    protected override void Show(float progress) => Node.Position = oriPos + (MoveTo - oriPos) * SpeedCurve.Evaluate(progress);

    protected override void OnEnable()
    {
        oriPos = Node.Position;
        usedTime = 0;
    }

    protected override void OnDisable() => Node.Position = oriPos;
}

/// <summary>Three curves, each with a factor, that make a vector; an axis without a curve stays 0.</summary>
[TemplateRecord]
public record struct XYZCurveScale(Curve? CurveX, float ScaleX, Curve? CurveY, float ScaleY, Curve? CurveZ, float ScaleZ)
{
    public XYZCurveScale() : this(null, 1, null, 1, null, 1) { }

    public readonly Vector3 Evaluate(float progress) =>
        new((CurveX?.Evaluate(progress) ?? 0) * ScaleX, (CurveY?.Evaluate(progress) ?? 0) * ScaleY,
            (CurveZ?.Evaluate(progress) ?? 0) * ScaleZ);
}

/// <summary>Hands the place of a skill's target to the <see cref="MoveByCurve"/>s of its effect.</summary>
public sealed class SkillSetTargetAtSpawn : Component
{
    public bool includeChildren = true;

    public void SetTargetPosition(Vector3 position)
    {
        foreach (var mover in Node.AllBelow<MoveByCurve>(withInactive: false))
            if (includeChildren || mover.Node == Node) mover.SetTargetPosition(position);
    }
}
