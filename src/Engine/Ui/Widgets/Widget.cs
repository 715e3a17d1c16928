using System.Numerics;

namespace Engine;

/// <summary>What a player works with. It and everything on it shows by shade and size that the pointer is on it or presses it.</summary>
public abstract class Widget : UiGroup, IHoverable, IPressable
{
    const float ChangeTime = 0.08f;
    Color tint = Color.White;
    float scale = 1;

    /// <summary>Whether it can be used; else it is greyed out and swallows what the pointer does.</summary>
    public bool Usable { get; set; } = true;

    /// <summary>Its size while the pointer is on it.</summary>
    public float HoverScale { get; set; } = 1.03f;

    /// <summary>Its size while it is pressed.</summary>
    public float PressedScale { get; set; } = 0.95f;

    /// <summary>Its shade while it is pressed.</summary>
    public Color PressedTint { get; set; } = new(0.82f, 0.82f, 0.82f);

    /// <summary>Its shade while it can't be used.</summary>
    public Color DisabledTint { get; set; } = new(0.72f, 0.72f, 0.72f);

    /// <summary>Whether the pointer is on it.</summary>
    public bool IsHovered { get; private set; }

    /// <summary>Whether it is being pressed.</summary>
    public bool IsPressed { get; private set; }

    public virtual void OnEnter(Pointer pointer) => IsHovered = true;
    public virtual void OnLeave(Pointer pointer) => IsHovered = false;
    public virtual void OnPress(Pointer pointer) => IsPressed = Usable;
    public virtual void OnRelease(Pointer pointer) => IsPressed = false;

    protected internal override void OnDisable()
    {
        IsHovered = IsPressed = false;
        (tint, scale) = (Color.White, 1);
    }

    protected internal override void Apply(ref UiScope scope)
    {
        bool down = IsPressed && IsHovered;
        var wantedTint = !Usable ? DisabledTint : down ? PressedTint : Color.White;
        float wantedScale = !Usable ? 1 : down ? PressedScale : IsHovered ? HoverScale : 1;
        if (tint != wantedTint || scale != wantedScale)
        {
            float step = MathF.Min(Time.RealDelta / ChangeTime, 1);
            tint = step == 1 ? wantedTint : Color.Mix(tint, wantedTint, step);
            scale = step == 1 ? wantedScale : scale + (wantedScale - scale) * step;
        }
        scope.Tint *= tint;
        scope.Grey |= !Usable;
        if (scale != 1) scope.Scale(scale);
    }
}
