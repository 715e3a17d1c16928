using System.Numerics;

namespace Engine;

/// <summary>How loud people hear something, in decibels below full scale, as broadcasters measure it (K-weighting).</summary>
public static class Loudness
{
    const int Stretch = Stereo.Rate / 50, Heard = 10; // the ear gathers sound for a fifth of a second

    /// <param name="sound">Left and right samples in turn.</param>
    /// <param name="asWhole">Whether all of it counts, rather than only its loudest fifth of a second.</param>
    public static float Of(ReadOnlySpan<float> sound, bool asWhole)
    {
        var track = new Stereo(sound.Length / 2);
        for (int i = 0; i < track.Length; i++)
        {
            track.Left[i] = sound[2 * i];
            track.Right[i] = sound[2 * i + 1];
        }
        return Of(track, asWhole);
    }

    /// <param name="asWhole">Whether all of it counts, rather than only its loudest fifth of a second.</param>
    internal static float Of(Stereo track, bool asWhole)
    {
        float[] power = Powers(track);
        float most = 0, sum = 0;
        for (int i = 0; i < power.Length; i++)
        {
            sum += power[i];
            if (i >= Heard && !asWhole) sum -= power[i - Heard];
            most = Math.Max(most, sum);
        }
        return 10 * MathF.Log10(Math.Max(most / (Stretch * (asWhole ? power.Length : Heard)), 1e-12f)) - 0.7f;
    }

    /// <summary>The power of each short stretch, left and right together, once it has passed through the head and the ear.</summary>
    static float[] Powers(Stereo track)
    {
        var power = new float[(track.Length + Stretch - 1) / Stretch];
        var head = new Weighting(1.5308412f, -2.6509799f, 1.1690790f, -1.6636551f, 0.7125954f);
        var ear = new Weighting(1, -2, 1, -1.9891697f, 0.9891990f);
        for (int i = 0; i < track.Length; i++)
        {
            Vector2 heard = ear.Next(head.Next(new(track.Left[i], track.Right[i])));
            power[i / Stretch] += Vector2.Dot(heard, heard);
        }
        return power;
    }

    /// <summary>A filter of the second order for both sides at once.</summary>
    struct Weighting(float now, float last, float before, float lastOut, float beforeOut)
    {
        Vector2 next, later;

        public Vector2 Next(Vector2 input)
        {
            Vector2 output = now * input + next;
            next = last * input - lastOut * output + later;
            later = before * input - beforeOut * output;
            return output;
        }
    }
}
