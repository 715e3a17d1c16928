using Engine;

namespace OrvPlugin.Focus;

/// <summary>Is clicked when the confirm key goes up and, while that is held, again and again, faster and faster.</summary>
public class FocusItemHoldButton : FocusItem
{
    const float SecondsBeforeRepeat = 0.5f;

    public float minSpeed = 2, maxSpeed = 10, addTime = 1;

    float? heldFor;
    float useTime;

    public override void OnPointerDown()
    {
        heldFor = 0;
        useTime = 0;
    }

    public override void OnPointerUp()
    {
        if (heldFor is not null) Confirm();
        heldFor = null;
    }

    public override void OnPointerUpTooSoon() => LetGo();
    public override void LetGo() => heldFor = null;

    protected override void OnFrame()
    {
        heldFor += Time.Delta;
        if (heldFor is not { } held || held <= SecondsBeforeRepeat) return;
        float repeating = held - SecondsBeforeRepeat;
        float spring = 2 * repeating / addTime, useSpeed = maxSpeed + (minSpeed - maxSpeed) * (1 + spring) * MathF.Exp(-spring);
        useTime += useSpeed * Time.Delta;
        if (useTime < 1 / useSpeed) return;
        useTime = 0;
        Confirm();
    }

    void Confirm()
    {
        if (TakesConfirm()) World.Get<UiSystem>().Click(Node);
    }
}

/// <summary>The same in a scroll view, where every control scrolls to itself anyway.</summary>
public sealed class FocusScrollViewHoldButton : FocusItemHoldButton;

/// <summary>A row whose confirmation clicks those of some buttons that are there.</summary>
public sealed class FocusScrollViewOtherButton : FocusItem
{
    public Node[] ObjReceiveRaycast = [];

    public override void OnPointerDown()
    {
        if (!TakesConfirm()) return;
        foreach (var button in Array.FindAll(ObjReceiveRaycast, static node => node.Active)) World.Get<UiSystem>().Click(button);
    }
}

/// <summary>From here the focus never moves to certain controls.</summary>
public sealed class FocusItemWithExcept : FocusItem
{
    public Node[] LeftExcept = [], RightExcept = [], UpExcept = [], DownExcept = [];

    public override FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        var except = dir switch
        {
            FocusDirType.Left => LeftExcept, FocusDirType.Right => RightExcept, FocusDirType.Up => UpExcept, _ => DownExcept,
        };
        return base.Get(dir, [.. list.Where(item => !except.Contains(item.Node))]);
    }
}

/// <summary>Stands at the left edge of the screen; there the arrow left goes on from the right one.</summary>
public sealed class FocusItemAtEdge : FocusItem
{
    public override FocusItem Get(FocusDirType dir, IReadOnlyList<FocusItem> list)
    {
        var next = base.Get(dir, list);
        if (dir != FocusDirType.Left || next != this) return next;
        return list.Where(static item => item.IsActive).MaxBy(FarAcross) ?? this;
    }

    float FarAcross(FocusItem item)
    {
        var way = item.GetScreenPos() - GetScreenPos();
        return way.X - MathF.Abs(way.Y);
    }
}

/// <summary>What a guide points at: with the focus on it, clicks are allowed again.</summary>
public sealed class FocusGuideItem : FocusItem
{
    public override void OnFocused()
    {
        FocusManager.Ins.ClickEnable = true;
        base.OnFocused();
    }
}

/// <summary>Its node is there only for players who move a focus.</summary>
public sealed class EnableOnFocusable : Component
{
    protected override void OnStart() => Node.Active = FocusManager.Ins.Enable;
}

/// <summary>Its node is there only for players with a pointer.</summary>
public sealed class DisableOnFocusable : Component
{
    protected override void OnStart() => Node.Active = !FocusManager.Ins.Enable;
}
