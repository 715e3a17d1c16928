using System.Numerics;

namespace GameUI;

/// <summary>A star of a result screen: it pops up and settles, and slides aside when it is told to. It runs in real time.</summary>
public sealed class StarTween : Component
{
    public const int Pop = 0, Settle = 1, Slide = 2, Done = -1;
    const float Near = 0.01f;

    /// <summary>Is shown again whenever the star is put back.</summary>
    public Node? hideTaskTip;

    /// <summary>Its size at the height of the pop, at rest, and after the slide.</summary>
    public Vector3 maxScale = new(1.5f), targetScale = Vector3.One, upScale = Vector3.One;
    public Vector3 upDistance;

    /// <summary>About how many seconds the three steps take.</summary>
    public float maxTime, playTime, sliderTime;

    Vector3 speedScale, speedPos, initPos, initScale;

    [NotASetting] public int Step { get; set; }

    /// <summary>Puts it back to how it was when it was switched on.</summary>
    public void setOrignTrans()
    {
        Node.Position = initPos;
        Node.Scale = initScale;
        hideTaskTip?.Active = true;
    }

    protected override void OnEnable()
    {
        speedScale = default;
        speedPos = default;
        initPos = Node.Position;
        initScale = Node.Scale;
    }

    protected override void OnFrame() => Step = Step switch
    {
        Pop when GrowTo(maxScale, maxTime) => Settle,
        Settle when GrowTo(targetScale, playTime) => Done,
        Slide when SlideOn() => Done,
        _ => Step,
    };

    protected override void OnDisable()
    {
        setOrignTrans();
        Node.Scale = targetScale;
        Step = Pop;
    }

    bool GrowTo(Vector3 scale, float seconds)
    {
        Node.Scale = Damp.Vector(Node.Scale, scale, ref speedScale, seconds, Time.RealDelta);
        return MathF.Abs(Node.Scale.X - scale.X) < Near;
    }

    bool SlideOn()
    {
        var upPos = initPos + upDistance;
        GrowTo(upScale, sliderTime);
        Node.Position = Damp.Vector(Node.Position, upPos, ref speedPos, sliderTime, Time.RealDelta);
        return Vector3.Distance(Node.Position, upPos) < Near;
    }
}
