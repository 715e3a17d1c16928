namespace Shell;

/// <summary>Plays an effect of content/sounds whenever its node appears.</summary>
public sealed class PlaySfx : Component
{
    public string clip = "";

    protected override void OnEnable() => AudioManager.Play(clip);
}
