using Engine;
using Microsoft.Data.Sqlite;

namespace Realm.Storage;

/// <summary>
/// The one file with all accounts and players. A damaged file is set aside, never emptied, and the copy
/// made at the last start takes its place. One thread at a time uses it.
/// </summary>
sealed class Database : IDisposable
{
    const string Tables = """
        CREATE TABLE IF NOT EXISTS account (id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE COLLATE NOCASE, credential TEXT NOT NULL,
            visitor INTEGER NOT NULL, birthday TEXT, playing TEXT);
        CREATE TABLE IF NOT EXISTS token (digest TEXT PRIMARY KEY, account INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS document (owner INTEGER NOT NULL, section TEXT NOT NULL, content TEXT NOT NULL,
            PRIMARY KEY (owner, section));
        CREATE TABLE IF NOT EXISTS reply (account INTEGER NOT NULL, place INTEGER NOT NULL, number INTEGER NOT NULL, content TEXT NOT NULL,
            PRIMARY KEY (account, place));
        """;

    readonly string path, copy;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly SqliteConnection connection;
    readonly Task copying = Task.CompletedTask;

    public Database(string folder)
    {
        Directory.CreateDirectory(folder);
        (path, copy) = (Path.Combine(folder, "realm.db"), Path.Combine(folder, "realm.copy.db"));
        bool isNew = !File.Exists(path);
        try { connection = Open(); }
        catch (SqliteException fault) when (IsDamage(fault)) { connection = OpenInsteadOfDamaged(fault); }
        if (!isNew && Damage is null) copying = Task.Run(MakeCopy);
    }

    /// <summary>What the player should know when the file was found damaged, or null.</summary>
    public string? Damage { get; private set; }

    /// <summary>Runs a statement; the values stand for $0, $1 and so on in its text.</summary>
    public void Execute(string sql, params ReadOnlySpan<object?> values) => Prepare(sql, values).ExecuteNonQuery();

    /// <summary>The rows that a statement gives, each made into something.</summary>
    public List<T> Query<T>(string sql, Func<SqliteDataReader, T> read, params ReadOnlySpan<object?> values)
    {
        using var reader = Prepare(sql, values).ExecuteReader();
        var rows = new List<T>();
        while (reader.Read()) rows.Add(read(reader));
        return rows;
    }

    /// <summary>Does all of the work or, when it throws, nothing.</summary>
    public void Atomically(Action work)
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

    public void Dispose()
    {
        copying.Wait();
        foreach (var command in commands.Values) command.Dispose();
        connection.Dispose();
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

    SqliteConnection Open()
    {
        // SQLite takes an empty file for a new database; where there was a copy, it has been cut off.
        if (File.Exists(path) && new FileInfo(path).Length == 0 && File.Exists(copy)) throw Corrupt();
        var opened = new SqliteConnection(Settings(path));
        try
        {
            opened.Open();
            KeepPrivate(path); // before the journal is made, which gets the same rights
            using var command = opened.CreateCommand();
            command.CommandText = "PRAGMA quick_check(1)";
            if (command.ExecuteScalar() is not "ok") throw Corrupt();
            command.CommandText = "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;" + Tables;
            command.ExecuteNonQuery();
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

    static void KeepPrivate(string file)
    {
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    static SqliteException Corrupt() => new("The database is damaged", SQLitePCL.raw.SQLITE_CORRUPT);

    static bool IsDamage(SqliteException fault) => fault.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB;

    static string Settings(string file) => new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString();

    SqliteConnection OpenInsteadOfDamaged(SqliteException fault)
    {
        string aside = SetAside();
        Log.Exception($"[Realm] The damaged database is now {aside}", fault);
        if (File.Exists(copy))
        {
            var time = File.GetLastWriteTime(copy);
            File.Copy(copy, path);
            try
            {
                var restored = Open();
                Damage = $"存档文件已损坏，已恢复到{time:yyyy-MM-dd HH:mm}的备份。损坏的文件保留在：{aside}";
                return restored;
            }
            catch (SqliteException alsoDamaged) when (IsDamage(alsoDamaged)) { SetAside(); }
        }
        Damage = $"存档文件已损坏，且没有可用的备份，之前的账号需要重新注册。损坏的文件保留在：{aside}";
        return Open();
    }

    string SetAside()
    {
        string aside = Path.Combine(Path.GetDirectoryName(path)!, $"realm.damaged-{DateTime.Now:yyyyMMdd-HHmmss-fff}.db");
        // The latest changes may lie beside the file; whoever repairs it needs them too.
        foreach (string ending in new[] { "", "-wal", "-shm" })
            if (File.Exists(path + ending)) File.Move(path + ending, aside + ending);
        return aside;
    }

    void MakeCopy()
    {
        string fresh = copy + ".new";
        try
        {
            File.Delete(fresh);
            using (var source = new SqliteConnection(Settings(path)))
            {
                source.Open();
                using var command = source.CreateCommand();
                command.CommandText = "VACUUM INTO $0";
                command.Parameters.AddWithValue("$0", fresh);
                command.ExecuteNonQuery();
            }
            KeepPrivate(fresh);
            File.Move(fresh, copy, true);
        }
        catch (Exception fault) { Log.Exception("[Realm] No copy of the database could be made", fault); }
    }
}
