namespace Engine;

/// <summary>A stretch of sound while it is being made.</summary>
sealed class Stereo(int length)
{
    public const int Rate = 44100;

    public readonly float[] Left = new float[length], Right = new float[length];

    public int Length { get; private set; } = length;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    /// <summary>Mixes one voice in, placed from left (-1) to right (1).</summary>
    public void Add(ReadOnlySpan<float> voice, int start, float volume, float pan)
    {
        float angle = (Math.Clamp(pan, -1, 1) + 1) * MathF.PI / 4;
        float left = volume * MathF.Cos(angle), right = volume * MathF.Sin(angle);
        int from = Math.Max(0, -start), count = Math.Min(voice.Length, Length - start);
        if (count <= from) return;
        var l = Left.AsSpan(start + from, count - from);
        var r = Right.AsSpan(start + from, count - from);
        voice = voice[from..count];
        for (int i = 0; i < voice.Length; i++)
        {
            l[i] += voice[i] * left;
            r[i] += voice[i] * right;
        }
    }

    /// <summary>Cuts off the end that nobody hears any more, which may be half of a sound that rings in a room.</summary>
    public void CutSilence()
    {
        const float unheard = 0.001f;
        float quietest = 0;
        for (int i = 0; i < Length; i++) quietest = Math.Max(quietest, unheard * Math.Max(Math.Abs(Left[i]), Math.Abs(Right[i])));
        while (Length > 1 && Math.Abs(Left[Length - 1]) <= quietest && Math.Abs(Right[Length - 1]) <= quietest) Length--;
    }

    /// <summary>Cuts it to a length and lays what sounded beyond it over its beginning, so that it repeats without a seam.</summary>
    public void Fold(int loop)
    {
        for (int i = loop; i < Length; i++)
        {
            Left[i % loop] += Left[i];
            Right[i % loop] += Right[i];
        }
        Length = Math.Min(loop, Length);
    }
}
