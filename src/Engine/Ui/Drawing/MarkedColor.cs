namespace Engine;

/// <summary>The shade in which a text shows a color that its markup names.</summary>
static class MarkedColor
{
    const float MostOnPaper = 0.34f, LeastOnDark = 0.66f, Ink = 0.29f;

    /// <summary>
    /// Whoever names a color may know nothing of the ground. The text's other letters do: beside dark ones it is deepened and beside light
    /// ones lifted until it reads as they do. An ink beside light letters was chosen for paper and stays.
    /// </summary>
    public static Color Beside(Color letters, Color named)
    {
        float light = Lightness(named);
        if (Lightness(letters) < 0.5f) return light <= MostOnPaper ? named : named.Shade(MostOnPaper / light);
        return light is < Ink or >= LeastOnDark ? named
            : Color.Mix(named, Color.White.WithAlpha(named.A), (LeastOnDark - light) / (1 - light));
    }

    static float Lightness(Color color) => 0.3f * color.R + 0.59f * color.G + 0.11f * color.B;
}
