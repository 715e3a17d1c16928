using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Where the interface meets the pointer: whether that is over it, whether it may be touched, and how large it is.</summary>
public sealed class MainUICamera : Component
{
    const float LateSeconds = 0.3f, LateSecondsWithKeys = 0.7f; // an arrow and then Enter

    DelayedCall? lateness;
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
    /// Ignores the presses of the next moment. For what may end while somebody presses its 跳过, and for what comes up in the midst of a
    /// fight: they would hit what appears in place of the thing they were meant for.
    /// </summary>
    public void IgnoreLatePresses()
    {
        lateness?.Cancel();
        lateness = AfterReal(FocusManager.Ins.Enable ? LateSecondsWithKeys : LateSeconds, () =>
        {
            lateness = null;
            UpdateShield();
        });
        UpdateShield();
    }

    protected override void OnCreate()
    {
        instance = this;
        World.Get<Input>().IsAnswering = static () => WaitingTip.IsShown || UIEffectDialog.IsAnyOpening;
    }

    void UpdateShield()
    {
        if (shield != null) shield.Active = isDisabled || lateness is not null; // screens give it back when they go, also at the very end
    }
}
