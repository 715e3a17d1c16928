namespace Engine;

/// <summary>Shows a number as the length of a bar.</summary>
[Needs(typeof(UiRect))]
public class ProgressBar : Component
{
    /// <summary>The number with an empty bar.</summary>
    public float Min { get; set { field = value; Show(); } }

    /// <summary>The number with a full bar.</summary>
    public float Max { get; set { field = value; Show(); } } = 1;

    /// <summary>The number shown.</summary>
    public float Value { get; set { field = value; Show(); } }

    /// <summary>The rectangle that grows with the number.</summary>
    public UiRect? Bar { get; set { field = value; Show(); } }

    /// <summary>The number as a part of the way from <see cref="Min"/> to <see cref="Max"/>.</summary>
    public float Part => Max == Min ? 0 : Math.Clamp((Value - Min) / (Max - Min), 0, 1);

    protected internal override void OnCreate() => Show();

    private protected virtual void Show()
    {
        if (Bar is not { IsDestroyed: false } bar) return;
        bar.AnchorMax = new(bar.AnchorMin.X + Part, bar.AnchorMax.Y);
        bar.Node.Active = Part > 0;
    }
}
