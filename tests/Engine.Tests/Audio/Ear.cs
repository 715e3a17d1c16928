namespace Engine.Tests.Audio;

/// <summary>Makes sounds from recipes written in a test, and measures them.</summary>
static class Ear
{
    public const int Rate = 44100;

    public static Sound? Make(string recipe, string ending = ".sound")
    {
        string folder = Directory.CreateTempSubdirectory("sounds").FullName, name = Path.GetFileName(folder);
        File.WriteAllText(Path.Combine(folder, name + ending), recipe.ReplaceLineEndings("\n"));
        Resources.AddFolder(folder);
        try { return Resources.Load<Sound>(name); }
        finally { Directory.Delete(folder, true); }
    }

    /// <summary>The pitch in hertz that a tenth of a second has, by the distance at which it repeats itself.</summary>
    public static double PitchAt(short[] samples, double seconds, double lowest = 150, double highest = 1500)
    {
        int start = (int)(seconds * Rate), length = Rate / 10, longest = (int)(Rate / lowest), shortest = (int)(Rate / highest);
        double Likeness(int shift)
        {
            double sum = 0;
            for (int i = start; i < start + length; i++) sum += (double)samples[2 * i] * samples[2 * (i + shift)];
            return sum;
        }
        double[] likeness = [.. Enumerable.Range(0, longest + 2).Select(shift => shift < shortest - 1 ? 0 : Likeness(shift))];
        double most = likeness[shortest..].Max();
        int best = shortest; // the first high peak; later ones are octaves below
        while (likeness[best] < 0.9 * most || likeness[best] < likeness[best + 1] || likeness[best] < likeness[best - 1]) best++;
        double before = likeness[best - 1], here = likeness[best], after = likeness[best + 1];
        return Rate / (best + (before - after) / (2 * (before - 2 * here + after)));
    }

    public static double Loudness(ReadOnlySpan<short> samples)
    {
        double sum = 0;
        foreach (short sample in samples) sum += (double)sample * sample;
        return Math.Sqrt(sum / samples.Length) / 32768;
    }

    /// <summary>Takes away what a small loudspeaker can't sound: 24 decibels for each octave below.</summary>
    public static void CutBelow(float[] samples, float hertz)
    {
        for (int side = 0; side < 2; side++)
            for (int pass = 0; pass < 2; pass++)
                CutOnce(samples, side, hertz);
    }

    // A second order high pass, as Butterworth has it.
    static void CutOnce(float[] samples, int side, float hertz)
    {
        double w = 2 * Math.PI * hertz / Rate, alpha = Math.Sin(w) / Math.Sqrt(2), scale = 1 / (1 + alpha), cos = Math.Cos(w);
        double first = (1 + cos) / 2 * scale, lastOut = -2 * cos * scale, beforeOut = (1 - alpha) * scale;
        double x1 = 0, x2 = 0, y1 = 0, y2 = 0;
        for (int i = side; i < samples.Length; i += 2)
        {
            double x = samples[i], y = first * (x - 2 * x1 + x2) - lastOut * y1 - beforeOut * y2;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            samples[i] = (float)y;
        }
    }
}
