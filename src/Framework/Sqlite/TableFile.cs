/*
 * Builds a table in memory from one first file and any further ones. The constructor fixes the
 * name and columns, then it and Add both send their lines through ReadRows. There each line's
 * cells are put in the order of Columns, ranges are spread into several rows, formulas are filled
 * in, and the texts become typed values. The rows and the places of their keys gather over all
 * files, so a key must be unique in the whole table. Mistakes end the reading with a
 * TableFileException that names the file and line.
 */
using System.Globalization;

namespace OrvPlugin.Data.SQLite;

/// <summary>
/// One table of game data as people write it. The first line names the columns, each further one is a row;
/// content/tables/README.md describes the format. Further files may add rows.
/// </summary>
internal sealed class TableFile
{
    public string Name { get; }
    public IReadOnlyList<TableColumn> Columns { get; }
    public IReadOnlyList<object?[]> Rows => rows;

    readonly TableFormulas reckoner;
    readonly List<object?[]> rows = [];
    readonly Dictionary<string, (string Path, int Line)> placeOfKey = [];

    public TableFile(string path, string text, TableFormulas formulas)
    {
        reckoner = formulas;
        // Only the last ending is cut off, so "Misc.Pet.table" gives "Misc.Pet", which the check
        // refuses for its dot. Such a file can only come in through Add.
        Name = Path.GetFileNameWithoutExtension(path);
        if (!SqlName.IsValid(Name)) throw new TableFileException(path, 1, $"\"{Name}\" can't be the name of a table");

        var lines = AtHead(path, text);
        // ReadRows and the methods below it use the property Columns, so it must be set before any
        // row is read.
        Columns = ReadHead(lines);
        ReadRows(path, lines, Columns);
    }

    /// <summary>
    /// Adds the rows of a further file. Columns that its head leaves out are reckoned as in the first file, or stay empty.
    /// </summary>
    public void Add(string path, string text)
    {
        var lines = AtHead(path, text);
        var head = ReadHead(lines);
        // Only name and type have to match. Whether a column is nullable or a key is taken from
        // the first file, whatever this head says, but a formula in this head counts for this
        // file's rows.
        if (head.Find(named => !Columns.Any(column => column.Name == named.Name && column.Type == named.Type)) is { } stranger)
            throw lines.Fault($"{Name} has no column {stranger.Name}:{stranger.Type}");
        ReadRows(path, lines, head);
    }

    static TableLines AtHead(string path, string text)
    {
        // Some editors put a byte-order mark in front.
        var lines = new TableLines(path, text.TrimStart((char)0xFEFF));
        return lines.Next() ? lines : throw new TableFileException(path, 1, "The head with the names and types of the columns is missing");
    }

    static List<TableColumn> ReadHead(TableLines lines)
    {
        var columns = new List<TableColumn>();
        foreach (var cell in lines.Cells)
        {
            if (!TableColumn.TryParse(cell.Text, out var column, out var fault)) throw lines.Fault(fault);
            // SQLite doesn't tell column names apart by case, so "Id" beside "ID" would make
            // CREATE TABLE fail.
            if (columns.Any(earlier => earlier.Name.Equals(column.Name, StringComparison.OrdinalIgnoreCase)))
                throw lines.Fault($"There are two columns named \"{column.Name}\"");
            columns.Add(column);
        }
        return columns;
    }

