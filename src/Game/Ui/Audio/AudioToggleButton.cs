using OrvPlugin.UI;

namespace GameUI;

/// <summary>Switches sounds or music on and off, and shows how it stands.</summary>
public sealed class AudioToggleButton : Component, IClickable
{
    public ProgressBar? SoundSlider { get; set; }
    public Picture? SoundIcon { get; set; }
    public Label? SountTip { get; set; }

    /// <summary>Whether it switches the music rather than the sounds.</summary>
    public bool isMusic { get; set; }

    public void OnClick(Pointer pointer)
    {
        if (AudioController.Instance is not { } audio) return;
        if (isMusic) audio.IsMusicOn = !audio.IsMusicOn;
        else audio.IsAudioOn = !audio.IsAudioOn;
        SetToggle(IsOn);
    }

    public void SetToggle(bool isOpened)
    {
        if (SoundIcon != null)
            SoundIcon.Image = AtlasManager.GetSprite($"Button_{(isMusic ? "Music" : "Sound")}_{(isOpened ? "On" : "Off")}");
        if (SountTip != null) SountTip.Text = $"{(isMusic ? "音乐" : "音效")}：{(isOpened ? "开" : "关")}";
        if (SoundSlider != null) SoundSlider.Value = isOpened ? 1 : 0;
    }

    protected override void OnEnable() => SetToggle(IsOn);

    bool IsOn => AudioController.Instance is { } audio && (isMusic ? audio.IsMusicOn : audio.IsAudioOn);
}
