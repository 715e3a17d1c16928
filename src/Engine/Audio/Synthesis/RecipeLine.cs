/*
 * Wraps one element of a recipe so that a reader can take typed, checked settings from it by name.
 * Glide, Number and Flag look their settings up through Text, which notes each name asked for.
 * Finish then holds the element's settings against those names, so it belongs after the last
 * lookup.
 */
using System.Globalization;

namespace Engine;

/// <summary>
/// One element of a recipe. Whoever reads it asks for the settings that it knows and then calls <see cref="Finish"/>,
/// which refuses the others.
/// </summary>
sealed class RecipeLine(string file, Element element)
{
    readonly HashSet<string> known = [];

    public string Kind => element.Kind;
    public string Name => element.Name;
    /// <summary>
    /// Going through these again builds new lines with no names noted, so ask and finish the same
    /// object.
    /// </summary>
    public IEnumerable<RecipeLine> Children => element.Children.Select(child => new RecipeLine(file, child));

    public static IEnumerable<RecipeLine> Read(ResourceFile file) =>
        TreeFile.Read(file.File, file.ReadText()).Select(element => new RecipeLine(file.File, element));

    public ContentException Mistake(string message) => new(file, element.Line, message);

    public string? Text(string name)
    {
        // Noted even when the setting is absent, so that Finish does not refuse it and can list it
        // among the allowed ones.
        known.Add(name);
        foreach (var setting in element.Settings) if (setting.Name == name) return setting.Value;
        return null;
    }

    public Glide? Glide(string name) => Text(name) is not { } text ? null
        : Engine.Glide.TryParse(text, out var glide) ? glide
            : throw Mistake($"{name}={text} is neither a number, a pitch nor a glide such as 880>440");

    public float Number(string name, float otherwise, float lowest = 0, float highest = 1000)
    {
        if (Text(name) is not { } text) return otherwise;
        // Negating the range test also refuses NaN, which fails both comparisons; the bounds
        // themselves pass.
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value)
            || !(value >= lowest && value <= highest))
            throw Mistake($"{name}={text} is no number from {lowest} to {highest}");
        return value;
    }

    public bool Flag(string name, bool otherwise) => Text(name) is { } text ? TreeFile.Value<bool>(file, element.Line, text) : otherwise;

    /// <summary>Refuses settings that nobody asked for.</summary>
    public void Finish()
    {
        foreach (var setting in element.Settings)
            if (!known.Contains(setting.Name))
                throw Mistake($"{Kind} has no setting \"{setting.Name}\"; it has {string.Join(", ", known.Order())}");
    }
}
