using System.Globalization;

namespace Engine;

/// <summary>
/// One line of a recipe: a kind, free words, and settings as name=value. Whoever reads it asks for the settings that
/// it knows and then calls <see cref="Finish"/>, which refuses the others.
/// </summary>
sealed class RecipeLine(string file, int number, string text)
{
    readonly string[] parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
    readonly HashSet<string> known = [];

    public string Kind => parts[0];
    public int LineNumber => number;

    /// <summary>What stands behind the kind without being a setting.</summary>
    public IEnumerable<string> Words => parts.Skip(1).Where(p => !p.Contains('='));

    /// <summary>Everything behind the kind.</summary>
    public string Rest => text.Trim()[Kind.Length..];

    public ContentException Mistake(string message) => new(file, number, message);

    public string? Text(string name)
    {
        known.Add(name);
        foreach (string part in parts)
            if (part.Length > name.Length && part[name.Length] == '=' && part.StartsWith(name, StringComparison.Ordinal)) return part[(name.Length + 1)..];
        return null;
    }

    public Curve? Curve(string name) => Text(name) is not { } text ? null
        : Engine.Curve.TryParse(text, out var curve) ? curve : throw Mistake($"{name}={text} is neither a number, a pitch nor a glide such as 880>440");

    public float Number(string name, float otherwise, float lowest = 0, float highest = 1000)
    {
        if (Text(name) is not { } text) return otherwise;
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) || !(value >= lowest && value <= highest))
            throw Mistake($"{name}={text} is no number from {lowest} to {highest}");
        return value;
    }

    public bool Flag(string name, bool otherwise) => Text(name) switch
    {
        null => otherwise,
        "yes" => true,
        "no" => false,
        var text => throw Mistake($"{name}={text} is neither yes nor no"),
    };

    /// <summary>Refuses settings that nobody asked for.</summary>
    public void Finish()
    {
        foreach (string part in parts)
            if (part.IndexOf('=') is > 0 and var length && !known.Contains(part[..length]))
                throw Mistake($"{Kind} has no setting \"{part[..length]}\"; it has {string.Join(", ", known.Order())}");
    }

    /// <summary>The lines of a file without comments ("# ...") and empty ones.</summary>
    public static IEnumerable<RecipeLine> Read(ResourceFile file)
    {
        int number = 0;
        foreach (string raw in file.ReadText().Split('\n'))
        {
            number++;
            string line = raw.TrimEnd('\r').Replace('\t', ' ');
            int comment = line.StartsWith('#') ? 0 : line.IndexOf(" #", StringComparison.Ordinal); // C#5 is no comment
            if (comment >= 0) line = line[..comment];
            if (line.Trim().Length > 0) yield return new(file.File, number, line);
        }
    }
}
