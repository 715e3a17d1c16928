using System.Buffers;

namespace Engine;

/// <summary>
/// One note to play: where it begins and how long it is held, in seconds, its pitch and its force, and how far it stands aside.
/// </summary>
readonly record struct Note(double Start, float Held, float Pitch, float Force = 1, float SlideFrom = 0, float Aside = 0);

/// <summary>An instrument with its settings, as one line of a recipe gives them.</summary>
sealed class Layer
{
    const float DampedPart = 0.6f;
    readonly Tone tone;
    readonly Glide volume;
    readonly Glide? low, high;
    readonly float pan, attack, fade, resonance, vibrato, wide, ring;

    public Layer(RecipeLine line)
    {
        tone = Tone.Find(line.Kind)
            ?? throw line.Mistake($"There is no instrument \"{line.Kind}\"; there are {string.Join(", ", Tone.Names)}");
        volume = line.Glide("volume") ?? new(1);
        low = line.Glide("low");
        high = line.Glide("high");
        pan = line.Number("pan", 0, -1, 1);
        attack = line.Number("attack", tone.Attack, 0.0005f, 60);
        fade = line.Number("fade", tone.Fade, 0.002f, 60);
        resonance = line.Number("resonance", 0, 0, 1);
        vibrato = line.Number("vibrato", tone.Vibrato, 0, 12);
        wide = line.Number("wide", 0, 0, 1);
        ring = line.Number("ring", tone.Ring, 0.02f, 30);
    }

    /// <summary>The pitch that it has unless told otherwise.</summary>
    public float OwnPitch => tone.Pitch;

    /// <summary>Whether it rings by itself once it has been struck.</summary>
    public bool Rings => tone.Ring > 0;

    /// <summary>How long it sounds for a note held so long.</summary>
    public float LengthOf(float held) => tone.Sustained ? held + fade : Rings ? Math.Max(held, ring) : held;

    /// <summary>Plays a note into a track. A glide, if given, leads the pitch through the whole note.</summary>
    public void Play(Stereo track, in Note note, Glide? glide = null)
    {
        if (wide == 0)
        {
            Play(track, note, glide, 0, pan + note.Aside, 1);
            return;
        }
        // Two players a little apart in tune and place sound wider than one.
        Play(track, note, glide, wide / 2, pan - 0.7f, 0.75f);
        Play(track, note, glide, -wide / 2, pan + 0.7f, 0.75f);
    }

    void Play(Stereo track, in Note note, Glide? glide, float detune, float place, float share)
    {
        int length = Stereo.Samples(LengthOf(note.Held)), start = Stereo.Samples(note.Start);
        float[] space = ArrayPool<float>.Shared.Rent(2 * length);
        Span<float> sound = space.AsSpan(0, length), values = space.AsSpan(length, length);
        if (glide is null) values.Fill(note.Pitch); else glide.Fill(values);
        Bend(values, note, detune);
        tone.Sound(sound, values, note.Force, (uint)start * 31 + (uint)(note.Pitch * 16) + (detune < 0 ? 7u : 0));
        if (low is not null)
        {
            low.Fill(values);
            new Filter().Low(sound, values, resonance);
        }
        if (high is not null)
        {
            high.Fill(values);
            new Filter().High(sound, values, resonance);
        }
        volume.Fill(values);
        Shape(sound, values);
        track.Add(sound, start, share * tone.Gain, place);
        ArrayPool<float>.Shared.Return(space);
    }

    void Bend(Span<float> pitch, in Note note, float detune)
    {
        const int stride = 64;
        float slide = note.SlideFrom > 0 ? 12 * MathF.Log2(note.SlideFrom / note.Pitch) : -tone.Scoop,
            slideTime = note.SlideFrom > 0 ? 0.09f : 0.04f;
        if (detune == 0 && slide == 0 && vibrato == 0 && tone.Drop == 0) return;
        for (int start = 0; start < pitch.Length; start += stride)
        {
            float time = (float)start / Stereo.Rate;
            float semitones = detune + slide * MathF.Exp(-time / (slideTime * 0.5f));
            if (tone.Drop > 0) semitones += tone.Drop * MathF.Exp(-time / tone.DropTime);
            if (vibrato > 0) semitones += vibrato * Math.Clamp((time - 0.18f) * 2.5f, 0, 1) * MathF.Sin(2 * MathF.PI * 5.3f * time);
            float factor = MathF.Pow(2, semitones / 12);
            foreach (ref float value in pitch.Slice(start, Math.Min(stride, pitch.Length - start))) value *= factor;
        }
    }

    /// <summary>Seconds in which it ends. A string that is damped early still swings, so it isn't cut off but held back.</summary>
    float End => fade > 0 ? fade : !Rings ? 60 : ring < tone.Ring ? DampedPart * ring : 0.02f;

    /// <summary>Lets it swell and end; an end spread over the whole sound falls like something struck.</summary>
    void Shape(Span<float> sound, ReadOnlySpan<float> loudness)
    {
        int rise = Math.Min(Stereo.Samples(attack), sound.Length);
        int fall = Math.Min(Stereo.Samples(End), sound.Length - rise);
        for (int i = 0; i < sound.Length; i++) sound[i] *= loudness[i];
        for (int i = 0; i < rise; i++) sound[i] *= (float)i / rise;
        for (int left = 1; left <= fall; left++)
        {
            float rest = (float)left / fall;
            sound[^left] *= rest * rest;
        }
    }
}
