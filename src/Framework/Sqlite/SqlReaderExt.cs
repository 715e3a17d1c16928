namespace OrvPlugin.Data.SQLite;

/// <summary>Reads the columns of the current row by name, each in exactly the type it was declared with.</summary>
public static class SqlReaderExt
{
    /// <summary>The value of a column, <see cref="DBNull.Value"/> for none.</summary>
    public static object GetValue(this SqlReader reader, string columeName)
    {
        var position = DbAccess.GetColumnIndex(reader, columeName);
        return position >= 0
            ? reader.GetValue(position)
            : throw new KeyNotFoundException($"SqliteDataReader:GetValue() colume \"{columeName}\" not found!");
    }

    /// <summary>The value of a column that always has one.</summary>
    public static T GetValue<T>(this SqlReader reader, string columeName) =>
        Exactly<T>(reader.GetValue(columeName), columeName);

    public static T? GetNullable<T>(this SqlReader reader, string columeName) where T : struct
    {
        object value = reader.GetValue(columeName);
        return value is DBNull ? null : Exactly<T>(value, columeName);
    }

    public static string? GetNullableString(this SqlReader reader, string columeName)
    {
        object value = reader.GetValue(columeName);
        return value is DBNull ? null : Exactly<string>(value, columeName);
    }

    public static T OptValue<T>(this SqlReader reader, string columeName, T defValue = default) where T : struct =>
        reader.GetNullable<T>(columeName) ?? defValue;

    static T Exactly<T>(object value, string column)
    {
        if (value is T exact) return exact;
        if (typeof(T).IsEnum && value is int) return (T)value;
        throw new InvalidCastException($"Column \"{column}\" holds {value.GetType().Name}, not {typeof(T).Name}");
    }
}
