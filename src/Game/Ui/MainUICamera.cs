using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Where the interface meets the pointer: whether that is over it, whether it may be touched, and how large it is.</summary>
public sealed class MainUICamera : Component
{
    const float LateSeconds = 0.3f, LateSecondsWithKeys = 0.7f; // an arrow and then Enter

    float lateness;
    bool isDisabled;

    /// <summary>Lies over everything while nothing may be touched; it keeps clicks from the city as well.</summary>
    public Node shield = null!;

    public static MainUICamera instance { get; private set; } = null!;

    /// <summary>The window's size in the units of layouts.</summary>
    public float UIWidth => MathF.Ceiling(Node.Rect!.Size.X);
    public float UIHeight => MathF.Ceiling(Node.Rect!.Size.Y);

    public bool IsTouchEnabled => !shield.Active;

    public bool IfTouchUI() => World.Get<UiSystem>().IsPointerOver;

    public void EnableTouchUI(bool enable)
    {
        isDisabled = !enable;
        UpdateShield();
    }

    /// <summary>
    /// Ignores the presses of the next moment. For what may go by itself while somebody presses it, and for what comes up in the midst of a
    /// fight: they would hit what appears in place of the thing they were meant for.
    /// </summary>
    /// <param name="atLeast">The seconds for what has to be read first.</param>
    public void IgnoreLatePresses(float atLeast = 0)
    {
        lateness = MathF.Max(lateness, MathF.Max(atLeast, FocusManager.Ins.Enable ? LateSecondsWithKeys : LateSeconds));
        UpdateShield();
    }

    /// <summary>
    /// Ignores the second press of two. For the next of several messages, whose button is the same: whoever presses once for each of them
    /// isn't held up.
    /// </summary>
    public void IgnoreSecondPress()
    {
        World.Get<UiSystem>().ForgetPress();
        World.Get<Input>().HasOpened = true;
    }

    protected override void OnCreate()
    {
        instance = this;
        World.Get<Input>().IsAnswering = static () => WaitingTip.IsShown || UIEffectDialog.IsAnyOpening;
    }

    // Behind a loading screen nobody has seen yet what comes up. That keeps presses away by itself, but for a question that lies over it.
    protected override void OnLateFrame()
    {
        if (lateness <= 0) return;
        // What comes up may take a long frame, in which nobody has seen it yet.
        if (!UI.Load.IsLoading) lateness -= MathF.Min(Time.RealDelta, Time.LongestFrame);
        UpdateShield();
    }

    void UpdateShield()
    {
        bool isLate = lateness > 0 && !UI.Load.IsLoading;
        if (shield != null) shield.Active = isDisabled || isLate; // screens give it back when they go, also at the very end
    }
}
