namespace GameUI;

public enum AudioEvent { None, Click, Enable }

/// <summary>A sound for a control or a screen: at a click, or whenever it appears.</summary>
public sealed class AudioButton : Component, IClickable
{
    public AudioEvent audioEvent { get; set; } = AudioEvent.Click;
    public AudioName audioName { get; set; } = AudioName.Audio_Normal_Button;

    public void OnClick(Pointer pointer) => Play(AudioEvent.Click);
    protected override void OnEnable() => Play(AudioEvent.Enable);

    void Play(AudioEvent what)
    {
        if (audioEvent == what) AudioController.Instance?.SetAudio(audioName);
    }
}

/// <summary>A screen with a sound or music of its own.</summary>
public sealed class AudioPlay : Component
{
    public enum PlayOn { Start, Enable, Create }

    public AudioName audioName { get; set; }
    public PlayOn playOn { get; set; }
    public bool IsBkMusic { get; set; }

    /// <summary>Whether the music of the screen in front returns when this one goes.</summary>
    public bool IsStopOnDisable { get; set; }

    protected override void OnCreate() => Play(PlayOn.Create);
    protected override void OnStart() => Play(PlayOn.Start);
    protected override void OnEnable() => Play(PlayOn.Enable);

    protected override void OnDisable()
    {
        if (IsStopOnDisable) AudioController.Instance?.SetBKMusic(UIType.None);
    }

    void Play(PlayOn now)
    {
        if (playOn == now) AudioController.Instance?.SetAudio(audioName, IsBkMusic);
    }
}

/// <summary>A film with music of its own: when it ends, the music of the screen in front returns.</summary>
public sealed class CGAudioPlay : Component
{
    public bool IsStopOnDisable { get; set; } = true;

    protected override void OnDisable()
    {
        if (IsStopOnDisable) AudioController.Instance?.SetBKMusic(UIType.None);
    }
}
