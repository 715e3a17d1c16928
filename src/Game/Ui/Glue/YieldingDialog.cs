using OrvPlugin.Focus;

namespace GameUI;

/// <summary>
/// On the layer of a dialog that has just opened by itself: for a first moment presses go through to what lies below it, since they were
/// meant for that.
/// </summary>
sealed class YieldingDialog : Component
{
    const float Seconds = 0.4f, SecondsWithKeys = 0.8f; // an arrow and then Enter

    readonly UIStack opened = UI.Dialog.CurrentStack;
    float left = FocusManager.Ins.Enable ? SecondsWithKeys : Seconds;

    protected override void OnCreate() => Node.GetOrAdd<Fade>().Touchable = false;

    protected override void OnFrame()
    {
        left -= MathF.Min(Time.RealDelta, Time.LongestFrame); // opening it may take a long frame, in which nobody has seen it yet
        // A press is let through to its end, or it would click nothing.
        if (UI.Dialog.CurrentStack == opened && (left > 0 || World.Get<UiSystem>().Pointer.IsDown)) return;
        Get<Fade>()!.Touchable = true;
        Destroy();
    }
}
