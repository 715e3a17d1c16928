using System.Security.Cryptography;
using Engine;
using Microsoft.Data.Sqlite;
using OrvPlugin.Security;

namespace Realm.Storage;

// How the file is opened, checked and copied.
sealed partial class Database
{
    // Each account and each section of a document has a seal, so that a single changed letter is noticed at the next start. A version of
    // the game that knows of no seals leaves them without one, since the file itself breaks it. Accounts have a table of seals of their
    // own: earlier versions take every row of the other for a section's. The rest has none, since its loss costs nobody anything: without
    // "token" and "playing" one signs in again, and "reply" only serves games that outlive the services.
    const string Tables = """
        CREATE TABLE IF NOT EXISTS account (id INTEGER PRIMARY KEY, name TEXT NOT NULL UNIQUE COLLATE NOCASE, credential TEXT NOT NULL,
            visitor INTEGER NOT NULL, birthday TEXT, playing TEXT);
        CREATE TABLE IF NOT EXISTS token (digest TEXT PRIMARY KEY, account INTEGER NOT NULL);
        CREATE TABLE IF NOT EXISTS document (owner INTEGER NOT NULL, section TEXT NOT NULL, content TEXT NOT NULL,
            PRIMARY KEY (owner, section));
        CREATE TABLE IF NOT EXISTS reply (account INTEGER NOT NULL, place INTEGER NOT NULL, number INTEGER NOT NULL, content TEXT NOT NULL,
            PRIMARY KEY (account, place));
        CREATE TABLE IF NOT EXISTS seal (owner INTEGER NOT NULL, section TEXT NOT NULL, digest INTEGER NOT NULL,
            PRIMARY KEY (owner, section)) WITHOUT ROWID;
        CREATE TRIGGER IF NOT EXISTS break_seal AFTER UPDATE ON document
            BEGIN DELETE FROM seal WHERE owner = new.owner AND section = new.section; END;
        CREATE TABLE IF NOT EXISTS account_seal (account INTEGER PRIMARY KEY, digest INTEGER NOT NULL);
        CREATE TRIGGER IF NOT EXISTS break_account_seal AFTER UPDATE OF name, credential, visitor, birthday ON account
            BEGIN DELETE FROM account_seal WHERE account = old.id; END;
        CREATE TRIGGER IF NOT EXISTS remove_account_seal AFTER DELETE ON account
            BEGIN DELETE FROM account_seal WHERE account = old.id; END;
        """;

    // Fails where a letter is wrong in what the file says of its own tables and triggers.
    const string Trial = """
        UPDATE account SET name = '', playing = '' WHERE 0; DELETE FROM account WHERE 0; UPDATE document SET content = '' WHERE 0;
        UPDATE token SET digest = '', account = 0 WHERE 0; UPDATE reply SET account = 0, place = 0, number = 0, content = '' WHERE 0;
        """;

    const int LeftByTheCopy = 5 << 20; // the journal takes up to 4 MB

    const string LastAccount = "SELECT IFNULL(MAX(id), 0) FROM account";
    const string Copies = "PRAGMA user_version"; // how many were made of the file; each holds its own number

    const string SealedOfAccount = "seal_of(quote(name) || quote(credential) || quote(visitor) || quote(birthday))";
    const string SealAccounts = $"""
        INSERT INTO account_seal (account, digest)
        SELECT id, {SealedOfAccount} FROM account WHERE id NOT IN (SELECT account FROM account_seal)
        """;

    /// <summary>Seals the accounts that are new or have changed.</summary>
    public void SealNewAccounts() => Execute(SealAccounts);

    /// <summary>Stores a document's section and seals it; belongs into a transaction.</summary>
    public void Store(int owner, string section, string content)
    {
        Execute("INSERT INTO document (owner, section, content) VALUES ($0, $1, $2) ON CONFLICT DO UPDATE SET content = $2",
            owner, section, content);
        Execute("INSERT OR REPLACE INTO seal (owner, section, digest) VALUES ($0, $1, $2)", owner, section, SealOf(content));
    }

    SqliteConnection Open()
    {
        if (IsMissing && File.Exists(copy)) throw Corrupt();
        var opened = new SqliteConnection(Settings(path));
        try
        {
            if (!File.Exists(path)) PrivateFile.Create(path).Dispose();
            PrivateFile.Protect(path); // the journal gets the same rights; and a file from a backup may be read-only
            opened.Open();
            bool hasSoundIndexes = Ask(opened, "PRAGMA integrity_check(1)") is "ok";
            if (!hasSoundIndexes && Ask(opened, "PRAGMA quick_check(1)") is not "ok") throw Corrupt();
            Ask(opened, "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
            Ask(opened, "BEGIN IMMEDIATE;" + Tables + Trial); // what turns out to be damaged is set aside as it was
            if (!hasSoundIndexes) RenewIndexes(opened);
            if (HasWrongText(opened) || (long)Ask(opened, LastAccount)! == 0 && AskCopy(LastAccount) > 0) throw Corrupt();
            Ask(opened, "COMMIT");
            return opened;
        }
        catch
        {
            opened.Dispose();
            throw;
        }
    }

    // SQLite takes an empty file for a new database; where there is a copy, it has been cut off.
    bool IsMissing => !File.Exists(path) || new FileInfo(path).Length == 0;

    // By a wrong one nobody would find their account, but the tables have everything that indexes hold.
    static void RenewIndexes(SqliteConnection opened)
    {
        try { Ask(opened, "REINDEX"); }
        catch (SqliteException fault) when (fault.SqliteErrorCode == SQLitePCL.raw.SQLITE_CONSTRAINT) { throw Corrupt(); }
    }

    /// <summary>Finds damage inside of texts, which the file's own check doesn't read, and seals those that have no seal yet.</summary>
    static bool HasWrongText(SqliteConnection opened)
    {
        opened.CreateFunction("seal_of", (string content) => SealOf(content));
        opened.CreateFunction("is_sound", (string content, long? seal) => seal is null ? IsReadable(content) : seal == SealOf(content));
        if (Ask(opened, $"""
            SELECT EXISTS (SELECT 1 FROM document LEFT JOIN seal USING (owner, section) WHERE NOT is_sound(content, digest))
                OR EXISTS (SELECT 1 FROM seal LEFT JOIN document USING (owner, section) WHERE content IS NULL)
                OR EXISTS (SELECT 1 FROM account_seal LEFT JOIN account ON id = account WHERE digest <> {SealedOfAccount})
            """) is not 0L) return true;
        Ask(opened, "INSERT OR IGNORE INTO seal (owner, section, digest) SELECT owner, section, seal_of(content) FROM document");
        Ask(opened, SealAccounts);
        return false;
    }

    static long SealOf(string content) => BitConverter.ToInt64(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(content)));

