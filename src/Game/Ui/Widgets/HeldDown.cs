using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// Shows something for as long as it is held down, or has the focus of a remote control. A quick click also counts for what lies below,
/// such as the row of a task, but the end of a longer press doesn't.
/// </summary>
public abstract class HeldDown : Component, IPressable
{
    const float LongestClick = 0.25f; // seconds

    double pressedAt;

    /// <summary>Whether there is something to see.</summary>
    protected abstract bool IsShown { get; }

    public void OnPress(Pointer pointer)
    {
        pressedAt = Time.RealNow;
        Begin();
    }

    public void OnRelease(Pointer pointer)
    {
        bool isRead = Time.RealNow - pressedAt >= LongestClick;
        pointer.IsHold |= IsShown && isRead;
        bool isTap = !isRead && !pointer.IsDragging; // and not the swipe that scrolls its list
        if (IsShown && isTap && Node.GetAbove<IClickable>() is null) TextTip.Show("按住不放，才看得清");
        End();
    }

    protected abstract void Begin();
    protected abstract void End();

    protected override void OnStart()
    {
        if (!FocusManager.Ins.Enable) return;
        var focus = Get<FocusItem>() ?? Node.Add<FocusItem>(added => added.IsAside = Get<Widget>() == null);
        focus.OnGetFocus += () => Run(Read(focus));
        focus.OnLoseFocus += End;
    }

    protected override void OnDisable() => End();

    // A screen that comes up may begin here for a moment.
    IEnumerator<Wait> Read(FocusItem focus)
    {
        yield return Wait.Until(static () => FocusManager.Ins.IsSettled);
        if (FocusManager.Ins.CurrentFocusItem == focus) Begin();
    }
}
