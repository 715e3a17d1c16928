namespace Shell;

/// <summary>Makes the toggle on its node the switch of the game's effects, or of its music.</summary>
[Needs(typeof(Toggle))]
public sealed class SettingToggle : Component
{
    public bool isMusic;

    protected override void OnCreate()
    {
        var player = isMusic ? AudioManager.Ins!.MusicPlayer : AudioManager.Ins!.SfxPlayer;
        var toggle = Get<Toggle>()!;
        toggle.On = player.IsOn;
        toggle.Changed.Add(isOn => player.IsOn = isOn);
    }
}
