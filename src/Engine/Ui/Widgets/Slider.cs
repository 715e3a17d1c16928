namespace Engine;

/// <summary>Lets the player choose a number by dragging.</summary>
public sealed class Slider : ProgressBar, IPressable, IDraggable
{
    /// <summary>The knob that stands at the end of the bar.</summary>
    public UiRect? Handle { get; set { field = value; Show(); } }

    /// <summary>The smallest change; 0 for any.</summary>
    public float Step { get; set; }

    /// <summary>Whether it can be moved.</summary>
    public bool Usable { get; set; } = true;

    /// <summary>Sent with the new number when the player has moved it.</summary>
    public Signal<float> Changed { get; } = new();

    public void OnPress(Pointer pointer) => Follow(pointer);
    public void OnRelease(Pointer pointer) { }
    public bool OnDragStart(Pointer pointer) => Usable;
    public void OnDrag(Pointer pointer) => Follow(pointer);
    public void OnDragEnd(Pointer pointer) { }

    /// <summary>Moves it as the player would: to the nearest step, telling those who listen.</summary>
    public void MoveTo(float value)
    {
        if (!Usable) return;
        if (Step > 0) value = Min + MathF.Round((value - Min) / Step) * Step;
        value = Math.Clamp(value, MathF.Min(Min, Max), MathF.Max(Min, Max));
        if (value == Value) return;
        Value = value;
        Changed.Send(value);
    }

    protected internal override void OnEnable() => World.Get<UiSystem>().Started(this);

    private protected override void Show()
    {
        base.Show();
        if (Handle is not { IsDestroyed: false } handle) return;
        handle.AnchorMin = handle.AnchorMax = new(Part, 0.5f);
    }

    void Follow(Pointer pointer)
    {
        var rect = Node.Rect!;
        float part = (rect.FromScreen(pointer.Position).X - rect.Bounds.Min.X) / rect.Size.X;
        MoveTo(Min + part * (Max - Min));
    }
}
