namespace GameUI;

/// <summary>Lets a dialog pop up and shrink away.</summary>
public sealed class UIEffectDialog : Component
{
    public enum UIAnimationType { None, OpenDialog, CloseDialog }

    public bool IsPlaying => throw new NotImplementedException();

    /// <summary>The dialog has opened.</summary>
    [NotASetting] public Action? onDone { get; set; }

    [NotASetting] public Action? beforClose { get; set; }

    /// <summary>It begins (true) or ends (false) to move.</summary>
    [NotASetting] public Action<bool>? onPlay { get; set; }

    public void PlayUIAnimation(UIAnimationType type) => throw new NotImplementedException();
}
