using System.Numerics;

namespace GameUI;

/// <summary>A ring of things that turns about its middle, by dragging, by a swipe or by buttons, and stops with one in front.</summary>
public sealed class RotateController : Component
{
    const float Swipe = 10, Near = 0.1f;
    readonly List<RotateItem> ring = [];
    RotateItem? front;
    double lastTime;
    float lastX, speed;
    bool doCheck, doNext;

    /// <summary>What turns; the things are below it.</summary>
    public Node? center { get; set; }

    /// <summary>Degrees for each unit of a drag.</summary>
    public float adjust { get; set; } = 1;

    /// <summary>The longest time of a swipe.</summary>
    public float maxTime { get; set; } = 0.5f;

    /// <summary>About how long a turn takes.</summary>
    public float duration { get; set; } = 0.1f;

    /// <summary>What is in front, or comes there.</summary>
    [NotASetting]
    public RotateItem? Front
    {
        get => front ??= GetFrontItem(0);
        set
        {
            if (value == null) return;
            if (front != null && front != value) front.SetFront(false);
            front = value;
            front.SetFront(true);
            doCheck = true;
        }
    }

    /// <summary>The things in the order of the ring, from the foremost on.</summary>
    public RotateItem? GetFrontItem(int index)
    {
        var order = GetSortList();
        return index >= 0 && index < order.Count ? order[index] : null;
    }

    /// <summary>A drag begins or ends.</summary>
    public void OnButton(bool isButtonDown)
    {
        if (doNext) return;
        float x = World.Get<Input>().PointerPosition.X;
        if (isButtonDown)
        {
            lastTime = Time.Now;
            lastX = x;
            doCheck = false;
            return;
        }
        if (MathF.Abs(x - lastX) > Swipe && Time.Now - lastTime < maxTime) ShowNextOne(x < lastX);
        else Front = GetFrontItem(0);
    }

    public void OnMove(Vector2 delta) { if (center != null) Turn(center.Angles.Y - delta.X * adjust); }

    public void ShowNext(bool right)
    {
        doNext = true;
        ShowNextOne(right);
    }

    public void ShowItem(RotateItem item) => Front = item;

    public void ShowItemImmediately(RotateItem item)
    {
        Front = item;
        if (item.isInit) Turn(item.frontAngle);
        else item.onInit += () => ShowItemImmediately(item);
    }

    internal void Join(RotateItem item) { if (!ring.Contains(item)) ring.Add(item); }

    internal void Leave(RotateItem item)
    {
        ring.Remove(item);
        if (ReferenceEquals(front, item)) front = null;
    }

    protected override void OnLateFrame()
    {
        if (!doCheck && !doNext || Front is not { } item || center == null) return;
        if (MathF.Abs(Between(center.Angles.Y, item.frontAngle)) < Near)
        {
            Turn(item.frontAngle);
            doCheck = doNext = false;
        }
        else Turn(Damp.Angle(center.Angles.Y, item.frontAngle, ref speed, duration, Time.Delta));
    }

    void ShowNextOne(bool right)
    {
        var order = GetSortList();
        if (order.Count < 2)
        {
            doNext = false;
            return;
        }
        Front = order.Count == 2 || order[1].Node.WorldPosition.X > center!.WorldPosition.X == right ? order[1] : order[2];
        var places = order.ConvertAll(static item => item.OffsetPos);
        for (int i = 0; i < order.Count; i++) order[i].OffsetPos = places[(i + (right ? order.Count - 1 : 1)) % order.Count];
    }

    List<RotateItem> GetSortList()
    {
        var order = new List<RotateItem>();
        RotateItem? item = null;
        foreach (var one in ring) if (item == null || one.posZ > item.posZ) item = one;
        for (; item != null && !order.Contains(item); item = item.nextItem) order.Add(item);
        return order;
    }

    void Turn(float angle) => center!.Angles = center.Angles with { Y = angle };
    static float Between(float a, float b) => MathF.IEEERemainder(a - b, 360);
}
