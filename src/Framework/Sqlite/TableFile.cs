namespace OrvPlugin.Data.SQLite;

/// <summary>
/// One table of game data as people write it. The first line names the columns, each further one is a row;
/// content/tables/README.md describes the format.
/// </summary>
internal sealed class TableFile
{
    public string Name { get; }
    public IReadOnlyList<TableColumn> Columns { get; }
    public IReadOnlyList<object?[]> Rows { get; }

    public TableFile(string path, string text)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        if (!SqlName.IsValid(Name))
            throw new TableFileException(path, 1, $"\"{Name}\" can't be the name of a table");

        // Some editors put a byte-order mark in front.
        var lines = new TableLines(path, text.TrimStart((char)0xFEFF));
        if (!lines.Next())
            throw new TableFileException(path, 1, "The head with the names and types of the columns is missing");
        Columns = ReadHead(lines);
        Rows = ReadRows(lines);
    }

    private static List<TableColumn> ReadHead(TableLines lines)
    {
        var columns = new List<TableColumn>();
        foreach (var cell in lines.Cells)
        {
            if (!TableColumn.TryParse(cell.Text, out var column, out var fault))
                throw lines.Fault(fault);
            if (columns.Any(earlier => earlier.Name.Equals(column.Name, StringComparison.OrdinalIgnoreCase)))
                throw lines.Fault($"There are two columns named \"{column.Name}\"");
            columns.Add(column);
        }
        return columns;
    }

    private List<object?[]> ReadRows(TableLines lines)
    {
        var rows = new List<object?[]>();
        var keyColumns = Enumerable.Range(0, Columns.Count).Where(i => Columns[i].IsKey).ToArray();
        var lineOfKey = new Dictionary<string, int>();
        while (lines.Next())
        {
            if (lines.Cells.Count != Columns.Count)
                throw lines.Fault($"The row has {lines.Cells.Count} cells, but there are {Columns.Count} columns");
            var row = new object?[Columns.Count];
            for (var i = 0; i < row.Length; i++)
            {
                if (!Columns[i].TryRead(lines.Cells[i], out row[i]))
                    throw lines.Fault($"\"{lines.Cells[i].Text}\" in column {Columns[i].Name} is no {Columns[i].Type}");
            }
            rows.Add(row);

            if (keyColumns.Length == 0)
                continue;
            var key = string.Join(" | ", keyColumns.Select(i => row[i]));
            if (!lineOfKey.TryAdd(key, lines.Number))
                throw lines.Fault($"The key {key} is already used in line {lineOfKey[key]}");
        }
        return rows;
    }
}

/// <summary>A mistake in a table file, with its place.</summary>
public sealed class TableFileException(string path, int line, string fault) : Exception($"{path}({line}): {fault}");
