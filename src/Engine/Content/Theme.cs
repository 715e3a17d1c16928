namespace Engine;

/// <summary>The values that all content shares, such as colors and sizes; written in content/theme.tree, used as "$gold".</summary>
public static class Theme
{
    static Dictionary<string, string> values = [];

    static Theme()
    {
        Renew();
        Resources.Refreshed += Renew;
    }

    public static IEnumerable<string> Names => values.Keys;

    /// <summary>The value of this name.</summary>
    public static bool TryGet(string name, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out string? value) =>
        values.TryGetValue(name, out value);

    /// <summary>Keeps the last good values when the file has a mistake, or no screen could be built.</summary>
    static void Renew()
    {
        try { values = Read(); }
        catch (Exception fault) when (fault is ContentException or IOException) { Log.Error($"[Content] {fault.Message}"); }
    }

    static Dictionary<string, string> Read()
    {
        var read = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        if (Resources.FindFile("theme.tree") is { } file)
            foreach (var group in TreeFile.Read(file, File.ReadAllText(file)))
                foreach (var setting in group.Settings) read[setting.Name] = setting.Value;
        return read;
    }
}
