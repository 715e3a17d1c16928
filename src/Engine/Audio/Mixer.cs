namespace Engine;

/// <summary>Everything that plays now. The device's thread mixes it; without a device the world's frames let its time pass.</summary>
sealed class Mixer
{
    const int Most = 48, MostAlike = 4; // a fifth of the same would only be louder
    const float GivingWay = 0.06f;
    readonly Lock gate = new();
    readonly Compressor compressor = new();
    readonly List<Playback> playing = [];

    public void Add(Playback playback)
    {
        lock (gate)
        {
            if (playing.Count >= Most) EndOldestEffect();
            if (!playback.Loops) MakeRoomAmongAlike(playback.Sound);
            playing.Add(playback);
        }
    }

    /// <summary>An effect from no place that nothing was heard of yet.</summary>
    public Playback? FindUnheard(Sound effect)
    {
        lock (gate)
            return playing.Find(p => p.Sound == effect && IsEffect(p) && p is { Seconds: 0, IsPlaying: true, Source: null });
    }

    /// <summary>Mixes the next stretch: left and right samples in turn.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (gate)
        {
            foreach (var playback in playing) if (!IsMusic(playback)) playback.Mix(output);
            compressor.Run(output); // before the music, which would tremble with every blow
            foreach (var playback in playing) if (IsMusic(playback)) playback.Mix(output);
            RemoveEnded();
        }
        foreach (ref float sample in output) sample = Mastering.Soften(sample);
    }

    public void Skip(int frames)
    {
        lock (gate)
        {
            foreach (var playback in playing) playback.Skip(frames);
            RemoveEnded();
        }
    }

    /// <summary>Sets for each playing sound that has a place how it is heard from the listener.</summary>
    public void Place(Listener? listener)
    {
        lock (gate)
            foreach (var playback in playing) playback.Source?.Place(playback, listener);
    }

    public void StopAll()
    {
        lock (gate)
        {
            foreach (var playback in playing) playback.Stop();
            playing.Clear();
        }
    }

    static bool IsMusic(Playback playback) => playback.Level.Group == SoundGroup.Music;
    static bool IsEffect(Playback playback) => playback.Level.Group == SoundGroup.Effects;

    void RemoveEnded()
    {
        int kept = 0;
        for (int i = 0; i < playing.Count; i++) if (playing[i].IsPlaying) playing[kept++] = playing[i];
        playing.RemoveRange(kept, playing.Count - kept);
    }

    /// <summary>Ends the farthest, or of equals the oldest: steps of a crowd far away leave the player's own alone.</summary>
    void MakeRoomAmongAlike(Sound sound)
    {
        Playback? farthest = null;
        int alike = 0;
        foreach (var playback in playing)
        {
            if (playback.Sound != sound || playback.Loops || playback.IsEnding) continue;
            if (farthest is null || playback.Nearness < farthest.Nearness) farthest = playback;
            alike++;
        }
        if (alike >= MostAlike) farthest!.Stop(GivingWay);
    }

    void EndOldestEffect() => playing.Find(static p => IsEffect(p) && p is { Loops: false, IsEnding: false })?.Stop(GivingWay);
}
