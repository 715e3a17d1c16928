namespace Engine;

/// <summary>One playing of a sound, from its start until it ends or is stopped.</summary>
public sealed class Playback
{
    readonly int take;
    short[]? samples; // held here so that the sound stays in memory as long as it plays
    double position;
    float fadeLevel = 1, fadeTarget = 1, fadeStep, left, right;

    internal Playback(Sound sound, int take, SoundLevel level, bool loop, float volume, float pitch)
    {
        Sound = sound;
        this.take = take;
        Level = level;
        Loops = loop;
        Volume = volume;
        Pitch = pitch;
    }

    public Sound Sound { get; }

    /// <summary>Whether it still has something to play; a paused one has.</summary>
    public bool IsPlaying { get; private set; } = true;

    /// <summary>Whether it holds still until it is let on.</summary>
    public bool IsPaused { get; set; }

    public float Volume { get; set; }

    /// <summary>How fast it plays; 2 sounds an octave higher.</summary>
    public float Pitch { get; set; }

    /// <summary>Its place from left (-1) to right (1).</summary>
    public float Pan { get; set; }

    /// <summary>How much of it is left over the distance to the listener.</summary>
    internal float Nearness { get; set; } = 1;

    /// <summary>The object that it comes from, if it has a place.</summary>
    internal SoundSource? Source { get; init; }

    /// <summary>Whether it was stopped, and at most fades out.</summary>
    internal bool IsEnding { get; private set; }

    internal SoundLevel Level { get; }
    internal bool Loops { get; }

    /// <summary>Seconds played so far, in this round if it loops; setting them goes there.</summary>
    public double Seconds { get => position / Stereo.Rate; internal set => position = value * Stereo.Rate; }

    /// <summary>Ends it, at once or, if it can be heard, fading out over some seconds.</summary>
    public void Stop(float fade = 0)
    {
        if (fade > 0 && !IsPaused && position > 0) FadeTo(0, fade);
        else IsPlaying = false;
        IsEnding = true;
    }

    /// <summary>Lets it grow or fade to a part of its volume within some seconds.</summary>
    public void FadeTo(float part, float seconds)
    {
        IsEnding = false;
        fadeTarget = part;
        if (seconds > 0) fadeStep = Math.Abs(part - fadeLevel) / (seconds * Stereo.Rate);
        else fadeLevel = part;
    }

    /// <summary>Lets some time pass without sounding.</summary>
    internal void Skip(int frames)
    {
        if (IsPaused || !IsPlaying) return;
        Fade(frames);
        Advance(frames * (double)Pitch, Stereo.Samples(Sound.Seconds));
    }

    /// <summary>Adds the next stretch to what goes to the loudspeakers.</summary>
    internal void Mix(Span<float> output)
    {
        bool isSilenced = IsPaused || !IsPlaying;
        if (isSilenced && left == 0 && right == 0) return;
        samples ??= Sound.TryTakeSamples(take);
        if (samples is null) return; // it begins as soon as it has been made
        int length = samples.Length / 2;
        if (length == 0)
        {
            IsPlaying = false;
            return;
        }

        int frames = output.Length / 2;
        Fade(frames);
        float volume = isSilenced ? 0 : Volume * fadeLevel * Nearness * Level.Heard, angle = (Math.Clamp(Pan, -1, 1) + 1) * MathF.PI / 4;
        float nextLeft = volume * MathF.Cos(angle) * 1.4142f, nextRight = volume * MathF.Sin(angle) * 1.4142f;
        if (position == 0)
        {
            left = nextLeft;
            right = nextRight;
        }
        Add(samples, output, (nextLeft - left) / frames, (nextRight - right) / frames); // sudden changes would click
        left = nextLeft;
        right = nextRight;
        Advance(frames * (double)Pitch, length);
    }

    void Add(short[] samples, Span<float> output, float leftStep, float rightStep)
    {
        int length = samples.Length / 2;
        double at = position;
        for (int i = 0; i < output.Length; i += 2)
        {
            int here = (int)at, next = here + 1;
            if (next >= length)
            {
                if (!Loops) break;
                next = 0;
                if (here >= length)
                {
                    at -= length;
                    here = (int)at;
                    next = (here + 1) % length;
                }
            }
            float t = (float)(at - here);
            output[i] += left * (samples[2 * here] + t * (samples[2 * next] - samples[2 * here])) * (1 / 32768f);
            output[i + 1] += right * (samples[2 * here + 1] + t * (samples[2 * next + 1] - samples[2 * here + 1])) * (1 / 32768f);
            left += leftStep;
            right += rightStep;
            at += Pitch;
        }
    }

    void Advance(double samples, int length)
    {
        position += samples;
        if (position < length) return;
        if (Loops && length > 0) position %= length;
        else IsPlaying = false;
    }

    void Fade(int frames)
    {
        float step = fadeStep * frames;
        fadeLevel = fadeLevel < fadeTarget ? Math.Min(fadeTarget, fadeLevel + step) : Math.Max(fadeTarget, fadeLevel - step);
        if (IsEnding && fadeLevel == fadeTarget) IsPlaying = false; // also when nothing was heard of it yet
    }
}
