namespace Shell;

/// <summary>Lets its page come out of the dark.</summary>
public sealed class UIFadeIn : UIBehaviour
{
    const float Seconds = 0.5f;

    public bool onlyOnResume;

    public override void OnUIShow()
    {
        if (!onlyOnResume) Black.FadeIn(Seconds);
    }

    public override void OnUIResume(bool fromCover)
    {
        if (fromCover) Black.FadeIn(Seconds);
    }
}
