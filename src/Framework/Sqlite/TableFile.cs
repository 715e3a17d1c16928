using System.Globalization;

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

    readonly TableFormulas _formulas;

    public TableFile(string path, string text, TableFormulas formulas)
    {
        _formulas = formulas;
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

    static List<TableColumn> ReadHead(TableLines lines)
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

    List<object?[]> ReadRows(TableLines lines)
    {
        var rows = new List<object?[]>();
        var keyColumns = Enumerable.Range(0, Columns.Count).Where(i => Columns[i].IsKey).ToArray();
        var written = Enumerable.Range(0, Columns.Count).Where(i => Columns[i].Formula is null).ToArray();
        var lineOfKey = new Dictionary<string, int>();
        while (lines.Next())
        {
            if (lines.Cells.Count != written.Length)
                throw lines.Fault($"The row has {lines.Cells.Count} cells, but there are {written.Length} columns");
            var formulas = Columns.Select(column => column.Formula).ToArray();
            var cells = new TableCell[Columns.Count];
            Array.Fill(cells, new TableCell("", false));
            for (var i = 0; i < written.Length; i++)
            {
                var cell = cells[written[i]] = lines.Cells[i];
                if (!cell.IsQuoted && cell.Text.StartsWith('='))
                    formulas[written[i]] = cell.Text[1..];
            }

            foreach (var row in WithoutRanges(cells, 0))
            {
                rows.Add(ReadRow(lines, formulas, row));
                if (keyColumns.Length == 0)
                    continue;
                var key = string.Join(" | ", keyColumns.Select(i => rows[^1][i]));
                if (!lineOfKey.TryAdd(key, lines.Number))
                    throw lines.Fault($"The key {key} is already used in line {lineOfKey[key]}");
            }
        }
        return rows;
    }

    object?[] ReadRow(TableLines lines, string?[] formulas, TableCell[] cells)
    {
        if (formulas.Any(formula => formula is not null) && _formulas.Fill(Columns, formulas, cells, out var fault) is >= 0 and var mistaken)
            throw lines.Fault($"Column {Columns[mistaken].Name}: {fault}");
        var row = new object?[cells.Length];
        for (var i = 0; i < row.Length; i++)
        {
            if (!Columns[i].TryRead(cells[i], out row[i]))
                throw lines.Fault($"\"{cells[i].Text}\" in column {Columns[i].Name} is no {Columns[i].Type}");
        }
        return row;
    }

    // "1..20" in a column of whole numbers stands for twenty rows.
    IEnumerable<TableCell[]> WithoutRanges(TableCell[] cells, int from)
    {
        for (var i = from; i < cells.Length; i++)
        {
            if (Columns[i].Type != "int" || cells[i].Text.Split("..") is not [var first, var last]
                || !int.TryParse(first, out var low) || !int.TryParse(last, out var high))
                continue;
            for (var number = low; number <= high; number++)
            {
                var row = cells.ToArray();
                row[i] = new TableCell(number.ToString(CultureInfo.InvariantCulture), false);
                foreach (var further in WithoutRanges(row, i + 1))
                    yield return further;
            }
            yield break;
        }
        yield return cells.ToArray();
    }
}

/// <summary>A mistake in a table file, with its place.</summary>
public sealed class TableFileException(string path, int line, string fault) : Exception($"{path}({line}): {fault}");
