using System.Globalization;

namespace Engine;

/// <summary>
/// Colors that follow each other at even distances, written "#fff #ffb050 #a02010". A factor after a color makes a darker shade
/// of it, or above 1 a lighter one: "#ffb050*1.6 #ffb050 #ffb050*0.4".
/// </summary>
public sealed class Ramp
{
    const int Steps = 32;
    readonly Color[] steps = new Color[Steps + 1];
    readonly string text;

    public Ramp(params Color[] colors) : this(string.Join(' ', colors), colors) { }

    Ramp(string text, Color[] colors)
    {
        if (colors.Length == 0) throw new FormatException("a ramp needs a color");
        this.text = text;
        for (int i = 0; i <= Steps; i++)
        {
            float place = i / (float)Steps * (colors.Length - 1);
            int before = Math.Min((int)place, colors.Length - 1);
            steps[i] = Color.Mix(colors[before], colors[Math.Min(before + 1, colors.Length - 1)], place - before);
        }
    }

    public static Ramp White { get; } = new(Color.White);

    /// <summary>Its color at a place from 0 to 1.</summary>
    public Color At(float place) => steps[(int)(Math.Clamp(place, 0, 1) * Steps + 0.5f)];

    /// <summary>Reads a ramp from its text; a text that isn't one throws a <see cref="FormatException"/>.</summary>
    public static Ramp Parse(string text) => new(text, [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ParseColor)]);

    public override string ToString() => text;

    static Color ParseColor(string word)
    {
        string[] parts = word.Split('*');
        float factor = 1;
        if (parts.Length > 2 || !Color.TryParse(parts[0], out var color)
            || parts.Length == 2 && !float.TryParse(parts[1], CultureInfo.InvariantCulture, out factor))
            throw new FormatException($"\"{word}\" isn't a color such as #c79a4b or #c79a4b*0.5");
        return factor <= 1 ? color.Shade(factor) : Color.Mix(color, Color.White.WithAlpha(color.A), Math.Min(1, factor - 1));
    }
}
