namespace Shell;

/// <summary>A casual game's own sound, with switches of its own. Buttons with a <c>sound=</c> follow that of the effects.</summary>
public sealed class AudioManager : Singleton<AudioManager>
{
    bool playsOn;

    /// <summary>Music; short effects; one sound at a time that is repeated, such as a turning wheel.</summary>
    public AudioPlayer MusicPlayer = null!, SfxPlayer = null!, VoicePlayer = null!;

    /// <summary>The pieces below content/sounds, one of which begins with the visit.</summary>
    public string[] MusicList = [];

    /// <summary>Plays an effect by its path below content/sounds; 2 sounds an octave higher.</summary>
    public static void Play(string sound, float pitch = 1) => Ins?.SfxPlayer.Play(sound, pitch);

    public void PlayRandomMusic()
    {
        if (MusicList.Length > 0) MusicPlayer.Play(MusicList[Random.Shared.Next(MusicList.Length)]);
    }

    public void VideoPlayStart() => MusicPlayer.Source.Pause();

    public void VideoPlayCancel() => MusicPlayer.Source.Play();

    /// <summary>Until the player has chosen here, the switches are those of the main game.</summary>
    internal void Init()
    {
        var main = AudioController.Instance;
        SfxPlayer.Changed += () => World.Get<Audio>()[SoundGroup.Effects].Muted = !SfxPlayer.IsOn;
        MusicPlayer.Init(main?.IsMusicOn ?? true);
        SfxPlayer.Init(main?.IsAudioOn ?? true);
        VoicePlayer.Init(true); // it is an effect, and falls silent with them
        PlayRandomMusic();
    }

    protected override void OnEnable()
    {
        World.Get<AppEvents>().Paused += SetAside;
        World.Get<AppEvents>().Resumed += Resume;
    }

    protected override void OnDisable()
    {
        World.Get<AppEvents>().Paused -= SetAside;
        World.Get<AppEvents>().Resumed -= Resume;
    }

    void SetAside()
    {
        playsOn = MusicPlayer.Source.IsPlaying;
        VideoPlayStart();
    }

    // A video, or a game's own pause, goes on holding it.
    void Resume()
    {
        if (playsOn) VideoPlayCancel();
    }
}

/// <summary>A source of sound whose volume is kept in the save.</summary>
[Needs(typeof(SoundSource))]
public sealed class AudioPlayer : Component
{
    const float LeastHeard = 0.1f;

    bool isOnAtFirst;

    public string saveKey = "Vol";

    /// <summary>How loud it is when it is on.</summary>
    public float defalutVol = 1;

    public event Action? Changed;

    public SoundSource Source => Get<SoundSource>()!;

    [NotASetting]
    public float Vol
    {
        get => Source.Volume;
        set
        {
            Host.Save[saveKey] = value;
            Host.Save[QuietKey] = false;
            Apply(value);
        }
    }

    /// <summary>Whether it is heard. What the main game's settings have turned down to nothing comes back when it is switched on.</summary>
    [NotASetting]
    public bool IsOn
    {
        get => Vol >= LeastHeard && !IsTurnedDown;
        set
        {
            if (value && IsTurnedDown) AudioController.Instance?.TurnUpFully(Source.Group);
            Vol = value ? defalutVol : 0;
        }
    }

    /// <summary>A source that repeats changes over to the sound; any other plays it over what sounds already.</summary>
    public void Play(string path, float pitch = 1)
    {
        var clip = Resources.Load<Sound>($"sounds/{path}");
        Source.Pitch = pitch;
        if (Source.Loop)
        {
            Source.Stop();
            Source.Sound = clip;
            Source.Play();
        }
        else if (Vol > 0) Source.PlayOnce(clip);
    }

    public void Stop() => Source.Stop();

    /// <summary>Keeps it quiet until <see cref="SoundAgain"/>, or until its own switch is used. What was chosen with that stays.</summary>
    public void Silence() => KeepQuiet(true);

    public void SoundAgain() => KeepQuiet(false);

    internal void Init(bool isOn)
    {
        isOnAtFirst = isOn;
        ApplyChoice();
    }

    string QuietKey => $"{saveKey}IsQuiet";
    bool IsTurnedDown => World.Get<Audio>()[Source.Group].Volume == 0;

    void KeepQuiet(bool isQuiet)
    {
        Host.Save[QuietKey] = isQuiet;
        ApplyChoice();
    }

    void ApplyChoice()
    {
        float chosen = Math.Clamp(Host.Save[saveKey].OptFloat(isOnAtFirst ? defalutVol : 0), 0, defalutVol);
        Apply(Host.Save[QuietKey].OptBool(false) ? 0 : chosen);
    }

    void Apply(float volume)
    {
        Source.Volume = volume;
        Changed?.Invoke();
    }
}
