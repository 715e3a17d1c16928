namespace GameUI;

/// <summary>Lets the player say how loud a group of sounds is.</summary>
public sealed class SoundLevelSlider : Component
{
    public SoundGroup group { get; set; }
    public Slider slider { get; set; } = null!;

    public void OnChange(float value) => AudioController.Instance?.Turn(group, value);

    protected override void OnEnable() => Show();

    // Another slider may have switched it on.
    protected override void OnFrame() => Show();

    protected override void OnDisable() => AudioController.Instance?.KeepLevels();

    void Show()
    {
        float level = AudioController.Instance?.GetHeardLevel(group) ?? 0;
        if (slider.Value != level) slider.Value = level;
    }
}
