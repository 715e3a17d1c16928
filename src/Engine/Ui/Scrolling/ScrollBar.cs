namespace Engine;

/// <summary>Shows how much of a scroll view's content is seen and where, and scrolls by being dragged.</summary>
[Needs(typeof(UiRect))]
public sealed class ScrollBar : Component, IPressable, IDraggable, IBeforeDrawing
{
    const float Shortest = 0.08f;
    float grip;

    /// <summary>The view it belongs to.</summary>
    public ScrollView? View { get; set; }

    /// <summary>The part that moves; hidden while everything is seen.</summary>
    public UiRect? Handle { get; set; }

    public void OnPress(Pointer pointer)
    {
        float at = PartAt(pointer), length = Length, start = Start;
        grip = at >= start && at < start + length ? at - start : length / 2;
        OnDrag(pointer);
    }

    public void OnRelease(Pointer pointer) { }
    public bool OnDragStart(Pointer pointer) => true;
    public void OnDragEnd(Pointer pointer) { }

    public void OnDrag(Pointer pointer)
    {
        if (View == null || Length >= 1) return;
        var progress = View!.Progress;
        progress.Y = Math.Clamp((PartAt(pointer) - grip) / (1 - Length), 0, 1);
        View.Progress = progress;
    }

    protected internal override void OnEnable() => World.Get<UiSystem>().Add(this);
    protected internal override void OnDisable() => World.Get<UiSystem>().Remove(this);

    void IBeforeDrawing.BeforeDrawing()
    {
        if (View == null || Handle is not { IsDestroyed: false } handle) return;
        float length = Length, start = Start;
        handle.Node.Active = length < 1;
        handle.AnchorMin = new(0, 1 - start - length);
        handle.AnchorMax = new(1, 1 - start);
    }

    float Length
    {
        get
        {
            float view = View!.Node.Rect!.Size.Y, range = View.Range.Y;
            return range <= 0 ? 1 : MathF.Max(view / (view + range), Shortest);
        }
    }

    float Start => Math.Clamp(View!.Progress.Y, 0, 1) * (1 - Length);

    /// <summary>Where the pointer is along the bar, from its upper end 0 to its lower end 1.</summary>
    float PartAt(Pointer pointer)
    {
        var rect = Node.Rect!;
        return 1 - (rect.FromScreen(pointer.Position).Y - rect.Bounds.Min.Y) / rect.Size.Y;
    }
}
