using System.Reflection;
using OrvPlugin.Data.SQLite;

namespace Realm.Storage;

/// <summary>
/// The game data that the game itself reads. A record names a table and those of its columns that a rule needs:
/// <c>sealed record Hero(int ID, int UnlockLevel)</c>; the first column is the key.
/// </summary>
sealed class GameTables(string path, string? password)
{
    readonly Dictionary<Type, (Array Rows, object ByKey)> tables = [];

    /// <summary>All rows in their order.</summary>
    public T[] All<T>() where T : class => (T[])Open<T>().Rows;

    /// <summary>The row with this key, or null.</summary>
    public T? Find<T>(object key) where T : class => ((Dictionary<object, T>)Open<T>().ByKey).GetValueOrDefault(key);

    /// <summary>A single value of the table "Misc".</summary>
    public int Number(string key) =>
        int.TryParse(Find<Misc>(key)?.Value, out int number) ? number : throw new KeyNotFoundException($"Misc has no number \"{key}\"");

    (Array Rows, object ByKey) Open<T>() where T : class
    {
        if (tables.TryGetValue(typeof(T), out var table)) return table;
        var constructor = typeof(T).GetConstructors()[0];
        var columns = constructor.GetParameters();
        using var database = new DbAccess();
        database.OpenFromFile(path, password);
        var rows = new List<T>();
        var byKey = new Dictionary<object, T>();
        for (var row = database.ReadFullTable(typeof(T).Name); row.Read();)
        {
            object?[] values = Array.ConvertAll(columns, column => Read(row, column));
            rows.Add((T)constructor.Invoke(values));
            byKey.TryAdd(values[0]!, rows[^1]);
        }
        return tables[typeof(T)] = (rows.ToArray(), byKey);
    }

    static object? Read(SqlReader row, ParameterInfo column)
    {
        object value = row.GetValue(column.Name!);
        if (value is DBNull) return null;
        var type = Nullable.GetUnderlyingType(column.ParameterType) ?? column.ParameterType;
        return type.IsEnum ? Enum.ToObject(type, value) : value;
    }

    sealed record Misc(string Key, string Value);
}
