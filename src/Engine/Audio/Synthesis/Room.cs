namespace Engine;

/// <summary>Echoes and the sound of a room, laid over a finished track.</summary>
static class Room
{
    const int Lines = 8; // delays that feed one another

    // Lengths without common divisors, so that the echoes never fall together.
    static readonly int[] lengths = [1117, 1361, 1583, 1801, 2053, 2311, 2539, 2803];

    /// <summary>Repeats the track a few times, each time softer, from side to side.</summary>
    public static void Echo(Stereo track, float seconds, float strength)
    {
        int delay = Math.Max(1, Stereo.Samples(seconds));
        for (int i = delay; i < track.Length; i++)
        {
            track.Left[i] += strength * track.Right[i - delay];
            track.Right[i] += strength * track.Left[i - delay] * 0.9f;
        }
    }

    /// <summary>Adds the echoes of a room.</summary>
    public static void Reverb(Stereo track, float size, float strength)
    {
        var lines = new float[Lines][];
        var gains = new float[Lines];
        for (int n = 0; n < Lines; n++)
        {
            lines[n] = new float[(int)(lengths[n] * (0.5f + size))];
            gains[n] = MathF.Pow(0.001f, lines[n].Length / (Stereo.Rate * SecondsToSilence(size)));
        }
        Span<int> places = stackalloc int[Lines];
        Span<float> heard = stackalloc float[Lines], dull = stackalloc float[Lines];
        places.Clear();
        dull.Clear();
        float wet = strength * 0.6f, damping = 0.35f;
        for (int i = 0; i < track.Length; i++)
        {
            float sum = 0;
            for (int n = 0; n < Lines; n++)
            {
                float echo = lines[n][places[n]];
                dull[n] += (echo - dull[n]) * (1 - damping);
                heard[n] = dull[n] * gains[n];
                sum += heard[n];
            }
            float left = track.Left[i], right = track.Right[i];
            sum *= 2f / Lines;
            for (int n = 0; n < Lines; n++)
            {
                lines[n][places[n]] = heard[n] - sum + ((n & 1) == 0 ? left : right);
                if (++places[n] == lines[n].Length) places[n] = 0;
            }
            track.Left[i] = left + wet * (heard[0] + heard[2] - heard[4] - heard[6]);
            track.Right[i] = right + wet * (heard[1] + heard[3] - heard[5] - heard[7]);
        }
    }

    /// <summary>How long a room of this size goes on sounding.</summary>
    public static float Ring(float size) => SecondsToSilence(size) * 0.8f;

    static float SecondsToSilence(float size) => 0.3f + 2.7f * size;
}
