namespace GameUI;

/// <summary>Lets an entry of a list pop up.</summary>
public class UIEffectListItem : Component
{
    public enum UIAnimationType { None, Open, Close }
    public enum UIAnimationMode { None, Open, Close, Both }

    /// <summary>When it moves.</summary>
    public UIAnimationMode mode { get; set; } = UIAnimationMode.Open;

    public bool IsPlaying => throw new NotImplementedException();
    public void PlayUIAnimation(UIAnimationType type) => throw new NotImplementedException();
}
