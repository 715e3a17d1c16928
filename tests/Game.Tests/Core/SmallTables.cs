using OrvPlugin.Data.SQLite;

namespace Game.Tests.Core;

/// <summary>
/// Game data for a test: all tables with their shipped columns, and a few rows that name only the cells that matter:
/// <c>Add("HeroLevel", "Level=1 Exp=100", "Level=2 Exp=250")</c>. Of a cell that is named twice the last one counts.
/// </summary>
sealed class SmallTables
{
    static readonly (string Key, int Value)[] alwaysRead = [("Version", 0), ("DaytimeLine", 0)];

    static string Shipped => DataFolder.Content + "/tables";

    readonly Dictionary<string, List<string>> tables = TablePacker.FilesIn(Shipped)
        .Where(file => Path.GetFileNameWithoutExtension(file) == TablePacker.NameOf(file))
        .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => new List<string> { ReadHead(file) });

    public SmallTables Add(string table, params string[] rows)
    {
        var columns = tables[table][0].Split(" | ").Select(column => column.Split(':')).ToArray();
        foreach (string row in rows)
        {
            var cells = new Dictionary<string, string>();
            foreach (string cell in row.Split(' ', StringSplitOptions.RemoveEmptyEntries))
                cells[cell[..cell.IndexOf('=')]] = cell[(cell.IndexOf('=') + 1)..];
            tables[table].Add(string.Join(" | ",
                columns.Select(column => cells.Remove(column[0], out string? cell) ? cell : Default(column[1]))));
            if (cells.Count > 0) throw new ArgumentException($"{table} has no column {string.Join(", ", cells.Keys)}");
        }
        return this;
    }

    /// <summary>Takes a shipped table as it is.</summary>
    public SmallTables AddShipped(string table)
    {
        foreach (string file in TablePacker.FilesIn(Shipped).Where(file => TablePacker.NameOf(file) == table))
            tables[Path.GetFileNameWithoutExtension(file)] = [.. File.ReadLines(file)];
        return this;
    }

    public void Write(string folder)
    {
        foreach (var (key, value) in alwaysRead)
            if (!tables["Misc"].Exists(row => row.Split('|')[0].Trim() == key)) Add("Misc", $"Key={key} Value={value}");
        foreach (var (name, lines) in tables) File.WriteAllLines($"{folder}/{name}.table", lines);
    }

    static string Default(string type) => type.Contains('?') ? "" : type.Split(' ')[0] switch { "text" => "", "bool" => "false", _ => "0" };

    static string ReadHead(string file)
    {
        string head = "";
        foreach (string line in File.ReadLines(file).SkipWhile(line => line.StartsWith('#') || line.Length == 0))
        {
            if (head.Length > 0 && !line.TrimStart().StartsWith('|')) break;
            head += line.Length > 0 && head.Length > 0 ? " " + line.Trim() : line.Trim();
        }
        return string.Join(" | ", head.Split(" | ").Select(column => column.Split(" = ")[0])); // tests write reckoned cells out
    }
}
