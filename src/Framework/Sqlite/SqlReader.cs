using Microsoft.Data.Sqlite;

namespace OrvPlugin.Data.SQLite;

/// <summary>
/// The rows of a query, one after the other. Values come in the type that their column was declared with.
/// </summary>
public sealed class SqlReader
{
    readonly SqliteCommand command;
    readonly SqliteDataReader rows;
    readonly Func<object, object>[] conversions;
    readonly Dictionary<string, int> columnCache = [];

    internal SqlReader(SqliteCommand command)
    {
        this.command = command;
        rows = command.ExecuteReader();
        conversions = new Func<object, object>[rows.FieldCount];
        for (var position = 0; position < conversions.Length; position++)
        {
            conversions[position] = ConversionFor(rows.GetDataTypeName(position));
            columnCache.TryAdd(rows.GetName(position), position);
        }
    }

    public int ColumnCount => conversions.Length;

    /// <summary>Moves to the next row; false behind the last one.</summary>
    public bool Read() => rows.Read();

    public string GetName(int position) => rows.GetName(position);

    /// <summary>The value of the current row, <see cref="DBNull.Value"/> for none.</summary>
    public object GetValue(int position)
    {
        object value = rows.GetValue(position);
        return value is DBNull ? value : conversions[position](value);
    }

    /// <summary>The position of a column, -1 when there is none or the reader is closed.</summary>
    internal int IndexOf(string column) => columnCache.GetValueOrDefault(column, -1);

    internal void Close()
    {
        columnCache.Clear();
        rows.Dispose();
        command.Dispose();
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
