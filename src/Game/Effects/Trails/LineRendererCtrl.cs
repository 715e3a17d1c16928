using System.Numerics;

namespace GameClient;

/// <summary>Aims a beam: straight ahead, or at a target.</summary>
public sealed class LineRendererCtrl : Component
{
    public enum LineRendererOrientType { Forward, Target }

    /// <summary>The beam; the one on its own node if none is given.</summary>
    public Beam? Line;

    public LineRendererOrientType ShootType;
    public float Distance = 2;
    public Node? Target;

    /// <summary>Whether a beam to a target stays level.</summary>
    public bool IgnoreYBias = true;

    /// <summary>Whether ahead is the world's Z rather than the beam's own.</summary>
    public bool UseWorldSpace;

    bool CanAim => Line != null && (ShootType == LineRendererOrientType.Forward || Target != null);

    protected override void OnCreate() => Line ??= Get<Beam>();

    protected override void OnEnable()
    {
        Line?.Reach = default;
        Aim();
    }

    protected override void OnStart()
    {
        if (!CanAim) Log.Info($"[{Node.Name}]LineRendererCtrl: とあるパラメータが空ている。");
    }

    protected override void OnLateFrame() => Aim();

    protected override void OnDisable() => Line?.Reach = default;

    void Aim()
    {
        if (!CanAim) return;
        Vector3 start = Line!.Node.WorldPosition, ahead = new(0, 0, Distance);
        if (ShootType == LineRendererOrientType.Forward) Line.Reach = UseWorldSpace ? Line.Node.ToLocal(start + ahead) : ahead;
        else Line.Reach = Line.Node.ToLocal(IgnoreYBias ? Target!.WorldPosition with { Y = start.Y } : Target!.WorldPosition);
    }
}

/// <summary>Aims several beams at one target; all below its node if none are given.</summary>
public sealed class LineRendererTarget : Component
{
    public Node? Target;
    public LineRendererCtrl[] Lines = [];

    public void SetTarget(Node? target)
    {
        Target = target;
        if (Lines.Length == 0) Lines = [.. Node.AllBelow<LineRendererCtrl>()];
        foreach (var line in Lines) line.Target = target;
    }

    protected override void OnEnable()
    {
        if (Target != null) SetTarget(Target);
    }
}

/// <summary>Narrows a beam or line over a time; the one on its own node if none is given.</summary>
public sealed class LineRendererFadeout : OverTime
{
    public Band Line = null!;

    /// <summary>Its full widths at both ends; with none it keeps its own.</summary>
    public float StartWidth, EndWidth;

    public Curve SacleCurve = Curve.Falling;
    public float time;

    protected override float Seconds => time;

    protected override void Show(float progress) => Line.WidthScale = SacleCurve.Evaluate(progress);

    protected override void OnCreate()
    {
        Line ??= Get<Band>() ?? throw new InvalidOperationException("There is no line");
        if (StartWidth > 0 || EndWidth > 0) Line.Width = new(CurveStyle.Linear, new(0, StartWidth), new(1, EndWidth));
    }

    protected override void OnDisable() => Line.WidthScale = 1;
}
