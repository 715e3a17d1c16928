namespace Engine;

/// <summary>Brings finished tracks to the same loudness, so that recipes needn't care.</summary>
static class Mastering
{
    const float Ceiling = 0.89f; // one decibel below full scale

    /// <summary>Sets the loudness of the loudest stretch, in decibels below full scale, rounds off peaks and packs it.</summary>
    public static short[] Finish(Stereo track, float loudness)
    {
        float gain = MathF.Pow(10, loudness / 20) / Math.Max(1e-6f, LoudestStretch(track));
        var packed = new short[track.Length * 2];
        for (int i = 0; i < track.Length; i++)
        {
            packed[2 * i] = (short)(32767 * Soften(track.Left[i] * gain));
            packed[2 * i + 1] = (short)(32767 * Soften(track.Right[i] * gain));
        }
        return packed;
    }

    /// <summary>Leaves quiet parts as they are and bends loud ones below the ceiling.</summary>
    public static float Soften(float sample)
    {
        const float knee = 0.6f, room = Ceiling - knee;
        float size = Math.Abs(sample);
        if (size <= knee) return sample;
        float over = (size - knee) / room;
        return MathF.CopySign(knee + room * (over / (1 + over)), sample);
    }

    /// <summary>The effective value of the loudest tenth of a second, with deep sound counted less, as the ear does.</summary>
    static float LoudestStretch(Stereo track)
    {
        int stretch = Stereo.Rate / 10;
        float loudest = 0, slow = 0, follow = 2 * MathF.PI * 150 / Stereo.Rate;
        for (int start = 0; start < track.Length; start += stretch)
        {
            float power = 0;
            int end = Math.Min(start + stretch, track.Length);
            for (int i = start; i < end; i++)
            {
                float middle = (track.Left[i] + track.Right[i]) * 0.5f;
                slow += (middle - slow) * follow;
                float heard = middle - 0.7f * slow;
                power += heard * heard;
            }
            loudest = Math.Max(loudest, power / stretch);
        }
        return MathF.Sqrt(loudest);
    }
}
