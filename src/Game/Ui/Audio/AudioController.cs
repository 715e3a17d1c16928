using OrvPlugin.UI;

namespace GameUI;

public enum AudioState { Stop, Play, Pause }

/// <summary>Plays music, voices and sounds, as the player wants them.</summary>
public sealed partial class AudioController : Component
{
    const string AudioSetting = "IsAudioOn", MusicSetting = "IsMusicOn";
    const float FanfareShare = 0.4f, SoftReturn = 2.5f; // the rest of a fanfare rings out
    UIType lastMenu;
    DelayedCall? returning;
    bool inited, isAudioOn, isMusicOn, wasStill;
    Action<bool>? onChange;

    /// <summary>The one of this run; null where nothing can be heard.</summary>
    public static AudioController? Instance { get => field.OrNull(); private set; }

    /// <summary>The name of the music in the battle that is on; the battle sets it when it begins.</summary>
    public static string BattleMusic
    {
        get;
        set
        {
            field = value;
            if (Instance is { isMusicOn: true } player) player.Output.Prepare(Find(value)); // the fight is still loading
        }
    } = nameof(AudioName.Music_Campaign);

    /// <summary>The music of the region that the player is in; that of the title before they have been anywhere.</summary>
    public static string TownMusic { get; set; } = nameof(AudioName.Music_CG);

    /// <summary>Where the player's choice is kept.</summary>
    [NotASetting] public Settings Settings { get; set; } = Settings.User;

    /// <summary>Whether sounds and voices are heard.</summary>
    [NotASetting]
    public bool IsAudioOn
    {
        get => isAudioOn;
        set
        {
            if (!inited) return;
            Keep(AudioSetting, value);
            bool changes = isAudioOn != value;
            isAudioOn = value;
            Mute(!value);
            if (changes) onChange?.Invoke(value);
            if (!value) CloseGuideAudio();
        }
    }

    [NotASetting]
    public bool IsMusicOn
    {
        get => isMusicOn;
        set
        {
            if (!inited) return;
            Keep(MusicSetting, value);
            bool changes = isMusicOn != value;
            isMusicOn = value;
            if (changes) OnMusicChange?.Invoke(value);
            if (value) SetBKMusic(UIType.None);
            else Output.PlayMusic(null, 0.3f);
        }
    }

