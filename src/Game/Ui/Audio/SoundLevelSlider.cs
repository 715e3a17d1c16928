namespace GameUI;

/// <summary>Lets the player say how loud a group of sounds is.</summary>
public sealed class SoundLevelSlider : Component
{
    public SoundGroup group { get; set; }
    public Slider slider { get; set; } = null!;

    public void OnChange(float value) => AudioController.Instance?.SetLevel(group, value);

    protected override void OnEnable()
    {
        if (AudioController.Instance is { } audio) slider.Value = audio.GetLevel(group);
    }

    protected override void OnDisable() => AudioController.Instance?.KeepLevels();
}
