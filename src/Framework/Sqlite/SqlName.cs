namespace OrvPlugin.Data.SQLite;

/// <summary>Names of tables and columns can't be bound like values, so they are checked before they enter a statement.</summary>
internal static class SqlName
{
    /// <summary>Letters of any script, digits and underscores.</summary>
    public static bool IsValid(string name) =>
        name.Length > 0 && name.All(character => char.IsLetterOrDigit(character) || character == '_');

    public static string Quote(string name) => IsValid(name)
        ? $"[{name}]"
        : throw new ArgumentException($"\"{name}\" can't be the name of a table or column", nameof(name));

    public static string QuoteAll(IEnumerable<string> names) => string.Join(", ", names.Select(Quote));
}
