namespace Engine;

/// <summary>A steady wave given by the strength of its harmonics, with some breath in it: flutes, bows, pads and plain waves.</summary>
sealed class WaveTone(params float[] harmonics) : Tone
{
    const int Size = 2048;
    readonly Lazy<float[]>[] tables = [.. Enumerable.Range(0, 12).Select(octave => new Lazy<float[]>(() => Make(harmonics, octave)))];

    public float Breath { get; init; }

    public override void Sound(Span<float> output, ReadOnlySpan<float> pitch, float force, uint seed)
    {
        float[] table = tables[Math.Clamp((int)MathF.Ceiling(MathF.Log2(pitch[0] / 27.5f)), 0, 11)].Value;
        float phase = 0;
        const float step = (float)Size / Stereo.Rate;
        for (int i = 0; i < output.Length; i++)
        {
            int at = float.ConvertToIntegerNative<int>(phase);
            output[i] = (table[at] + (table[at + 1] - table[at]) * (phase - at)) * force;
            phase += pitch[i] * step;
            if (phase >= Size) phase -= Size;
        }
        if (Breath > 0) AddBreath(output, pitch, force * Breath, seed);
    }

    static void AddBreath(Span<float> output, ReadOnlySpan<float> pitch, float strength, uint seed)
    {
        float[] air = System.Buffers.ArrayPool<float>.Shared.Rent(output.Length);
        var breath = air.AsSpan(0, output.Length);
        var noise = new Dice((int)seed);
        foreach (ref float sample in breath) sample = noise.Either() * strength * 3;
        new Filter().Band(breath, pitch, 0.4f);
        for (int i = 0; i < breath.Length; i++) output[i] += breath[i];
        System.Buffers.ArrayPool<float>.Shared.Return(air);
    }

    /// <summary>One turn of the wave for pitches up to some octave; harmonics nobody could hear would come back as false tones.</summary>
    static float[] Make(float[] harmonics, int octave)
    {
        var table = new float[Size + 1];
        float top = 27.5f * (1 << octave), highest = 0;
        for (int h = 0; h < harmonics.Length && (h == 0 || top * (h + 1) < 18000); h++)
            for (int i = 0; i <= Size; i++) table[i] += harmonics[h] * MathF.Sin(2 * MathF.PI * (h + 1) * i / Size);
        foreach (float value in table) highest = Math.Max(highest, Math.Abs(value));
        for (int i = 0; i <= Size; i++) table[i] /= highest;
        return table;
    }
}
