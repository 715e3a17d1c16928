using Microsoft.Data.Sqlite;

namespace Realm.Storage;

/// <summary>
/// The one file with all accounts and players. A damaged file is set aside, never emptied, and the copy
/// made at the last start takes its place. One thread at a time uses it.
/// </summary>
sealed partial class Database : IDisposable
{
    const int LongestJournal = 1000, ShortestJournal = 50; // pages of 4 kB, after which their contents go to the file

    readonly string path, copy;
    readonly Reserve reserve;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly SqliteConnection connection;
    readonly Task copying = Task.CompletedTask;

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        path = Path.Combine(folder, "realm.db");
        copy = Path.Combine(folder, "realm.copy.db");
        reserve = new(folder);
        bool isNew = !File.Exists(path);
        try { connection = Open(); }
        catch (SqliteException fault) when (IsDamage(fault)) { connection = OpenInsteadOfDamaged(fault); }
        catch (SqliteException) when (reserve.GiveUp()) { connection = Open(); } // a full disk has no room for the journal
        RenewReserve();
        if (!isNew && Damage is null) copying = Task.Run(MakeCopy);
    }

    /// <summary>What the player should know when the file was found damaged, or null.</summary>
    public string? Damage { get; private set; }

    /// <summary>Runs a statement; the values stand for $0, $1 and so on in its text.</summary>
    /// <remarks>An INSERT names its columns: the file of a later version may have more.</remarks>
    public void Execute(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    /// <summary>The rows that a statement gives, each made into something.</summary>
    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// <summary>Does all of the work or, when it throws, nothing; within other such work, nothing of both.</summary>
    public void Atomically(Action work)
    {
        if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
        {
            work();
            return;
        }
        try { Transact(work); }
        catch (SqliteException fault) when (IsFullDisk(fault))
        {
            reserve.GiveUp(); // the journal may have taken all that the file needs to grow
            Execute("PRAGMA wal_checkpoint(TRUNCATE)"); // it takes up to 4 MB, and most of that has room in the file
            RenewReserve();
            Transact(work);
        }
    }

    // Who may take no more of the disk only hears that writing has failed.
    static bool IsFullDisk(SqliteException fault) =>
        fault.SqliteExtendedErrorCode is SQLitePCL.raw.SQLITE_FULL or SQLitePCL.raw.SQLITE_IOERR_WRITE;

    // Without it the journal mustn't take all that the file needs to grow.
    void RenewReserve() => Execute($"PRAGMA wal_autocheckpoint = {(reserve.Take() ? LongestJournal : ShortestJournal)}");

    void Transact(Action work)
    {
        Execute("BEGIN IMMEDIATE");
        try
        {
            work();
            Execute("COMMIT");
        }
        catch
        {
            // Some failures, such as a full disk, have ended the transaction already.
            try { Execute("ROLLBACK"); } catch (SqliteException) { }
            throw;
        }
    }

    public T Atomically<T>(Func<T> work)
    {
        T result = default!;
        Atomically(() => { result = work(); });
        return result;
    }

    public void Dispose()
    {
        copying.Wait();
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
        reserve.Take(left: 0); // by the next start others may have filled the disk
    }

    SqliteCommand Prepare(string sql, ReadOnlySpan<object?> values)
    {
        if (!commands.TryGetValue(sql, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = sql;
            for (int i = 0; i < values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" });
            commands.Add(sql, command);
        }
        for (int i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }
}