    static bool IsReadable(string content)
    {
        try { return JToken.Parse(content) is JCollection; }
        catch (JsonException) { return false; }
    }

    /// <summary>What the copy answers; 0 without a sound one.</summary>
    long AskCopy(string sql)
    {
        if (!File.Exists(copy)) return 0;
        using var opened = new SqliteConnection(Settings(copy));
        try
        {
            opened.Open();
            return (long)Ask(opened, sql)!;
        }
        catch (SqliteException) { return 0; }
    }

    static object? Ask(SqliteConnection opened, string sql)
    {
        using var command = opened.CreateCommand();
        command.CommandText = sql;
        return command.ExecuteScalar();
    }

    SqliteConnection OpenInsteadOfDamaged(SqliteException fault)
    {
        bool wasMissing = IsMissing;
        string aside = SetAside();
        Log.Exception($"[Realm] The database was {(wasMissing ? "missing" : $"damaged and is now {aside}")}", fault);
        string what = wasMissing ? "存档文件不见了" : "存档文件已损坏", rest = wasMissing ? "" : $"损坏的文件保留在：{aside}";
        if (File.Exists(copy))
        {
            var time = File.GetLastWriteTime(copy);
            string fresh = path + ".new"; // a file that is only half there would be the next damage
            File.Copy(copy, fresh, true);
            File.Move(fresh, path);
            try
            {
                var restored = Open();
                Damage = $"{what}，已恢复到{time:yyyy-MM-dd HH:mm}的备份。{rest}";
                return restored;
            }
            catch (SqliteException alsoDamaged) when (IsDamage(alsoDamaged))
            {
                SetAside();
                File.Delete(copy); // the same lies aside now
            }
        }
        Damage = $"{what}，且没有可用的备份，之前的账号需要重新注册。{rest}";
        return Open();
    }

    string SetAside()
    {
        string name = $"realm.damaged-{TimeProvider.System.GetLocalNow():yyyyMMdd-HHmmss-fff}.db";
        string aside = Path.Combine(Path.GetDirectoryName(path)!, name);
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
            Discard(fresh); // of a start that was broken off
            if (reserve.Free < new FileInfo(path).Length + LeftByTheCopy) return; // what the player does next needs it more
            PrivateFile.Create(fresh).Dispose();
            using (var source = new SqliteConnection(Settings(path)))
            {
                source.Open();
                long copies = (long)Ask(source, Copies)!;
                // Neither ever falls. A copy that is ahead is of another file, or somebody has put an older one back, and nothing else has
                // what it holds.
                bool isAhead = AskCopy(LastAccount) > (long)Ask(source, LastAccount)! || AskCopy(Copies) > copies;
                Ask(source, $"{Copies} = {copies + 1}; VACUUM INTO '{fresh.Replace("'", "''")}'");
                if (isAhead)
                    File.Move(copy, Path.ChangeExtension(copy, $"{TimeProvider.System.GetLocalNow():yyyyMMdd-HHmmss-fff}.db"));
            }
            WholeFile.Put(fresh, copy);
        }
        catch (Exception fault)
        {
            Log.Exception("[Realm] No copy of the database could be made", fault);
            Discard(fresh); // a half of it would take the last of the disk
        }
    }

    static void Discard(string copy)
    {
        foreach (string ending in new[] { "", "-journal" }) Leftover.Remove(copy + ending);
    }

    static SqliteException Corrupt() => new("The database is damaged", SQLitePCL.raw.SQLITE_CORRUPT);

    // A wrong bit in the file's head or in what it says of its tables shows as one of the latter two. So does what a later version has
    // changed; then the copy is no better.
    bool IsDamage(SqliteException fault) => fault.SqliteErrorCode is SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB
        || fault.SqliteErrorCode is SQLitePCL.raw.SQLITE_ERROR or SQLitePCL.raw.SQLITE_READONLY && File.Exists(copy) && CanBeWritten(copy);

    static bool CanBeWritten(string file)
    {
        using var opened = new SqliteConnection(Settings(file));
        try
        {
            opened.Open();
            Ask(opened, $"BEGIN IMMEDIATE; {Tables} {Trial} ROLLBACK");
            return true;
        }
        catch (SqliteException) { return false; }
    }

    static string Settings(string file) => new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString();
}
