using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;

namespace OrvPlugin.Data.SQLite;

/// <summary>Packs the table files of the game data into the one protected database that the game reads.</summary>
public static partial class TablePacker
{
    const string Ending = ".table";
    const string CurvesEnding = ".lua";

    // Remembers what the database was made of; the name can't be that of a table file.
    const string DigestTable = "[.digest]";

    /// <summary>
    /// Makes the database anew when any table has changed and tells whether it did.
    /// A mistake in a table leaves the old database as it was.
    /// </summary>
    public static bool Pack(string tablesFolder, string databasePath, string password)
    {
        ArgumentException.ThrowIfNullOrEmpty(password);
        var files = FilesIn(tablesFolder, Ending).Concat(FilesIn(tablesFolder, CurvesEnding))
            .Select(path => (Path: path, Content: File.ReadAllBytes(path))).ToArray();
        var digest = DigestOf(files);
        if (File.Exists(databasePath) && ReadDigest(databasePath, password) == digest) return false;

        var tables = Read(files.ToDictionary(file => file.Path, file => Encoding.UTF8.GetString(file.Content)));
        var newPath = $"{databasePath}.{Guid.NewGuid():N}";
        try
        {
            Write(newPath, password, tables, digest);
            Engine.WholeFile.Put(newPath, databasePath);
        }
        finally
        {
            File.Delete(newPath);
        }
        return true;
    }

    /// <summary>All table files in a folder and those below it, in order of their own names.</summary>
    public static IEnumerable<string> FilesIn(string tablesFolder) => FilesIn(tablesFolder, Ending);

    static IEnumerable<string> FilesIn(string folder, string ending) =>
        Engine.Resources.FilesBelow(folder, "*" + ending).OrderBy(Path.GetFileName, StringComparer.Ordinal);

    /// <summary>The table that a file belongs to: "Misc" for Misc.table and Misc.Pet.table.</summary>
    public static string NameOf(string path) => Path.GetFileName(path).Split('.')[0];

    // Formulas see other tables as "Hero[8001].Name"; such a table is read before the one that asks for it.
    static List<TableFile> Read(Dictionary<string, string> files)
    {
        using var formulas = new TableFormulas(files.Keys.Where(path => path.EndsWith(CurvesEnding)));
        var filesOf = files.Keys.Where(path => path.EndsWith(Ending)).ToLookup(NameOf);
        var used = filesOf.ToDictionary(paths => paths.Key, paths => paths.SelectMany(path => TablesIn(files[path])).ToHashSet());
        var asked = used.Values.SelectMany(names => names).ToHashSet();
        var tables = new List<TableFile>();
        var begun = new HashSet<string>();
        foreach (var name in used.Keys) Open(name);
        return tables;

        void Open(string name)
        {
            if (!begun.Add(name)) return;
            foreach (var other in used[name].Where(used.ContainsKey)) Open(other);
            var first = filesOf[name].FirstOrDefault(path => Path.GetFileName(path) == name + Ending)
                ?? throw new TableFileException(filesOf[name].First(), 1, $"There is no {name}{Ending} to add these rows to");
            var table = new TableFile(first, files[first], formulas);
            foreach (var further in filesOf[name].Where(path => path != first)) table.Add(further, files[further]);
            tables.Add(table);
            if (asked.Contains(name)) formulas.Publish(table);
        }
    }

    static HashSet<string> TablesIn(string text) => [.. TableInFormula().Matches(text).Select(match => match.Groups[1].Value)];

    [GeneratedRegex(@"\b([A-Z]\w*)(?=\[[^\]]+\][.,)\]])")]
    private static partial Regex TableInFormula();

    static string DigestOf((string Path, byte[] Content)[] files)
    {
        using var digest = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        digest.AppendData(typeof(TablePacker).Module.ModuleVersionId.ToByteArray()); // another packer may make other rows of the same files
        foreach (var (path, content) in files)
        {
            digest.AppendData(Encoding.UTF8.GetBytes($"{Path.GetFileName(path)} {content.Length}\n"));
            digest.AppendData(content);
        }
        return Convert.ToHexString(digest.GetHashAndReset());
    }

    /// <summary>Whether an open database holds what now lies in a file, which may have been made anew of the same tables.</summary>
    public static bool IsSame(DbAccess open, string databasePath, string? password) =>
        ReadDigest(open) is { } digest && digest == ReadDigest(databasePath, password);

    static string? ReadDigest(DbAccess database)
    {
        var reader = database.ExecuteQuery($"SELECT * FROM {DigestTable}");
        return reader.Read() ? reader.GetValue(0) as string : null;
    }

    static string? ReadDigest(string databasePath, string? password)
    {
        using var database = new DbAccess();
        try
        {
            database.OpenToRead(databasePath, password); // on Windows, another window could read nothing that may be written
            return ReadDigest(database);
        }
        catch (SqliteException)
        {
            // Damaged, made with another password or by an older packer: it is made anew.
            return null;
        }
    }

    static void Write(string path, string password, List<TableFile> tables, string digest)
    {
        using var database = new DbAccess();
        database.OpenFromFile(path, password);
        var connection = database.Connection!;
        // The file takes its place only when it is complete, so nothing needs a journal.
        Execute(connection, "PRAGMA journal_mode = OFF; PRAGMA synchronous = OFF");
        using var transaction = connection.BeginTransaction();
        Execute(connection, $"CREATE TABLE {DigestTable} (Digest TEXT); INSERT INTO {DigestTable} VALUES ('{digest}')");
        foreach (var table in tables) Write(connection, table);
        transaction.Commit();
    }

    static void Write(SqliteConnection connection, TableFile table)
    {
        var name = SqlName.Quote(table.Name);
        Execute(connection, $"CREATE TABLE {name} ({string.Join(", ", table.Columns.Select(column => column.Definition))})");

        using var insert = connection.CreateCommand();
        var values = table.Columns.Select((_, i) => insert.Parameters.Add(new SqliteParameter { ParameterName = $"${i}" })).ToArray();
        insert.CommandText = $"INSERT INTO {name} VALUES ({string.Join(", ", values.Select(value => value.ParameterName))})";
        foreach (var row in table.Rows)
        {
            for (var i = 0; i < row.Length; i++) values[i].Value = row[i] ?? DBNull.Value;
            insert.ExecuteNonQuery();
        }
    }

    static void Execute(SqliteConnection connection, string sql)
    {
        using var command = connection.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }
}
