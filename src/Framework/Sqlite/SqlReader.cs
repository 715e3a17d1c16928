using Microsoft.Data.Sqlite;

namespace OrvPlugin.Data.SQLite;

/// <summary>
/// The rows of a query, one after the other. Values come in the type that their column was declared with.
/// </summary>
public sealed class SqlReader
{
    readonly SqliteCommand _command;
    readonly SqliteDataReader _rows;
    readonly Func<object, object>[] _conversions;
    readonly Dictionary<string, int> _columnCache = [];

    internal SqlReader(SqliteCommand command)
    {
        _command = command;
        _rows = command.ExecuteReader();
        _conversions = new Func<object, object>[_rows.FieldCount];
        for (var position = 0; position < _conversions.Length; position++)
        {
            _conversions[position] = ConversionFor(_rows.GetDataTypeName(position));
            _columnCache.TryAdd(_rows.GetName(position), position);
        }
    }

    public int ColumnCount => _conversions.Length;

    /// <summary>Moves to the next row; false behind the last one.</summary>
    public bool Read() => _rows.Read();

    public string GetName(int position) => _rows.GetName(position);

    /// <summary>The value of the current row, <see cref="DBNull.Value"/> for none.</summary>
    public object GetValue(int position) =>
        _rows.GetValue(position) is var value and not DBNull ? _conversions[position](value) : DBNull.Value;

    /// <summary>The position of a column, -1 when there is none or the reader is closed.</summary>
    internal int IndexOf(string column) => _columnCache.GetValueOrDefault(column, -1);

    internal void Close()
    {
        _columnCache.Clear();
        _rows.Dispose();
        _command.Dispose();
    }

    // The library itself knows only long, double, string and bytes.
    static Func<object, object> ConversionFor(string declaredType) =>
        declaredType.ToUpperInvariant() switch
        {
            "INT" or "INTEGER" => value => checked((int)(long)value),
            "REAL" or "FLOAT" => value => (float)(double)value,
            "BOOL" or "BOOLEAN" => value => (long)value != 0,
            _ => value => value,
        };
}
