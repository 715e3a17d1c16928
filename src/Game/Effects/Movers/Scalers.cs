using System.Numerics;

namespace GameClient;

/// <summary>Grows its node from the size it has to another.</summary>
public sealed class SimpleScale : OverTime
{
    public Vector3 TargetScale = Vector3.One;
    public Curve Curve = Curve.Rising;
    public float TotalTime;

    Vector3 startingScale;

    protected override float Seconds => TotalTime;

    protected override void Show(float progress) => Node.Scale = startingScale + (TargetScale - startingScale) * Curve.Evaluate(progress);

    protected override void OnCreate() => startingScale = Node.Scale;

    protected override void OnDisable() => Node.Scale = startingScale;
}

/// <summary>Takes its node from one size to another, each axis by a curve of its own.</summary>
public sealed class ScaleAni : OverTime
{
    public Vector3 Scale0, Scale1 = Vector3.One;
    public Curve xCurve = Curve.Rising, yCurve = Curve.Rising, zCurve = Curve.Rising;
    public float TotalTime;

    protected override float Seconds => TotalTime;

    protected override void Show(float progress) =>
        Node.Scale = Scale0 + (Scale1 - Scale0) * new XYZCurveScale(xCurve, 1, yCurve, 1, zCurve, 1).Evaluate(progress);

    protected override void OnEnable()
    {
        base.OnEnable();
        Show(TotalTime > 0 ? 0 : 1);
    }

    protected override void OnDisable() => Node.Scale = Scale0;
}

/// <summary>Gives its node the size that a curve says, and never stops: a curve that loops makes it throb.</summary>
public sealed class ScaleByCurve : Component
{
    public Curve curve = Curve.Rising;
    public float time = 1;

    float timer;

    protected override void OnEnable() => Show(0);

    protected override void OnFrame() => Show(timer + Time.Delta);

    void Show(float seconds)
    {
        timer = seconds;
        Node.Scale = new(curve.Evaluate(timer / MathF.Max(time, 1e-6f)));
    }
}
