using OrvPlugin.Data.Json;

namespace OrvPlugin.Data.JsonLiteDB;

/// <summary>Small tables that come as one JSON document; each has the members "Columes" and "Values".</summary>
public sealed class JsonLiteDB
{
    Dictionary<string, Table> _tables = [];

    /// <summary>The table of a name, or null.</summary>
    public Table? this[string name] => _tables.GetValueOrDefault(name);

    public void Load(string json) =>
        Load(JObject.Parse(json) ?? throw new JsonException("The tables are not a JSON object"));

    /// <summary>Takes the place of all tables that were loaded before.</summary>
    public void Load(JObject json)
    {
        Reset();
        _tables = json.Keys.ToDictionary(name => name, name => new Table(json[name].AsObject()));
    }

    public void Reset() => _tables = [];
}

/// <summary>Rows of cells under named columns.</summary>
public sealed class Table
{
    readonly Dictionary<string, int> _columes = [];
    readonly JArray[] _values;

    public Table(JObject json)
    {
        foreach (var colume in json["Columes"].AsArray())
            _columes.Add(colume.AsString(), _columes.Count);
        _values = json["Values"].AsArray().ToArray(row => row.AsArray());
    }

    public int RowsCount => _values.Length;

    /// <summary>A row, or null outside the table.</summary>
    public JArray? GetRow(int row) => (uint)row < (uint)_values.Length ? _values[row] : null;

    /// <summary>The position of a column, or -1.</summary>
    public int GetColumeOrdinal(string columeName) => _columes.GetValueOrDefault(columeName, -1);

    /// <summary>A cell, or null outside the table.</summary>
    public JToken? GetValue(int row, int colume) =>
        GetRow(row) is { } cells && (uint)colume < (uint)cells.Count ? cells[colume] : null;

    public TableReader GetReader() => new(this);
}

/// <summary>Goes through a table row by row; it begins before the first one.</summary>
public sealed class TableReader(Table table)
{
    int _index = -1;

    /// <summary>A cell of the current row, or null.</summary>
    public JToken? this[string columeName] => table.GetValue(_index, table.GetColumeOrdinal(columeName));

    public bool Read()
    {
        if (_index < table.RowsCount)
            _index++;
        return _index < table.RowsCount;
    }

    public override string ToString() => table.GetRow(_index)?.ToString() ?? "";
}
