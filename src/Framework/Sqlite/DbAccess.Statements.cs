/*
 * Builds the SQL text of common statements and hands it to ExecuteQuery, which closes the current
 * reader and keeps the new one. Values go in as $0, $1 and so on, numbered by their position in
 * the array, because CreateCommand names its parameters in the same order. Names, operators and
 * types can't be bound, so they are quoted or checked while the text is built; a refused one
 * throws before the current reader is closed.
 */
namespace OrvPlugin.Data.SQLite;

/// <summary>Ready-made statements. Names are checked and values bound, so no text can change a statement's meaning.</summary>
public sealed partial class DbAccess
{
    static readonly string[] Operators = ["=", "<>", "<", "<=", ">", ">=", "LIKE"];

    public SqlReader CreateTable(string name, string[] columns, string[] colType)
    {
        // Zip stops at the shorter array, so without this check surplus columns would be dropped
        // silently.
        RequireSameLength("columns.Length != colType.Length", columns.Length, colType.Length);
        var definitions = columns.Zip(colType, (column, type) => $"{SqlName.Quote(column)} {CheckedType(type)}");
        return ExecuteQuery($"CREATE TABLE {SqlName.Quote(name)} ({string.Join(", ", definitions)})");
    }

    /// <summary>The rows that meet all conditions, such as column "Level", operation ">=", value 10.</summary>
    public SqlReader SelectWhere(string table, string[] items, string[] col, string[] operation, object?[] values)
    {
        RequireSameLength("col.Length != operation.Length != values.Length", col.Length, operation.Length, values.Length);
        // Columns "Level" and "Name" with ">=" and "LIKE" give the placeholders $0 and $1, joined
        // by AND.
        var conditions = col.Select((column, i) => $"{SqlName.Quote(column)} {CheckedOperator(operation[i])} ${i}");
        return ExecuteQuery(
            $"SELECT {SqlName.QuoteAll(items)} FROM {SqlName.Quote(table)} WHERE {string.Join(" AND ", conditions)}",
            values);
    }

    /// <summary>
    /// Without column names SQLite assigns the values in the table's own column order and wants one
    /// for each column.
    /// </summary>
    public SqlReader InsertInto(string table, object?[] values) =>
        ExecuteQuery($"INSERT INTO {SqlName.Quote(table)} VALUES ({Places(values)})", values);

    public SqlReader InsertIntoSpecific(string table, string[] columns, object?[] values)
    {
        RequireSameLength("columns.Length != values.Length", columns.Length, values.Length);
        return ExecuteQuery(
            $"INSERT INTO {SqlName.Quote(table)} ({SqlName.QuoteAll(columns)}) VALUES ({Places(values)})", values);
    }

    /// <summary>Sets columns of the rows whose key column has the key value.</summary>
    public SqlReader UpdateInto(string table, string[] columns, object?[] values, string keyColumn, object keyValue)
    {
        RequireSameLength("columns.Length != values.Length", columns.Length, values.Length);
        // The key value is bound behind the new ones: two columns take $0 and $1, the key $2.
        return ExecuteQuery(
            $"UPDATE {SqlName.Quote(table)} SET {string.Join(", ", Equations(columns))} "
            + $"WHERE {SqlName.Quote(keyColumn)} = ${values.Length}",
            [.. values, keyValue]);
    }

    /// <summary>Deletes the rows in which any of the columns has its value.</summary>
    public SqlReader Delete(string table, string[] columns, object?[] values)
    {
        RequireSameLength("columns.Length != values.Length", columns.Length, values.Length);
        // A null value matches no row here, since SQL's = is never true for NULL.
        return ExecuteQuery(
            $"DELETE FROM {SqlName.Quote(table)} WHERE {string.Join(" OR ", Equations(columns))}", values);
    }

    public SqlReader DeleteContents(string table) => ExecuteQuery($"DELETE FROM {SqlName.Quote(table)}");

    public void DeleteFullTable(string table) => DeleteContents(table);

    /// <summary>The number of rows; the current reader stays open.</summary>
    public int GetTabelRecordsCount(string table)
    {
        // Goes past ExecuteQuery, which would close the reader that a caller may still be stepping
        // through.
        using var command = CreateCommand($"SELECT COUNT(*) FROM {SqlName.Quote(table)}", []);
        return Convert.ToInt32(command.ExecuteScalar());
    }

    static IEnumerable<string> Equations(string[] columns) =>
        columns.Select((column, i) => $"{SqlName.Quote(column)} = ${i}");

    static string Places(object?[] values) => string.Join(", ", values.Select((_, i) => $"${i}"));

    /// <summary>
    /// The comparison is exact, so "like" in lower case is refused.
    /// </summary>
    static string CheckedOperator(string operation) => Operators.Contains(operation)
        ? operation
        : throw new ArgumentException($"\"{operation}\" is no comparison", nameof(operation));

    /// <summary>
    /// A type stands unquoted in the statement, so each word between single spaces is checked by
    /// itself, three of them in "INTEGER PRIMARY KEY".
    /// </summary>
    static string CheckedType(string type) => type.Split(' ').All(SqlName.IsValid)
        ? type
        : throw new ArgumentException($"\"{type}\" is no column type", nameof(type));

    static void RequireSameLength(string otherwise, params ReadOnlySpan<int> lengths)
    {
        // Compares all lengths with the first: 2, 2, 3 throws, 2, 2, 2 passes.
        if (lengths.ContainsAnyExcept(lengths[0])) throw new ArgumentException(otherwise);
    }
}
