using OrvPlugin.UI;

namespace GameUI;

/// <summary>Switches sounds or music on and off, and shows how it stands.</summary>
public sealed class AudioToggleButton : Component, IClickable
{
    bool shown;

    public ProgressBar? SoundSlider { get; set; }
    public Picture? SoundIcon { get; set; }
    public Label? SountTip { get; set; }

    /// <summary>Whether it switches the music rather than the sounds.</summary>
    public bool isMusic { get; set; }

    public void OnClick(Pointer pointer)
    {
        AudioController.Instance?.Toggle(isMusic);
        SetToggle(IsOn);
    }

    public void SetToggle(bool isOpened)
    {
        shown = isOpened;
        if (SoundIcon != null)
            SoundIcon.Image = AtlasManager.GetSprite($"Button_{(isMusic ? "Music" : "Sound")}_{(isOpened ? "On" : "Off")}");
        if (SountTip != null) SountTip.Text = $"{(isMusic ? "音乐" : "音效")}：{(isOpened ? "开" : "关")}";
        if (SoundSlider != null) SoundSlider.Value = isOpened ? 1 : 0;
    }

    protected override void OnEnable() => SetToggle(IsOn);

    // The settings may lie over it.
    protected override void OnFrame()
    {
        if (shown != IsOn) SetToggle(IsOn);
    }

    bool IsOn => AudioController.Instance is { } audio && audio.IsHeard(isMusic);
}
