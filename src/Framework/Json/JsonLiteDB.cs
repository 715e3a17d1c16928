using OrvPlugin.Data.Json;

namespace OrvPlugin.Data.JsonLiteDB;

/// <summary>Small tables that come as one JSON document; each has the members "Columes" and "Values".</summary>
public sealed class JsonLiteDB
{
    Dictionary<string, Table> tables = [];

    /// <summary>The table of a name, or null.</summary>
    public Table? this[string name] => tables.GetValueOrDefault(name);

    public void Load(string json) =>
        Load(JObject.Parse(json) ?? throw new JsonException("The tables are not a JSON object"));

    /// <summary>Takes the place of all tables that were loaded before.</summary>
    public void Load(JObject json)
    {
        Reset();
        tables = json.Keys.ToDictionary(name => name, name => new Table(json[name].AsObject()));
    }

    public void Reset() => tables = [];
}

/// <summary>Rows of cells under named columns.</summary>
public sealed class Table
{
    readonly Dictionary<string, int> columes = [];
    readonly JArray[] values;

    public Table(JObject json)
    {
        foreach (var colume in json["Columes"].AsArray()) columes.Add(colume.AsString(), columes.Count);
        values = json["Values"].AsArray().ToArray(row => row.AsArray());
    }

    public int RowsCount => values.Length;

    /// <summary>A row, or null outside the table.</summary>
    public JArray? GetRow(int row) => (uint)row < (uint)values.Length ? values[row] : null;

    /// <summary>The position of a column, or -1.</summary>
    public int GetColumeOrdinal(string columeName) => columes.GetValueOrDefault(columeName, -1);

    /// <summary>A cell, or null outside the table.</summary>
    public JToken? GetValue(int row, int colume) =>
        GetRow(row) is { } cells && (uint)colume < (uint)cells.Count ? cells[colume] : null;

    public TableReader GetReader() => new(this);
}

/// <summary>Goes through a table row by row; it begins before the first one.</summary>
public sealed class TableReader(Table table)
{
    int index = -1;

    /// <summary>A cell of the current row, or null.</summary>
    public JToken? this[string columeName] => table.GetValue(index, table.GetColumeOrdinal(columeName));

    public bool Read()
    {
        if (index < table.RowsCount) index++;
        return index < table.RowsCount;
    }

    public override string ToString() => table.GetRow(index)?.ToString() ?? "";
}
