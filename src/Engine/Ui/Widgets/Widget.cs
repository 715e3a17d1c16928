namespace Engine;

/// <summary>What a player works with. It and everything on it shows by shade and size that the pointer is on it or presses it.</summary>
public abstract class Widget : UiGroup, IHoverable, IPressable
{
    const float ChangeTime = 0.08f, FullScaleLength = 160;
    float shade = 1, scale = 1;
    ImagePath shownPicture;

    /// <summary>Whether it can be used; else it is greyed out and swallows what the pointer does.</summary>
    public bool Usable { get; set; } = true;

    /// <summary>Its size while the pointer is on it; large ones change less.</summary>
    public float HoverScale { get; set; } = 1.03f;

    /// <summary>Its size while it is pressed.</summary>
    public float PressedScale { get; set; } = 0.95f;

    /// <summary>How bright it is while it is pressed.</summary>
    public float PressedShade { get; set; } = 0.82f;

    /// <summary>How bright it is while it can't be used.</summary>
    public float DisabledShade { get; set; } = 0.75f;

    /// <summary>What its picture changes to while it is pressed.</summary>
    public ImagePath PressedPicture { get; set; }

    /// <summary>What its picture changes to while it can't be used.</summary>
    public ImagePath DisabledPicture { get; set; }

    /// <summary>Whether the pointer is on it.</summary>
    public bool IsHovered { get; private set; }

    /// <summary>Whether it is being pressed.</summary>
    public bool IsPressed { get; private set; }

    public virtual void OnEnter(Pointer pointer) => IsHovered = true;
    public virtual void OnLeave(Pointer pointer) => IsHovered = false;
    public virtual void OnPress(Pointer pointer) => IsPressed = Usable;
    public virtual void OnRelease(Pointer pointer) => IsPressed = false;

    protected internal override void OnEnable() => World.Get<UiSystem>().Started(this);

    protected internal override void OnDisable()
    {
        IsHovered = IsPressed = false;
        shade = scale = 1;
    }

    protected internal override void Apply(ref UiScope scope)
    {
        bool down = IsPressed && IsHovered;
        float wantedShade = !Usable ? DisabledShade : down ? PressedShade : 1;
        float wantedScale = !Usable ? 1 : down ? PressedScale : IsHovered ? HoverScale : 1;
        if (shade != wantedShade || scale != wantedScale)
        {
            float most = Time.RealDelta / ChangeTime * 0.2f;
            shade += Math.Clamp(wantedShade - shade, -most, most);
            scale += Math.Clamp(wantedScale - scale, -most, most);
        }
        var picture = !Usable ? DisabledPicture : down ? PressedPicture : default;
        if (picture != shownPicture && Node.Get<Picture>() is { } shown) shown.Instead = shownPicture = picture;
        scope.Shade *= shade;
        scope.Grey |= !Usable;
        if (scale == 1) return;
        var size = Node.Rect!.Size; // by the same factor, a long row would jump where a button only nods
        scope.Scale(1 + (scale - 1) * MathF.Min(FullScaleLength / MathF.Max(size.X, size.Y), 1));
    }
}
