using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

/// <summary>A control that can have the focus. It finds its neighbors by itself, unless they are named.</summary>
public class FocusItem : Component
{
    /// <summary>Takes the focus whenever its screen gets it.</summary>
    public bool ForceFirstFocus { get; set; }

    /// <summary>Moves the mark beside the control.</summary>
    public Vector2 OffsetPos { get; set; }

    /// <summary>Whether the mark is shown on it and it can be clicked.</summary>
    public bool IsShowEffect { get; set; } = true;

    /// <summary>Whether the mark glides to it.</summary>
    public bool UseLerpEffect { get; set; } = true;

    public FocusItem? Left { get; set; }
    public FocusItem? Right { get; set; }
    public FocusItem? Up { get; set; }
    public FocusItem? Down { get; set; }

    [NotASetting] public FocusRoot? Root { get; set; }
    [NotASetting] public Action? OnLoseFocus { get; set; }
    [NotASetting] public Action? OnGetFocus { get; set; }
    [NotASetting] public virtual bool IsActive { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Where the mark goes.</summary>
    public virtual Vector3 GetScreenPos() => throw new NotImplementedException();
}
