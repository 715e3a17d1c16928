namespace Engine;

/// <summary>The kinds of sound that players set apart.</summary>
public enum SoundGroup { Effects, Voice, Music }

/// <summary>How loud a group of sounds is.</summary>
public sealed class SoundLevel(SoundGroup group)
{
    public SoundGroup Group => group;

    /// <summary>From 0 to 1.</summary>
    public float Volume { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>A muted group goes on playing unheard.</summary>
    public bool Muted { get; set; }

    internal float Master { get; set; } = 1;
    internal bool IsAway { get; set; }
    internal float Heard => Muted || IsAway ? 0 : Master * Volume * Volume; // squared, a slider feels even
}

/// <summary>
/// Plays music, one voice at a time, and any number of effects. Without a window or loudspeakers everything
/// works the same, times included, only unheard, and so it does while the program is set aside.
/// </summary>
public sealed class Audio : WorldService
{
    readonly SoundLevel[] levels = [new(SoundGroup.Effects), new(SoundGroup.Voice), new(SoundGroup.Music)];
    readonly List<Listener> listeners = [];
    readonly Mixer mixer = new();
    readonly Random chance = new(1);
    AudioDevice? device;
    readonly Dictionary<Sound, double> left = [];
    Playback? music, voice;

    /// <summary>The volume of a group and whether it is muted.</summary>
    public SoundLevel this[SoundGroup group] => levels[(int)group];

    /// <summary>How loud everything is together, from 0 to 1.</summary>
    public float Volume { get => levels[0].Master; set => Array.ForEach(levels, level => level.Master = Math.Clamp(value, 0, 1)); }

    /// <summary>The piece that plays as music, also while it is paused.</summary>
    public Sound? Music => music is { IsPlaying: true } ? music.Sound : null;

    /// <summary>Whether it holds still.</summary>
    public bool IsMusicPaused => music is { IsPaused: true };

    /// <summary>Whether the voice is speaking.</summary>
    public bool IsVoicePlaying => voice is { IsPlaying: true };

    /// <summary>
    /// Lets one piece of music pass into another within some seconds; the same piece goes on undisturbed, and one that
    /// played before goes on where it was left. Null ends the music.
    /// </summary>
    public void PlayMusic(Sound? piece, float fade = 1.5f)
    {
        if (piece is not null && Music == piece)
        {
            music!.IsPaused = false;
            return;
        }
        if (music is not null)
        {
            left[music.Sound] = music.Seconds;
            music.Stop(fade);
        }
        music = piece is null ? null : Make(piece, SoundGroup.Music, loop: true);
        if (music is null) return;
        music.Seconds = left.GetValueOrDefault(music.Sound);
        if (fade > 0)
        {
            music.FadeTo(0, 0);
            music.FadeTo(1, fade);
        }
        mixer.Add(music); // last, since the loudspeakers may ask for it at once
    }

    /// <summary>Gets a piece ready that is wanted soon; making one takes a while.</summary>
    public void Prepare(Sound? piece)
    {
        if (device is { IsOpen: true }) piece?.Prepare();
    }

    /// <summary>Holds the music still or lets it go on.</summary>
    public void PauseMusic(bool paused)
    {
        if (music is not null) music.IsPaused = paused;
    }

    /// <summary>Speaks a line; one that is still speaking breaks off.</summary>
    public void PlayVoice(Sound? line)
    {
        voice?.Stop(0.03f);
        voice = line is null ? null : Start(line, SoundGroup.Voice);
    }

    /// <summary>
    /// Plays an effect over all others. One that is asked for twice in a moment, as by a button and by what it opens, plays once.
    /// </summary>
    public Playback? Play(Sound? effect, float volume = 1, float pitch = 1) =>
        effect is null ? null : mixer.FindUnheard(effect) ?? Start(effect, SoundGroup.Effects, false, volume, pitch);

    /// <summary>Opens the loudspeakers if there are any; the window does this once.</summary>
    public void OpenDevice() => device ??= new(mixer);

    /// <summary>Whether a recording takes the place of the loudspeakers, so that frames let no time of its own pass.</summary>
    public bool IsRecorded { get; set; }

    /// <summary>
    /// Writes the next stretch of what the loudspeakers would play, left and right in turn; for recordings without a device.
    /// </summary>
    public void Record(Span<float> output) => mixer.Mix(output);

    internal Playback Start(Sound sound, SoundGroup group, bool loop = false, float volume = 1, float pitch = 1, SoundSource? source = null)
    {
        var playback = Make(sound, group, loop, volume, pitch, source);
        mixer.Add(playback);
        return playback;
    }

    Playback Make(Sound sound, SoundGroup group, bool loop, float volume = 1, float pitch = 1, SoundSource? source = null)
    {
        if (sound.Vary > 0)
            pitch *= MathF.Pow(2, sound.Vary * (chance.NextSingle() * 2 - 1) / 12); // many alike in a row would sound like a machine
        int take = sound.Takes > 1 ? chance.Next(sound.Takes) : 0;
        var playback = new Playback(sound, take, this[group], loop, volume, pitch) { Source = source };
        source?.Place(playback, Listener);
        return playback;
    }

    internal Listener? Listener => listeners.Count > 0 ? listeners[^1] : null;
    internal void Join(Listener listener) => listeners.Add(listener);
    internal void Leave(Listener listener) => listeners.Remove(listener);

    protected internal override void LateFrame()
    {
        foreach (var level in levels) level.IsAway = World.Get<AppEvents>().IsPaused;
        mixer.Place(Listener);
        if (device is not { IsOpen: true } && !IsRecorded) mixer.Skip(Stereo.Samples(World.Time.RealDelta));
    }

    protected internal override void End()
    {
        mixer.StopAll();
        device?.Dispose();
    }
}
