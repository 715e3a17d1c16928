namespace Realm.Storage;

/// <summary>A file that has served.</summary>
static class Leftover
{
    /// <summary>
    /// Deletes it. False when there was none, or when it has to stay for now: Windows keeps what another program has open, such as a virus
    /// scanner.
    /// </summary>
    public static bool Remove(string file)
    {
        bool wasThere = File.Exists(file);
        try { File.Delete(file); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { return false; }
        return wasThere;
    }
}
