using System.Globalization;
using System.Reflection;
using Engine;
using OrvPlugin.Data.SQLite;

namespace Realm.Storage;

/// <summary>
/// The game data that the game itself reads. A record names a table and those of its columns that a rule needs:
/// <c>sealed record Hero(int ID, int UnlockLevel)</c>; the first column is the key. <c>Goods[] SubItem</c> gathers the columns
/// SubItem1_ID, SubItem1_Amount, SubItem2_ID and so on, without the empty ones; <c>int?[] Skill_ID</c> gathers Skill1_ID, Skill2_ID and so
/// on, and <c>int?[] ItemID</c> gathers ItemID0, ItemID1 and so on. A text can be read as a <see cref="Schedule"/>; a row for which that
/// fails is left out, and the log names it.
/// </summary>
sealed class GameTables(string path, string? password) : IDisposable
{
    readonly Dictionary<Type, (Array Rows, object ByKey)> tables = [];

    // Stays open: deriving its key takes longer than reading a table.
    readonly DBUtil database = new(path, password, allowDebug: false)
    {
        ReadsInPlace = true, LoadResource = _ => File.ReadAllBytes(path), DataFolder = DataFolder.Cache,
    };

    DateTime packed;

    /// <summary>All rows in their order.</summary>
    public T[] All<T>() where T : class => (T[])Open<T>().Rows;

    /// <summary>The row with this key, or null.</summary>
    public T? Find<T>(object key) where T : class => ((Dictionary<object, T>)Open<T>().ByKey).GetValueOrDefault(key);

    /// <summary>The row whose first two columns hold these numbers, or null.</summary>
    public T? Find<T>(int first, int second) where T : class => Find<T>((first, second));

    /// <summary>
    /// The row of a level that somebody has reached. Who stands higher than the table goes, as after a later version, has the last.
    /// </summary>
    public T Reached<T>(int level) where T : class => Find<T>(level) ?? All<T>()[^1];

    /// <summary>A single value of the table "Misc".</summary>
    public int Number(string key) =>
        int.TryParse(Find<Misc>(key)?.Value, out int number) ? number : throw new KeyNotFoundException($"Misc has no number \"{key}\"");

    /// <summary>The same for a key that may be absent.</summary>
    public int? FindNumber(string key) => Find<Misc>(key) is null ? null : Number(key);

    public float Real(string key) => float.TryParse(Find<Misc>(key)?.Value, CultureInfo.InvariantCulture, out float number)
        ? number : throw new KeyNotFoundException($"Misc has no number \"{key}\"");

    public string Text(string key) => Find<Misc>(key)?.Value ?? throw new KeyNotFoundException($"Misc has no \"{key}\"");

    /// <summary>Has everything read anew if other game data were packed meanwhile, and says so.</summary>
    public bool Renew()
    {
        if (!database.IsOpen || !File.Exists(path)) return false;
        var found = File.GetLastWriteTimeUtc(path);
        if (found == packed) return false;
        if (TablePacker.IsSame(database.DbAccess, path, password)) // somebody has emptied the cache folder
        {
            packed = found;
            return false;
        }
        database.Close();
        tables.Clear();
        return true;
    }

    public void Dispose() => database.Close();

    (Array Rows, object ByKey) Open<T>() where T : class
    {
        if (tables.TryGetValue(typeof(T), out var table)) return table;
        var constructor = typeof(T).GetConstructors()[0];
        var columns = constructor.GetParameters();
        if (!database.IsOpen)
        {
            GameContent.PackMissing(path);
            packed = File.GetLastWriteTimeUtc(path);
            database.Open();
        }
        var rows = new List<T>();
        var byKey = new Dictionary<object, T>();
        for (var row = database.DbAccess.ReadFullTable(typeof(T).Name); row.Read();)
        {
            if (ReadRow(row, columns, typeof(T).Name) is not { } values) continue;
            rows.Add((T)constructor.Invoke(values));
            byKey.TryAdd(values[0]!, rows[^1]);
            if (values is [int first, int second, ..]) byKey.TryAdd((first, second), rows[^1]);
        }
        return tables[typeof(T)] = (rows.ToArray(), byKey);
    }

    // One wrong row mustn't take the others away: they go on without it, and the log says what is missing.
    static object?[]? ReadRow(SqlReader row, ParameterInfo[] columns, string table)
    {
        try
        {
            return Array.ConvertAll(columns, column => Read(row, column, table));
        }
        catch (FormatException fault)
        {
            Log.Error($"[Realm] {table} {row.GetValue(columns[0].Name!)} is left out: {fault.Message}");
            return null;
        }
    }

    static object? Read(SqlReader row, ParameterInfo column, string table)
    {
        if (column.ParameterType == typeof(Goods[])) return ReadGoods(row, column.Name!).ToArray();
        if (column.ParameterType == typeof(int?[])) return ReadNumbers(row, column.Name!.Split('_')).ToArray();
        if (DbAccess.GetColumnIndex(row, column.Name!) < 0) throw new KeyNotFoundException($"{table} has no column \"{column.Name}\"");
        object value = row.GetValue(column.Name!);
        if (value is DBNull) return null;
        if (column.ParameterType == typeof(Schedule)) return Schedule.Parse((string)value);
        var type = Nullable.GetUnderlyingType(column.ParameterType) ?? column.ParameterType;
        return type.IsEnum ? Enum.ToObject(type, value) : value;
    }

    static IEnumerable<Goods> ReadGoods(SqlReader row, string name)
    {
        for (int i = 1; DbAccess.GetColumnIndex(row, $"{name}{i}_ID") >= 0; i++)
        {
            int item = row.OptValue<int>($"{name}{i}_ID");
            if (item != 0) yield return new(item, row.OptValue<int>($"{name}{i}_Amount"));
        }
    }

    static IEnumerable<int?> ReadNumbers(SqlReader row, string[] name)
    {
        (int first, string end) = name is [_, var behind] ? (1, $"_{behind}") : (0, "");
        for (int i = first; DbAccess.GetColumnIndex(row, $"{name[0]}{i}{end}") >= 0; i++)
            yield return row.GetNullable<int>($"{name[0]}{i}{end}");
    }

    sealed record Misc(string Key, string Value);
}
