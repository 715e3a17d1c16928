using System.Numerics;

namespace Engine;

/// <summary>
/// The mouse pointer or finger, as those hear of it whom it touches. Points are pixels from the window's lower left corner.
/// </summary>
public sealed class Pointer
{
    /// <summary>Who presses the same spot again within this time means what was there the first time.</summary>
    public const float DoubleClickSeconds = 0.4f;

    const float SpotSize = 10; // pixels

    /// <summary>Where it is.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>How far it went since the last frame.</summary>
    public Vector2 Move { get; internal set; }

    /// <summary>For how many seconds of real time it has stood still, but for a hand's trembling.</summary>
    public float Rest { get; internal set; }

    /// <summary>Where it was pressed last.</summary>
    public Vector2 PressedAt { get; internal set; }

    /// <summary>Whether that is where it was pressed before, too.</summary>
    public bool IsAgain { get; internal set; }

    /// <summary>How far the wheel turned in this frame; up and right are positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>Whether it is held down.</summary>
    public bool IsDown { get; internal set; }

    /// <summary>Whether it has left the spot where it was pressed, which makes a drag of the press.</summary>
    public bool IsDragging { get; internal set; }

    /// <summary>
    /// Set by what has told or done something for as long as it was held: then the end of the press is no click, also for what lies below.
    /// </summary>
    public bool IsHold { get; set; }

    /// <summary>The uppermost node below it.</summary>
    public Node? Over { get; internal set; }

    /// <summary>Whether two places are as near as a hand trembles that means to hold still.</summary>
    public static bool IsOneSpot(Vector2 one, Vector2 other) => Vector2.Distance(one, other) < SpotSize;
}

/// <summary>Hears when the pointer comes to its node or a node below it, and when it goes.</summary>
public interface IHoverable
{
    void OnEnter(Pointer pointer);
    void OnLeave(Pointer pointer);
}

/// <summary>Hears when the pointer is pressed on it, and when that press ends, wherever the pointer is by then.</summary>
public interface IPressable
{
    void OnPress(Pointer pointer);
    void OnRelease(Pointer pointer);
}

/// <summary>Hears when the pointer was pressed and released on it.</summary>
public interface IClickable
{
    void OnClick(Pointer pointer);
}

/// <summary>Follows a drag.</summary>
public interface IDraggable
{
    /// <summary>Says whether it takes the drag; else the next one above is asked.</summary>
    bool OnDragStart(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer);
}

/// <summary>Hears the wheel.</summary>
public interface IWheelable
{
    /// <summary>Says whether it had a use for it; else the next one above is asked.</summary>
    bool OnWheel(Pointer pointer);
}
