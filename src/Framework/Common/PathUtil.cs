namespace OrvPlugin.Common;

public static class PathUtil
{
    /// <summary>A file's path below the nearest folder whose name ends in "Resources", or null if it lies in none.</summary>
    public static string? GetResourcePath(string path, bool withExtension)
    {
        const string Folder = "Resources/";
        path = path.Replace('\\', '/');
        int at = path.LastIndexOf(Folder, StringComparison.Ordinal);
        if (at < 0) return null;
        string below = path[(at + Folder.Length)..];
        return withExtension ? below : Path.ChangeExtension(below, null);
    }
}
