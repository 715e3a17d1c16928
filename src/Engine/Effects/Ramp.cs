using System.Globalization;

namespace Engine;

/// <summary>
/// Colors that follow each other at even distances, written "#fff #ffb050 #a02010". A factor after a color makes a darker shade
/// of it, or above 1 a lighter one: "#ffb050*1.6 #ffb050 #ffb050*0.4". A place in front moves a color there: "#fff 0.1:#ffb050 #a02010".
/// </summary>
public sealed class Ramp
{
    const int Steps = 32;
    readonly Color[] steps = new Color[Steps + 1];
    readonly string text;

    public Ramp(params Color[] colors) : this(string.Join(' ', colors), [.. colors.Select(static color => ((float?)null, color))]) { }

    Ramp(string text, (float? Place, Color Color)[] keys)
    {
        if (keys.Length == 0) throw new FormatException("a ramp needs a color");
        this.text = text;
        float PlaceOf(int key) => keys[key].Place ?? key / MathF.Max(1, keys.Length - 1);
        for (int i = 0, before = 0; i <= Steps; i++)
        {
            float place = i / (float)Steps;
            while (before + 1 < keys.Length && PlaceOf(before + 1) <= place) before++;
            int after = Math.Min(before + 1, keys.Length - 1);
            float share = (place - PlaceOf(before)) / MathF.Max(1e-6f, PlaceOf(after) - PlaceOf(before));
            steps[i] = Color.Mix(keys[before].Color, keys[after].Color, Math.Clamp(share, 0, 1));
        }
    }

    public static Ramp White { get; } = new(Color.White);

    /// <summary>Its color at a place from 0 to 1.</summary>
    public Color At(float place) => steps[(int)(Math.Clamp(place, 0, 1) * Steps + 0.5f)];

    /// <summary>Reads a ramp from its text; a text that isn't one throws a <see cref="FormatException"/>.</summary>
    public static Ramp Parse(string text) => new(text, [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(ParseKey)]);

    public override string ToString() => text;

    static (float?, Color) ParseKey(string word) => word.Split(':') is [var place, var color]
        ? (float.Parse(place, CultureInfo.InvariantCulture), ParseColor(color))
        : (null, ParseColor(word));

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
