namespace Engine;

/// <summary>One way in which a struck thing swings: its pitch, strength and time beside the whole, and how slowly it wakes up.</summary>
readonly record struct Partial(float Pitch, float Strength, float Ring, float Rise = 0);

/// <summary>Something that is struck and rings in several ways at once: bells, gongs, blocks and drums.</summary>
sealed class StruckTone(params Partial[] partials) : Tone
{
    const int Stride = 64;

    /// <summary>The noise of the stroke itself, and how sharp it is.</summary>
    public float Strike { get; init; }
    public float StrikePitch { get; init; } = 2000;

    public override void Sound(Span<float> output, ReadOnlySpan<float> pitch, float force, uint seed)
    {
        output.Clear();
        float total = 0;
        foreach (var partial in partials) total += partial.Strength;
        foreach (var partial in partials)
            if (pitch[0] * partial.Pitch < 19000) Swing(output, pitch, partial, force * partial.Strength / total);
        if (Strike > 0) AddStrike(output, force * Strike, seed);
    }

    // A point turning on a shrinking circle gives a fading sine without calling for one.
    void Swing(Span<float> output, ReadOnlySpan<float> pitch, Partial partial, float strength)
    {
        float x = 0, y = strength, shrink = MathF.Pow(0.001f, 1 / (Ring * partial.Ring * Stereo.Rate)), rise = partial.Rise * Stereo.Rate;
        for (int start = 0; start < output.Length && Math.Abs(x) + Math.Abs(y) > 1e-5f; start += Stride)
        {
            var (sin, cos) = MathF.SinCos(2 * MathF.PI * pitch[start] * partial.Pitch / Stereo.Rate);
            sin *= shrink;
            cos *= shrink;
            float awake = AwakeAt(start), step = (AwakeAt(start + Stride) - awake) / Stride;
            foreach (ref float sample in output.Slice(start, Math.Min(Stride, output.Length - start)))
            {
                (x, y) = (x * cos + y * sin, y * cos - x * sin);
                sample += x * awake;
                awake += step;
            }
        }

        float AwakeAt(int sample) => rise > 0 ? Math.Min(1, sample / rise) : 1;
    }

    void AddStrike(Span<float> output, float strength, uint seed)
    {
        var noise = new Dice((int)seed);
        float low = 0, follow = 1 - MathF.Exp(-2 * MathF.PI * StrikePitch / Stereo.Rate), fall = MathF.Exp(-1 / (0.006f * Stereo.Rate));
        for (int i = 0; i < output.Length && strength > 1e-4f; i++, strength *= fall)
        {
            low += (noise.Either() * strength - low) * follow;
            output[i] += low;
        }
    }
}
