using System.Globalization;
using System.Text;
using NLua;

namespace OrvPlugin.Data.SQLite;

/// <summary>
/// Reckons the computed cells of tables. Formulas are Lua: they see the row's other columns by name, the functions of
/// the curves files, and the rows of other tables.
/// </summary>
internal sealed class TableFormulas : IDisposable
{
    readonly NLua.Lua lua = new();
    readonly LuaFunction publish, compile;
    readonly Dictionary<string, LuaFunction> compiled = [];

    /// <summary>Reads the files of curves.</summary>
    public TableFormulas(IEnumerable<string> curvesPaths)
    {
        lua.State.Encoding = Encoding.UTF8;
        using var script = new StreamReader(typeof(TableFormulas).Assembly.GetManifestResourceStream("TableFormulas.lua")!);
        (publish, compile) = lua.DoString(script.ReadToEnd(), "TableFormulas.lua") is [LuaFunction first, LuaFunction second]
            ? (first, second) : throw new InvalidDataException("TableFormulas.lua gives no functions");
        foreach (var path in curvesPaths) ReadCurves(path);
    }

    void ReadCurves(string curvesPath)
    {
        try
        {
            lua.DoString(File.ReadAllBytes(curvesPath), "=" + Path.GetFileName(curvesPath));
        }
        catch (NLua.Exceptions.LuaException fault)
        {
            var parts = (fault.Source + fault.Message).Split(':', 3);
            throw parts.Length == 3 && int.TryParse(parts[1], out var line)
                ? new TableFileException(curvesPath, line, parts[2].Trim()) : new TableFileException(curvesPath, 1, fault.Message);
        }
    }

    public void Dispose() => lua.Dispose();

    /// <summary>Lets formulas of further tables see this one.</summary>
    public void Publish(TableFile table)
    {
        var add = (LuaFunction)publish.Call(table.Name, table.Columns.Select(column => column.Name).ToArray())[0];
        foreach (var row in table.Rows) add.Call(row);
    }

    /// <summary>Fills the cells that have a formula. Gives the column of a mistake, or -1.</summary>
    public int Fill(IReadOnlyList<TableColumn> columns, string?[] formulas, TableCell[] cells, out string fault)
    {
        var text = TextOf(columns, formulas);
        if (!compiled.TryGetValue(text, out var function))
            compiled[text] = function = (LuaFunction)compile.Call(text)[0];
        var results = function.Call([.. cells.Select((cell, i) => formulas[i] is null ? ValueOf(columns[i], cell) : null)]);
        fault = "";
        if (results[0] is false)
        {
            fault = results[2]?.ToString() ?? "";
            return Math.Clamp(Convert.ToInt32(results[1]) - 1, 0, columns.Count - 1);
        }
        for (var i = 0; i < cells.Length; i++)
            if (formulas[i] is not null) cells[i] = CellOf(columns[i], i + 1 < results.Length ? results[i + 1] : null);
        return -1;
    }

    // All columns are local names; the first line declares them, so that a line's number is that of its column.
    static string TextOf(IReadOnlyList<TableColumn> columns, string?[] formulas)
    {
        var names = string.Join(", ", columns.Select(column => column.Name));
        var text = new StringBuilder($"local {names} = ...; ");
        for (var i = 0; i < formulas.Length; i++)
            text.Append(formulas[i] is { } formula ? $"{columns[i].Name} = {formula}\n" : "\n");
        return text.Append($"return {names}").ToString();
    }

    static object? ValueOf(TableColumn column, TableCell cell) => column.TryRead(cell, out var value) ? value : null;

    static TableCell CellOf(TableColumn column, object? result) => result switch
    {
        null => new("", false),
        double number when column.Type is "int" or "long" => new(Math.Round(number).ToString("0", CultureInfo.InvariantCulture), false),
        bool flag => new(flag ? "true" : "false", false),
        string text => new(text, true),
        _ => new(Convert.ToString(result, CultureInfo.InvariantCulture)!, false),
    };
}
