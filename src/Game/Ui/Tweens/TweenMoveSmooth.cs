using System.Numerics;

namespace GameUI;

/// <summary>Lets two things part smoothly from where the first one stands, and come back.</summary>
public sealed class TweenMoveSmooth : Component
{
    const float Near = 0.1f;
    Vector2 origin1, origin2, goal1, goal2, speed1, speed2;
    int step;

    public UiRect go1 { get; set; } = null!;
    public UiRect go2 { get; set; } = null!;
    public Vector2 moveOffset { get; set; }

    /// <summary>About how many seconds each way takes.</summary>
    public float speedFactor { get; set; } = 2;

    /// <summary>Hears 1 when they have parted and 2 when they are back.</summary>
    [NotASetting] public Action<int>? OnDone { get; set; }

    /// <summary>Set it to let them go; it ends by itself.</summary>
    public bool IsPlay { get; set; }

    protected override void OnFrame()
    {
        if (!IsPlay) return;
        if (step == 0) Begin();
        else if (IsOver && !Turn()) return;
        go1.AnchoredPosition = Damp.Vector(go1.AnchoredPosition, goal1, ref speed1, speedFactor, Time.Delta);
        go2.AnchoredPosition = Damp.Vector(go2.AnchoredPosition, goal2, ref speed2, speedFactor, Time.Delta);
    }

    bool IsOver => IsNear(go1.AnchoredPosition, goal1) && IsNear(go2.AnchoredPosition, goal2);

    void Begin()
    {
        step = 1;
        origin1 = go1.AnchoredPosition;
        origin2 = go2.AnchoredPosition;
        goal1 = origin1 - moveOffset;
        goal2 = origin1 + moveOffset;
    }

    bool Turn()
    {
        if (step == 1)
        {
            OnDone?.Invoke(1);
            step = 2;
            goal1 = origin1;
            goal2 = origin2;
            return true;
        }
        go1.AnchoredPosition = goal1;
        go2.AnchoredPosition = goal2;
        step = 0;
        IsPlay = false;
        OnDone?.Invoke(2); // may start the next run
        return false;
    }

    static bool IsNear(Vector2 a, Vector2 b) => MathF.Abs(a.X - b.X) < Near && MathF.Abs(a.Y - b.Y) < Near;
}