    /// <summary>While a casual game has the loudspeakers, nothing is played from here. The player's switches stay as they are.</summary>
    [NotASetting]
    public bool IsLent
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Mute(inited && !isAudioOn);
            Output.PlayMusic(null, 0.3f);
            CloseGuideAudio();
        }
    }

    public bool IsGuideAudioPlay => Output.IsVoicePlaying;

    /// <summary>Hears when sounds are switched on or off, and at once how it is.</summary>
    public event Action<bool>? OnChange
    {
        add
        {
            onChange += value;
            value?.Invoke(isAudioOn);
        }
        remove => onChange -= value;
    }

    [NotASetting] public Action<bool>? OnMusicChange { get; set; }

    /// <summary>Takes over what the player had chosen.</summary>
    public void Init()
    {
        if (inited) return;
        inited = true;
        foreach (var group in Enum.GetValues<SoundGroup>()) SetLevel(group, Settings.GetInt(LevelSetting(group), 100) / 100f);
        IsAudioOn = Settings.GetInt(AudioSetting, 1) == 1;
        IsMusicOn = Settings.GetInt(MusicSetting, 1) == 1;
    }

    public void SetAudio(AudioName name, bool isBKMusic = false, AudioState state = AudioState.Play) =>
        SetAudio(name.ToString(), isBKMusic, state);

    /// <summary>Plays a sound, or starts, pauses or ends music. Music that plays already goes on undisturbed.</summary>
    public void SetAudio(string name, bool isBKMusic, AudioState state)
    {
        if (IsLent || !(isBKMusic ? isMusicOn : isAudioOn) || Find(name) is not { } clip) return;
        if (!isBKMusic)
        {
            if (state == AudioState.Play) Output.Play(clip);
        }
        else if (state == AudioState.Play) Output.PlayMusic(clip);
        else if (state == AudioState.Pause) PauseBKMusic();
        else Output.PlayMusic(null);
    }

    /// <summary>Plays the music of a menu; None stands for the one that is open.</summary>
    public void SetBKMusic(UIType menu)
    {
        if (menu == lastMenu && menu != UIType.None) return;
        lastMenu = menu == UIType.None ? UI.Dialog.CurrentMenu : menu;
        returning?.Cancel();
        if (BattleResult(lastMenu) is { } result)
        {
            PauseBKMusic();
            SetAudio(result);
            if (isMusicOn) Output.Prepare(Find(TownMusic));
            returning = AfterReal(FanfareShare * (float)(Find(result.ToString())?.Seconds ?? 0), ReturnSoftly);
        }
        else PlayBgm(MusicOf(lastMenu));
    }

    /// <summary>Plays the music of the battle that begins, however soon after the last result.</summary>
    public void PlayBattleMusic()
    {
        returning?.Cancel();
        PlayBgm(BattleMusic);
    }

    public void PauseBKMusic() => Output.PauseMusic(true);
    public void PlayBgm(string name) => SetAudio(name, true, AudioState.Play);

    /// <summary>Plays a voice.</summary>
    public void PlayGuideAudio(string name)
    {
        if (isAudioOn && !IsLent && name != "") Output.PlayVoice(Find(name));
    }

    public void CloseGuideAudio() => Output.PlayVoice(null);

    public void PlayShotAudio(Sound? clip)
    {
        if (isAudioOn) Output.Play(clip);
    }

    /// <summary>The sound of a name, as sounds/clips.names has it, or else the file itself; null when there is none.</summary>
    public static Sound? Find(string name)
    {
        string path = $"sounds/{Resources.Load<NameTable>("sounds/clips")?.Find(name) ?? name}";
        return Resources.Exists<Sound>(path) ? Resources.Load<Sound>(path) : null;
    }

    protected override void OnCreate()
    {
        Instance = this;
        var events = World.Get<AppEvents>();
        events.Paused += SetAside;
        events.Resumed += Resume;
    }

    protected override void OnDestroy()
    {
        var events = World.Get<AppEvents>();
        events.Paused -= SetAside;
        events.Resumed -= Resume;
        if (ReferenceEquals(Instance, this)) Instance = null;
    }

    Audio Output => World.Get<Audio>();

    /// <summary>Somebody may read the result for long, and shouldn't do so in silence.</summary>
    void ReturnSoftly()
    {
        if (isMusicOn && !IsLent) Output.PlayMusic(Find(TownMusic), SoftReturn);
    }

    void SetAside()
    {
        wasStill = Output.IsMusicPaused;
        PauseBKMusic();
    }

    // A fight that the player had paused before goes on being silent.
    void Resume()
    {
        if (isMusicOn && !wasStill) Output.PauseMusic(false);
    }

    // Buttons and things in scenes sound by themselves, and so do heroes.
    void Mute(bool isMuted) => Output[SoundGroup.Effects].Muted = Output[SoundGroup.Voice].Muted = isMuted;

    [OrvPlugin.ScriptHost.NotForScripts]
    void Keep(string setting, bool value)
    {
        Settings.Set(setting, value ? 1 : 0);
        Settings.Save();
    }

    static AudioName? BattleResult(UIType menu) => menu switch
    {
        UIType.Menu_Victory or UIType.Menu_ArenaVictory or UIType.Menu_RaidVictory => AudioName.Audio_Adventure_Win,
        UIType.Menu_Defeat => AudioName.Audio_Adventure_Fail,
        UIType.Menu_PinnacleArenaResult =>
            Client.PinnacleArena.PinnacleArenaInfo.IsWon ? AudioName.Audio_Adventure_Win : AudioName.Audio_Adventure_Fail,
        _ => null,
    };

    static string MusicOf(UIType menu) => menu switch
    {
        UIType.Menu_AdventurePlay or UIType.Menu_ArenaPlay or UIType.Menu_ConquestPlay or UIType.Menu_PinnacleArenaPlay
            or UIType.Menu_GloryPlay or UIType.Menu_ExpTowerPlay => BattleMusic,
        UIType.Menu_WorldBossPlay => nameof(AudioName.Music_WorldBoss),
        _ => TownMusic,
    };
}
