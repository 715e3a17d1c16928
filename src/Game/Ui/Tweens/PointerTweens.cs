/*
 * Turns pointer events into short real-time tweens of one Vector3 of a node. The base class reads
 * the resting value at the start, picks the goal for each event and passes it to React, which
 * starts the tween. The subclasses supply only the property to move, its goals and the matching
 * tween. UIButtonActivate stands apart from this and just sets a node's active state on a click.
 */
using System.Numerics;

namespace GameUI;

/// <summary>What moves below the pointer and while it is pressed, and returns to rest afterwards.</summary>
public abstract class PointerTween : Component, IHoverable, IPressable
{
    Tween? moving;
    bool started;

    /// <summary>What moves; by default its own node.</summary>
    public Node? tweenTarget { get; set; }

    public float duration { get; set; } = 0.2f;

    public void OnEnter(Pointer pointer) => React(Hovered);
    public void OnPress(Pointer pointer) => React(Pressed);
    public void OnLeave(Pointer pointer) => React(Rest);
    public void OnRelease(Pointer pointer) => React(Rest);

    private protected Vector3 Rest { get; private set; }
    private protected abstract Vector3 Hovered { get; }
    private protected abstract Vector3 Pressed { get; }
    private protected abstract Vector3 Value { get; set; }
    private protected abstract Tween MoveTo(Vector3 value);

    private protected void React(Vector3 value)
    {
        // Goals are ignored until OnStart has run, because Rest and perhaps the target are not set
        // before then.
        if (started && IsWorking && tweenTarget != null) moving = MoveTo(value).Ease(Easing.Linear).RealTime();
    }

    protected override void OnStart()
    {
        // The target must be settled first, since Value reads from it in the next line.
        if (tweenTarget == null) tweenTarget = Node;
        Rest = Value;
        started = true;
    }

    protected override void OnDisable()
    {
        if (moving is null || tweenTarget == null) return;
        // The tween is stopped before the value is put back, or it could move the target away from
        // Rest again.
        moving.Kill();
        moving = null;
        Value = Rest;
    }
}

/// <summary>Lets a button grow below the pointer.</summary>
public sealed class UIButtonScale : PointerTween
{
    public Vector3 hover { get; set; } = new(1.1f);
    public Vector3 pressed { get; set; } = new(1.05f);

    public void Scale(Vector3 to) => React(to);

    /// <summary>
    /// Scale goals are absolute: with a resting scale of 2, a hover of 1.1 shrinks the target. The
    /// offset and rotation classes add theirs to Rest.
    /// </summary>
    private protected override Vector3 Hovered => hover;
    private protected override Vector3 Pressed => pressed;
    private protected override Vector3 Value { get => tweenTarget!.Scale; set => tweenTarget!.Scale = value; }
    private protected override Tween MoveTo(Vector3 value) => tweenTarget!.ScaleTo(value, duration);
}

/// <summary>Shifts a button while it is pressed.</summary>
public sealed class UIButtonOffset : PointerTween
{
    public Vector3 hover { get; set; }
    public Vector3 pressed { get; set; } = new(2, -2, 0);

    /// <summary>
    /// Takes the position to end at, not a distance from Rest.
    /// </summary>
    public void Offset(Vector3 to) => React(to);

    private protected override Vector3 Hovered => Rest + hover;
    /// <summary>
    /// A button resting at (100, 50, 0) goes to (102, 48, 0) with the default.
    /// </summary>
    private protected override Vector3 Pressed => Rest + pressed;
    private protected override Vector3 Value { get => tweenTarget!.Position; set => tweenTarget!.Position = value; }
    private protected override Tween MoveTo(Vector3 value) => tweenTarget!.MoveTo(value, duration);
}

/// <summary>Turns a button below the pointer, by angles in degrees.</summary>
public sealed class UIButtonRotation : PointerTween
{
    public Vector3 hover { get; set; }
    public Vector3 pressed { get; set; }

    public void Rotation(Vector3 to) => React(to);

    private protected override Vector3 Hovered => Rest + hover;
    private protected override Vector3 Pressed => Rest + pressed;
    private protected override Vector3 Value { get => tweenTarget!.Angles; set => tweenTarget!.Angles = value; }
    private protected override Tween MoveTo(Vector3 value) => tweenTarget!.TurnTo(value, duration);
}

/// <summary>Switches something on or off with a click.</summary>
public sealed class UIButtonActivate : Component, IClickable
{
    public Node? target { get; set; }
    public bool state { get; set; } = true;

    public void OnClick(Pointer pointer)
    {
        // Sets a fixed state rather than toggling, so a second click does not undo the first.
        if (target != null) target.Active = state;
    }
}
