namespace GameClient;

/// <summary>Hears whether the player wants sounds: at once, and at every change.</summary>
public abstract class FollowsSoundSwitch : Component
{
    protected abstract void OnSwitch(bool isOn);

    protected override void OnCreate() => AudioController.Instance?.OnChange += OnSwitch;
    protected override void OnDestroy() => AudioController.Instance?.OnChange -= OnSwitch;
}

/// <summary>Silences the source on its node with the sounds, whatever group it belongs to.</summary>
[Needs(typeof(SoundSource))]
public sealed class GameAudioControl : FollowsSoundSwitch
{
    float? ownVolume;

    protected override void OnSwitch(bool isOn)
    {
        var source = Get<SoundSource>()!;
        ownVolume ??= source.Volume;
        source.Volume = isOn ? ownVolume.Value : 0;
    }
}

/// <summary>Silences all of its scene with the sounds, the music too.</summary>
public sealed class AudioListenerControl : FollowsSoundSwitch
{
    protected override void OnSwitch(bool isOn) => World.Get<Audio>().Volume = isOn ? 1 : 0;

    protected override void OnDestroy()
    {
        base.OnDestroy();
        OnSwitch(true);
    }
}
