using System.Numerics;

namespace GameUI;

/// <summary>Lets a scroll view come to rest with the nearest entry in its middle.</summary>
public sealed class ScrollCenterOnChild : Component
{
    const float Farthest = 1000;
    Vector2 from, way;
    float timer;
    bool isMoving;

    public ScrollView? rect { get; set; }

    /// <summary>What is moved; the entries are right below it.</summary>
    public UiRect? targetMove { get; set; }

    /// <summary>The seconds that it takes.</summary>
    public float dragTime { get; set; } = 1;

    [NotASetting] public Action? OnCenterChildEndAction { get; set; }

    /// <summary>Brings the entry that is nearest now to the middle.</summary>
    public void ReCenterChild()
    {
        isMoving = false;
        if (rect == null || targetMove == null) return;
        rect.Offset = rect.Offset; // ends what the drag has left of its speed
        float nearest = Farthest;
        foreach (var child in targetMove.Node.Children)
        {
            if (!child.Active || child.Rect is not { } entry) continue;
            var away = rect.Node.Rect!.Bounds.Center - rect.Node.Rect.BoundsOf(entry).Center;
            if (away.Length() >= nearest) continue;
            nearest = away.Length();
            way = away;
            isMoving = true;
        }
        from = targetMove.AnchoredPosition;
        timer = 0;
    }

    protected override void OnEnable()
    {
        rect?.DragStarted.Add(Stop);
        rect?.DragEnded.Add(ReCenterChild);
    }

    protected override void OnDisable()
    {
        Stop();
        rect?.DragStarted.Remove(Stop);
        rect?.DragEnded.Remove(ReCenterChild);
    }

    protected override void OnFrame()
    {
        if (!isMoving) return;
        timer += Time.Delta;
        targetMove!.AnchoredPosition = from + way * Math.Min(timer / dragTime, 1);
        if (timer < dragTime) return;
        isMoving = false;
        OnCenterChildEndAction?.Invoke();
    }

    void Stop() => isMoving = false;
}
