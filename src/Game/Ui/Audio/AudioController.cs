namespace GameUI;

public enum AudioState { Stop, Play, Pause }

/// <summary>Plays music, voices and sounds, as the player wants them.</summary>
public sealed class AudioController : Component
{
    /// <summary>The one of this run; null where nothing can be heard.</summary>
    public static AudioController? Instance { get; private set; }

    [NotASetting] public bool IsAudioOn { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotASetting] public bool IsMusicOn { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool IsGuideAudioPlay => throw new NotImplementedException();

    /// <summary>Hears when sounds are switched on or off, and at once how it is.</summary>
    public event Action<bool>? OnChange { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Takes over what the player had chosen.</summary>
    public void Init() => throw new NotImplementedException();

    public void SetAudio(AudioName name, bool isBKMusic = false, AudioState state = AudioState.Play) => SetAudio(name.ToString(), isBKMusic, state);
    public void SetAudio(string name, bool isBKMusic, AudioState state) => throw new NotImplementedException();

    /// <summary>Plays the music of a menu; None stands for the one that is open.</summary>
    public void SetBKMusic(UIType menu) => throw new NotImplementedException();

    public void PauseBKMusic() => throw new NotImplementedException();
    public void PlayBgm(string name) => throw new NotImplementedException();

    /// <summary>Plays a voice.</summary>
    public void PlayGuideAudio(string name) => throw new NotImplementedException();

    public void CloseGuideAudio() => throw new NotImplementedException();

    protected override void OnCreate() => Instance = this;

    protected override void OnDestroy()
    {
        if (ReferenceEquals(Instance, this)) Instance = null;
    }
}
