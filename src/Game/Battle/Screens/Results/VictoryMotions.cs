using System.Numerics;

namespace GameUI;

/// <summary>Lets an ornament glide sideways to its place.</summary>
public sealed class VictoryTweenPosition : Component
{
    Vector3 initPos, speed;

    public float offsetX, maxTime = 0.2f;

    protected override void OnEnable() => initPos = Node.Position;

    protected override void OnFrame() =>
        Node.Position = Damp.Vector(Node.Position, initPos with { X = offsetX }, ref speed, maxTime, Time.RealDelta);

    protected override void OnDisable()
    {
        Node.Position = initPos;
        speed = default;
    }
}

/// <summary>Lets an ornament grow beyond its size and settle.</summary>
public sealed class VictoryTweenScale : Component
{
    const float Near = 0.01f;

    Vector3 speed;
    bool isSettling;

    public Vector3 initScale, maxScale = new(1.15f), targetScale = Vector3.One;
    public float maxTime = 0.06f, palyTime = 0.1f;

    protected override void OnEnable()
    {
        Node.Scale = initScale;
        speed = default;
        isSettling = false;
    }

    protected override void OnFrame()
    {
        Node.Scale = Damp.Vector(Node.Scale, isSettling ? targetScale : maxScale, ref speed, isSettling ? palyTime : maxTime,
            Time.RealDelta);
        isSettling |= Node.Scale.X > maxScale.X - Near;
    }
}

/// <summary>Turns between panels that lie side by side, by a swipe over it or by two arrows.</summary>
public sealed class VictoryNextPrevControl : Component, IDraggable
{
    double mDownTime;

    public Node LeftBtn = null!, RightBtn = null!;
    public MoveLRControl[] nextPrevControl = [];

    /// <summary>A swipe turns the page from moveSpeed x sliderFactor widths of the window a second on.</summary>
    public float moveSpeed = 0.3f, sliderFactor = 4;

    [NotASetting] public int curIndex { get; private set; }

    int maxIndex => nextPrevControl.Length - 1;

    /// <param name="goLeft">Whether the panels go left, which shows the next.</param>
    public void SetLeftOrRight(bool goLeft)
    {
        if (goLeft ? curIndex >= maxIndex : curIndex <= 0) return;
        foreach (var panel in nextPrevControl)
            if (panel.IsSelect(goLeft)) panel.SetMove(goLeft);
        curIndex += goLeft ? 1 : -1;
        LeftBtn.Active = curIndex > 0;
        RightBtn.Active = curIndex < maxIndex;
    }

    public bool OnDragStart(Pointer pointer)
    {
        mDownTime = Time.Now;
        return Array.TrueForAll(nextPrevControl, static panel => panel.IsStop);
    }

    public void OnDrag(Pointer pointer) { }

    public void OnDragEnd(Pointer pointer)
    {
        float way = (pointer.Position.X - pointer.PressedAt.X) / (World.Get<UiSystem>().WindowSize.X * sliderFactor);
        if (MathF.Abs(way) > moveSpeed * (Time.Now - mDownTime)) SetLeftOrRight(way <= 0);
    }

    protected override void OnLateFrame()
    {
        foreach (var panel in nextPrevControl) panel.Node.Active = panel.curDirect == 0 || !panel.IsStop;
    }
}
