namespace Engine;

/// <summary>The values that all content shares, such as colors and sizes; written in content/theme.tree, used as "$gold".</summary>
public static class Theme
{
    static Dictionary<string, string>? values;

    static Theme() => Resources.Refreshed += () => values = null;

    /// <summary>The value of this name.</summary>
    public static bool TryGet(string name, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? value) =>
        (values ??= Read()).TryGetValue(name, out value);

    /// <summary>A color of the theme, for code that colors things itself.</summary>
    public static Color Color(string name) =>
        TryGet(name, out string? text) && Engine.Color.TryParse(text, out var color) ? color : Engine.Color.White;

    static Dictionary<string, string> Read()
    {
        var read = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (Resources.FindFile("theme.tree") is { } file)
            foreach (var group in TreeFile.Read(file, File.ReadAllText(file)))
                foreach (var setting in group.Settings) read[setting.Name] = setting.Value;
        return read;
    }
}
