namespace Engine;

/// <summary>Takes away what lies above or below a pitch, which may glide.</summary>
struct Filter
{
    const int Stride = 32; // samples between two looks at the gliding pitch
    float first, second;

    enum Kind { Low, High, Band }

    public void Low(Span<float> sound, ReadOnlySpan<float> pitch, float resonance) => Run(sound, pitch, resonance, Kind.Low);
    public void High(Span<float> sound, ReadOnlySpan<float> pitch, float resonance) => Run(sound, pitch, resonance, Kind.High);
    public void Band(Span<float> sound, ReadOnlySpan<float> pitch, float resonance) => Run(sound, pitch, resonance, Kind.Band);

    // A state variable filter in the trapezoidal form, which stays stable while its pitch moves.
    void Run(Span<float> sound, ReadOnlySpan<float> pitch, float resonance, Kind kind)
    {
        float damping = 1.4142f / (1 + 6 * resonance);
        float set = 0, g = 0, a = 0;
        for (int start = 0; start < sound.Length; start += Stride)
        {
            if (set != pitch[start])
            {
                set = pitch[start];
                g = MathF.Tan(MathF.PI * Math.Clamp(set, 10, 20000) / Stereo.Rate);
                a = 1 / (1 + g * (g + damping));
            }
            foreach (ref float sample in sound.Slice(start, Math.Min(Stride, sound.Length - start)))
            {
                float input = sample, high = input - second, band = a * (first + g * high), low = second + g * band;
                first = 2 * band - first;
                second = 2 * low - second;
                sample = kind switch
                {
                    Kind.Low => low,
                    Kind.Band => band * damping,
                    _ => input - damping * band - low,
                };
            }
        }
    }
}
