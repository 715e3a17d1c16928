using System.Numerics;

namespace Engine;

/// <summary>Makes a node sound: one sound that can be paused, looped and faded, and any number of short ones over it.</summary>
public sealed class SoundSource : Component
{
    const float LettingGo = 0.4f;
    readonly List<Playback> over = [];
    Playback? main;
    float volume = 1;
    bool paused;

    /// <summary>The sound that <see cref="Play"/> plays.</summary>
    public Sound? Sound { get; set; }

    public SoundGroup Group { get; set; } = SoundGroup.Effects;

    /// <summary>Whether it begins anew at its end.</summary>
    public bool Loop { get; set; }

    /// <summary>Whether it plays as soon as it is switched on.</summary>
    public bool PlayOnEnable { get; set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (main is not null) main.Volume = value;
        }
    }

    public float Pitch { get; set; } = 1;

    /// <summary>The distance from the listener up to which it is heard in full.</summary>
    public float Near { get; set; } = 4;

    /// <summary>The distance at which it falls silent; 0 lets it be heard everywhere.</summary>
    public float Far { get; set; }

    /// <summary>Whether <see cref="Sound"/> is playing; not while it is paused.</summary>
    public bool IsPlaying => main is { IsPlaying: true, IsPaused: false };

    /// <summary>Plays the sound from its beginning, or goes on where it was paused.</summary>
    public void Play()
    {
        if (paused && main is { IsPlaying: true } && main.Sound == Sound) main.IsPaused = false;
        else
        {
            main?.Stop();
            main = Sound is null || !IsWorking ? null : World.Get<Audio>().Start(Sound, Group, Loop, volume, Pitch, this);
        }
        paused = false;
    }

    /// <summary>Plays another sound over what sounds already.</summary>
    public void PlayOnce(Sound? sound)
    {
        over.RemoveAll(static p => !p.IsPlaying);
        if (sound is not null && IsWorking) over.Add(World.Get<Audio>().Start(sound, Group, false, volume, Pitch, this));
    }

    /// <summary>Holds the sound still until <see cref="Play"/>.</summary>
    public void Pause()
    {
        if (main is null) return;
        main.IsPaused = paused = true;
    }

    /// <summary>Ends everything that it plays, at once or fading out over some seconds.</summary>
    public void Stop(float fade = 0)
    {
        main?.Stop(fade);
        main = null;
        foreach (var playback in over) playback.Stop(fade);
        over.Clear();
        paused = false;
    }

    protected internal override void OnEnable() { if (PlayOnEnable) Play(); }
    protected internal override void OnDisable() => Stop(LettingGo); // a place or its music that breaks off is noticed

    internal void Place(Playback playback, Listener? listener)
    {
        if (IsDestroyed) return; // it dies away where it was
        if (Far <= 0 || listener is null)
        {
            playback.Nearness = 1;
            playback.Pan = 0;
            return;
        }
        Vector3 way = Node.WorldPosition - listener.Node.WorldPosition;
        float distance = way.Length(), near = Math.Min(Near, Far * 0.99f), rest = Math.Clamp((Far - distance) / (Far - near), 0, 1);
        playback.Nearness = rest * rest;
        playback.Pan = distance < 0.01f ? 0 : 0.8f * Vector3.Dot(way / distance, listener.Node.Right) * Math.Min(1, distance / near);
    }
}