    void ReadRows(string path, TableLines lines, IReadOnlyList<TableColumn> head)
    {
        var names = Columns.Select(column => column.Name).ToList();
        // Positions in Columns that a line's cells belong to, in the order of this head. With
        // "ID:int key | Level:int | Price:int = Level * 10" they are 0 and 1, and a line has two
        // cells.
        var written = head.Where(column => column.Formula is null).Select(column => names.IndexOf(column.Name)).ToArray();
        // A column named in this head follows this head, even if that means no formula; one left
        // out keeps the formula of the first file.
        var reckoned = Columns.Select(column => (head.FirstOrDefault(named => named.Name == column.Name) ?? column).Formula).ToArray();
        while (lines.Next())
        {
            if (lines.Cells.Count != written.Length)
                throw lines.Fault($"The row has {lines.Cells.Count} cells, but there are {written.Length} columns");
            // Copied for each line, because a cell such as "=Level * 2" replaces the formula for
            // that line alone.
            var formulas = reckoned.ToArray();
            var cells = new TableCell[Columns.Count];
            // A default TableCell would have a null Text, on which IsEmpty and the search for
            // ranges would throw.
            Array.Fill(cells, new TableCell("", false));
            for (var i = 0; i < written.Length; i++)
            {
                var cell = cells[written[i]] = lines.Cells[i];
                if (!cell.IsQuoted && cell.Text.StartsWith('=')) formulas[written[i]] = cell.Text[1..];
            }
            foreach (var row in WithoutRanges(cells, 0)) Keep(path, lines, ReadRow(lines, formulas, cells, row));
        }
    }

    void Keep(string path, TableLines lines, object?[] row)
    {
        rows.Add(row);
        if (!Columns.Any(column => column.IsKey)) return;
        // Key columns 7 and 2 give "7 | 2". Each row made from a range is checked on its own,
        // though all of them share one line number.
        var key = string.Join(" | ", row.Where((_, i) => Columns[i].IsKey));
        if (placeOfKey.TryAdd(key, (path, lines.Number))) return;
        var first = placeOfKey[key];
        var elsewhere = first.Path == path ? "" : $" of {Path.GetFileName(first.Path)}";
        throw lines.Fault($"The key {key} is already used in line {first.Line}{elsewhere}");
    }

    /// <param name="written">The cells of the line, which stands for several rows where it has ranges.</param>
    object?[] ReadRow(TableLines lines, string?[] formulas, TableCell[] written, TableCell[] cells)
    {
        if (formulas.Any(formula => formula is not null))
        {
            // Fill writes its results into cells as text, so the loop below checks written and
            // reckoned values alike.
            int mistaken = reckoner.Fill(Columns, formulas, cells, out var fault);
            if (mistaken >= 0) throw lines.Fault($"Column {Columns[mistaken].Name}{WhichRow()}: {fault}");
        }
        var row = new object?[cells.Length];
        for (var i = 0; i < row.Length; i++)
        {
            if (!Columns[i].TryRead(cells[i], out row[i]))
                throw lines.Fault($"\"{cells[i].Text}\" in column {Columns[i].Name}{WhichRow()} is no {Columns[i].Type}");
        }
        return row;

        string WhichRow()
        {
            // A cell without a formula differs from the written one only where a range was
            // replaced, so for the third row of "1..20" in ID this gives " (ID 3)".
            var ofRanges = Enumerable.Range(0, cells.Length).Where(i => formulas[i] is null && cells[i].Text != written[i].Text);
            var numbers = string.Join(", ", ofRanges.Select(i => $"{Columns[i].Name} {cells[i].Text}"));
            return numbers.Length > 0 ? $" ({numbers})" : "";
        }
    }

    // "1..20" in a column of whole numbers stands for twenty rows.
    IEnumerable<TableCell[]> WithoutRanges(TableCell[] cells, int from)
    {
        for (var i = from; i < cells.Length; i++)
        {
            if (Columns[i].Type != "int" || cells[i].Text.Split("..") is not [var first, var last]
                || !int.TryParse(first, out var low) || !int.TryParse(last, out var high))
                continue;
            // Ranges further right are spread by the recursion and vary fastest: "1..3" and "1..2"
            // in two columns make six rows, beginning 1 1, 1 2, 2 1.
            for (var number = low; number <= high; number++)
            {
                var row = cells.ToArray();
                row[i] = new TableCell(number.ToString(CultureInfo.InvariantCulture), false);
                foreach (var further in WithoutRanges(row, i + 1)) yield return further;
            }
            // The recursion has already dealt with the later columns; going on would also yield
            // the row with its range unreplaced.
            yield break;
        }
        // A copy, because Fill changes the row while WhichRow still compares it with the written
        // cells.
        yield return cells.ToArray();
    }
}

/// <summary>A mistake in a table file, with its place.</summary>
public sealed class TableFileException(string path, int line, string fault) : Exception($"{path}({line}): {fault}");
