namespace Engine;

/// <summary>Brings finished tracks to the loudness that their recipes name.</summary>
static class Mastering
{
    const float Ceiling = 0.89f; // one decibel below full scale

    /// <summary>Sets the loudness, rounds off peaks and packs the track.</summary>
    /// <param name="asWhole">Whether all of it counts, as for music, or only its loudest stretch.</param>
    public static short[] Finish(Stereo track, float loudness, bool asWhole)
    {
        float gain = MathF.Pow(10, (loudness - Loudness.Of(track, asWhole)) / 20);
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
}
