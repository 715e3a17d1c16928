using System.Data;
using Microsoft.Data.Sqlite;

namespace OrvPlugin.Data.SQLite;

/// <summary>An open database with at most one current query: the next query closes the reader of the last one.</summary>
public sealed partial class DbAccess : IDisposable
{
    SqlReader? dbReader;

    public SqliteConnection? Connection { get; private set; }

    public bool IsOpen => Connection?.State.HasFlag(ConnectionState.Open) == true;

    /// <summary>Opens a database file; an empty password means that it has none.</summary>
    public void OpenFromFile(string path, string? password) =>
        OpenWithConnStr(new SqliteConnectionStringBuilder { DataSource = path }.ToString(), password);

    /// <summary>The same for a file that has to be there and that others may read at the same time.</summary>
    public void OpenToRead(string path, string? password) =>
        OpenWithConnStr(new SqliteConnectionStringBuilder { DataSource = path, Mode = SqliteOpenMode.ReadOnly }.ToString(), password);

    /// <summary>Opens a database; fails when the file is damaged or the password is wrong.</summary>
    public void OpenWithConnStr(string connectionString, string? password)
    {
        // Without a pool, closing really lets go of the file.
        var settings = new SqliteConnectionStringBuilder(connectionString) { Pooling = false };
        if (!string.IsNullOrEmpty(password)) settings.Password = password;
        CloseDB();
        var connection = new SqliteConnection(settings.ToString());
        try
        {
            connection.Open();
            using var check = connection.CreateCommand();
            check.CommandText = "SELECT COUNT(*) FROM sqlite_master";
            check.ExecuteScalar();
        }
        catch
        {
            connection.Dispose();
            throw;
        }
        Connection = connection;
    }

    public void CloseDB()
    {
        CloseReader();
        Connection?.Dispose();
        Connection = null;
    }

    public void Dispose() => CloseDB();

    /// <summary>Runs a statement; the values stand for $0, $1 and so on in its text.</summary>
    public SqlReader ExecuteQuery(string sql, params IEnumerable<object?> values)
    {
        CloseReader();
        return dbReader = new SqlReader(CreateCommand(sql, values));
    }

    /// <summary>All columns of all rows.</summary>
    public SqlReader ReadFullTable(string table) => ExecuteQuery($"SELECT * FROM {SqlName.Quote(table)}");

    /// <summary>The position of a column, -1 when there is none or the reader is closed.</summary>
    public static int GetColumnIndex(SqlReader reader, string column) => reader.IndexOf(column);

    void CloseReader()
    {
        dbReader?.Close();
        dbReader = null;
    }

    SqliteCommand CreateCommand(string sql, IEnumerable<object?> values)
    {
        var connection = Connection ?? throw new InvalidOperationException("The database isn't open");
        var command = connection.CreateCommand();
        command.CommandText = sql;
        foreach (var value in values)
            command.Parameters.AddWithValue($"${command.Parameters.Count}", value ?? DBNull.Value);
        return command;
    }
}
