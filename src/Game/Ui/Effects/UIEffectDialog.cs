namespace GameUI;

/// <summary>Lets a dialog pop up and shrink away.</summary>
public sealed class UIEffectDialog : PopEffect
{
    public enum UIAnimationType { None, OpenDialog, CloseDialog }

    static UIEffectDialog? Newest { get => field.OrNull(); set; }

    public UIAnimationMode mode { get; set; } = UIAnimationMode.Both;

    /// <summary>Whether a dialog is popping up, so that its buttons aren't at their places yet.</summary>
    public static bool IsAnyOpening => Newest is { IsWorking: true, Now: Step.Open };

    /// <summary>What it does now.</summary>
    public UIAnimationType type => (UIAnimationType)Now;

    /// <summary>The dialog has opened.</summary>
    [NotASetting] public Action? onDone { get; set; }

    [NotASetting] public Action? beforOpen { get; set; }
    [NotASetting] public Action? beforClose { get; set; }

    /// <summary>It begins (true) or ends (false) to move.</summary>
    [NotASetting] public Action<bool>? onPlay { get; set; }

    public void PlayUIAnimation(UIAnimationType type)
    {
        if (type == UIAnimationType.CloseDialog)
        {
            beforClose?.Invoke();
            Play(Step.Close);
        }
        else if (type == UIAnimationType.OpenDialog)
        {
            beforOpen?.Invoke();
            if (Play(Step.Open)) return;
            var done = onDone;
            onDone = null;
            done?.Invoke();
        }
    }

    private protected override UIAnimationMode Mode => mode;
    private protected override (float, float) Beginning => (0, 0.3f);

    private protected override void OnBegin()
    {
        if (Now == Step.Open) Newest = this;
        onPlay?.Invoke(true);
    }

    private protected override void OnEnd(Step step)
    {
        if (step == Step.Open) onDone?.Invoke();
        onPlay?.Invoke(false);
    }

    protected override void OnEnable() => PlayUIAnimation(UIAnimationType.OpenDialog);

    // Those who listen add themselves again whenever they appear.
    protected override void OnDisable()
    {
        onDone = null;
        onPlay = null;
        if (ReferenceEquals(Newest, this)) Newest = null;
    }
}
