namespace Shell;

/// <summary>Plays an effect of content/sounds whenever its node appears, or so many seconds later.</summary>
public sealed class PlaySfx : Component
{
    public string clip = "";
    public float delay;

    protected override void OnEnable()
    {
        if (delay > 0) After(delay, Play);
        else Play();
    }

    void Play() => AudioManager.Play(clip);
}
