using Engine;

namespace OrvPlugin.UI;

/// <summary>
/// Paths of the content by the names that game data, scripts and servers use for them (*.names): a line holds a path
/// and then its names.
/// </summary>
public sealed class NameTable
{
    readonly Dictionary<string, string> paths = [];

    static NameTable() => Resources.DefineKind(".names", static file => new NameTable(file));

    NameTable(ResourceFile file)
    {
        int line = 0;
        foreach (string text in File.ReadLines(file.File))
        {
            line++;
            if (text.StartsWith('#')) continue;
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 1) throw new ContentException(file.File, line, $"{words[0]} has no name");
            for (int i = 1; i < words.Length; i++)
                if (!paths.TryAdd(words[i], words[0])) throw new ContentException(file.File, line, $"{words[i]} has a path already");
        }
    }

    public IReadOnlyDictionary<string, string> Paths => paths;

    /// <summary>The path of a name, or null.</summary>
    public string? Find(string name) => paths.GetValueOrDefault(name);
}
