using System.Globalization;

namespace Engine;

/// <summary>A value that glides through points at even distances, as recipes write it: "880>440" or "0.2>1>0".</summary>
sealed class Glide(params float[] points)
{
    public float First => points[0];

    /// <summary>Fills a stretch of sound with the whole glide; steps are even to the ear.</summary>
    public void Fill(Span<float> values)
    {
        if (points.Length == 1)
        {
            values.Fill(points[0]);
            return;
        }
        int at = 0;
        for (int p = 1; p < points.Length; p++)
        {
            int end = (int)((long)values.Length * p / (points.Length - 1));
            float from = points[p - 1], to = points[p];
            bool even = from > 0 && to > 0;
            float factor = even ? MathF.Pow(to / from, 1f / Math.Max(1, end - at)) : 1,
                step = even ? 0 : (to - from) / Math.Max(1, end - at);
            for (float value = from; at < end; at++)
            {
                values[at] = value;
                value = value * factor + step;
            }
        }
    }

    /// <summary>Reads numbers, and pitches by name such as "A4" or "C#5".</summary>
    public static bool TryParse(string text, out Glide glide)
    {
        string[] parts = text.Split('>');
        var points = new float[parts.Length];
        glide = new(points);
        for (int i = 0; i < parts.Length; i++)
            if (!TryParsePoint(parts[i], out points[i])) return false;
        return true;
    }

    static bool TryParsePoint(string text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value)
            || Pitch.TryParse(text, out value);
}

/// <summary>Pitches in hertz.</summary>
static class Pitch
{
    // Semitones above C of the letters A to G.
    static readonly int[] letters = [9, 11, 0, 2, 4, 5, 7];

    /// <summary>Reads a pitch by its letter and octave: "A4" is 440 hertz.</summary>
    public static bool TryParse(string text, out float hertz)
    {
        hertz = 0;
        if (text.Length < 2 || text[0] is < 'A' or > 'G') return false;
        bool sharp = text[1] == '#';
        if (!int.TryParse(text.AsSpan(sharp ? 2 : 1), NumberStyles.None, CultureInfo.InvariantCulture, out int octave)
            || octave > 9) return false;
        hertz = Up(440, letters[text[0] - 'A'] + (sharp ? 1 : 0) - 9 + 12 * (octave - 4));
        return true;
    }

    /// <summary>A pitch some semitones higher.</summary>
    public static float Up(float hertz, float semitones) => hertz * MathF.Pow(2, semitones / 12);
}
