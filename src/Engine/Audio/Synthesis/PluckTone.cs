namespace Engine;

/// <summary>A plucked string: its shape runs round a delay as long as the string and loses its edge there.</summary>
sealed class PluckTone : Tone
{
    const int Size = 4096, Mask = Size - 1;

    /// <summary>From a soft finger (0) to a hard plectrum (1).</summary>
    public float Bright { get; init; } = 0.6f;

    /// <summary>Where the string is plucked, as a part of its length.</summary>
    public float Pick { get; init; } = 0.15f;

    public override void Sound(Span<float> output, ReadOnlySpan<float> pitch, float force, uint seed)
    {
        Span<float> line = stackalloc float[Size];
        line.Clear();
        float low = Math.Max(pitch[0], 30), period = Stereo.Rate / low;
        Pluck(line, period, force, seed);

        // High strings ring shorter; the loss on each round is set so that the sound falls by 60 decibels in that time.
        float ring = Ring * Math.Clamp(MathF.Sqrt(330 / low), 0.5f, 1), loss = MathF.Pow(0.001f, period / (ring * Stereo.Rate));
        float soft = (0.5f - 0.42f * Bright) * Math.Clamp(330 / low, 0.2f, 1), last = 0; // or high ones would hardly ring
        int write = (int)period + 1;
        for (int i = 0; i < output.Length; i++)
        {
            // Cubic reading between samples keeps the string in tune and lets its pitch bend.
            float back = Stereo.Rate / Math.Max(pitch[i], 30) - soft;
            int whole = float.ConvertToIntegerNative<int>(back);
            float t = back - whole;
            float a = line[(write - whole + 1) & Mask], b = line[(write - whole) & Mask], c = line[(write - whole - 1) & Mask],
                d = line[(write - whole - 2) & Mask];
            float value = b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));
            line[write & Mask] = loss * (value + soft * (last - value));
            last = value;
            output[i] = value;
            write++;
        }
    }

    /// <summary>
    /// Draws the string aside at one place and lets it go, which gives each note the same full tone; a little noise keeps them from
    /// being quite alike.
    /// </summary>
    void Pluck(Span<float> line, float period, float force, uint seed)
    {
        const float noisy = 0.12f;
        int length = (int)period + 1;
        var noise = new Dice((int)seed);
        float edge = 1 - MathF.Exp(-2 * MathF.PI * (900 + 5200 * Bright * (0.5f + 0.5f * force)) / Stereo.Rate), first = 0, second = 0;
        float pick = Pick * period, strength = force * MathF.Sqrt(0.2f / (Pick * (1 - Pick)));
        for (int round = 0; round < 2; round++) // the second time, the softened end has run into the beginning
            for (int i = 0; i < length; i++)
            {
                float drawn = Math.Clamp(pick - i, 0, 1) - Pick + noisy * noise.Either();
                first += (drawn - first) * edge;
                second += (first - second) * edge;
                line[i] = second * strength;
            }
        float mean = 0;
        for (int i = 0; i < length; i++) mean += line[i] / length;
        for (int i = 0; i < length; i++) line[i] -= mean;
    }
}
