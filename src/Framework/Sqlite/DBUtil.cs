using Microsoft.Data.Sqlite;

namespace OrvPlugin.Data.SQLite;

/// <summary>
/// A game-data database that is read from a copy: made of its resource, opened, and removed again at the end. See also
/// <see cref="ReadsInPlace"/>.
/// </summary>
public sealed class DBUtil(string dbName, string? password, bool allowDebug)
{
    // Far longer than from writing a copy to opening it. From then on a game does without the file, and Windows keeps it there.
    static readonly TimeSpan LeftoverAge = TimeSpan.FromMinutes(1);

    string? temporaryPath;

    /// <summary>Gives the bytes of the resource of a name, or null.</summary>
    public required Func<string, byte[]?> LoadResource { get; init; }

    /// <summary>Where the copy lies while the database is open.</summary>
    public required string DataFolder { get; init; }

    /// <summary>
    /// For a database whose name is the path of a file that others replace but never write into. Only Windows then needs a copy, since it
    /// lets nobody replace what is open.
    /// </summary>
    public bool ReadsInPlace { get; init; }

    /// <summary>Hears what is worth a line in the log.</summary>
    public Action<string>? Log { get; init; }

    public DbAccess DbAccess { get; } = new();

    public bool IsOpen => DbAccess.IsOpen;

    /// <summary>Opens the database, or tells why it can't be; false when it is open already.</summary>
    public bool Open()
    {
        if (IsOpen)
        {
            Log?.Invoke($"{dbName}已经是打开的了");
            return false;
        }
        if (IsDeveloperBuild && allowDebug && File.Exists(dbName))
        {
            Log?.Invoke($"找到调试数据库{dbName}");
            DbAccess.OpenFromFile(dbName, null);
            return true;
        }
        try
        {
            string file = ReadsInPlace && !OperatingSystem.IsWindows() ? dbName : CopyResource();
            string? key = FindKey(file);
            try { DbAccess.OpenToRead(file, key); }
            catch (SqliteException) when (FindKey(file) != key) { DbAccess.OpenToRead(file, FindKey(file)); } // it was replaced meanwhile
            return true;
        }
        catch
        {
            Close();
            throw;
        }
    }

    public void Close()
    {
        DbAccess.CloseDB();
        if (File.Exists(temporaryPath)) File.Delete(temporaryPath); // somebody may have emptied the folder
        temporaryPath = null;
    }

    // A player could otherwise put tables of their own in the place of the game's.
#if DEBUG
    const bool IsDeveloperBuild = true;
#else
    const bool IsDeveloperBuild = false;
#endif

    string? FindKey(string file) => string.IsNullOrEmpty(password) ? null : DatabaseKeys.Find(file, password);

    string CopyResource()
    {
        var name = Path.GetFileNameWithoutExtension(dbName);
        var content = LoadResource(name);
        if (content is not { Length: > 0 }) throw new FileNotFoundException("没有找到数据库资源");
        Directory.CreateDirectory(DataFolder);
        RemoveLeftovers(name);
        // Several games may start at the same time; none may write into what another one reads.
        temporaryPath = Path.Combine(DataFolder, $".{name}.{Guid.NewGuid():N}.tmp"); // also a half of it has to go again
        File.WriteAllBytes(temporaryPath, content);
        return temporaryPath;
    }

    // A game that crashed while it started has left its copy.
    void RemoveLeftovers(string name)
    {
        foreach (var file in Directory.GetFiles(DataFolder, $".{name}*.tmp"))
        {
            try
            {
                if (DateTime.UtcNow - File.GetLastWriteTimeUtc(file) > LeftoverAge) File.Delete(file);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                // Another game was faster, or still reads it.
            }
        }
    }
}
