namespace Engine;

/// <summary>Where the program's files lie: the user's own, those that can be made again, and the shipped ones.</summary>
public static class DataFolder
{
    /// <summary>The name of the program's folders; set once at its start.</summary>
    public static string ProgramName { get; set; } = AppDomain.CurrentDomain.FriendlyName;

    /// <summary>Holds what must last: settings, saved games.</summary>
    public static string User => Make("XDG_DATA_HOME", ".local/share");

    /// <summary>Holds what may be deleted at any time: downloads, made pictures.</summary>
    public static string Cache => Make("XDG_CACHE_HOME", ".cache");

    /// <summary>Holds the shipped content: the folder "content" beside the program or above it.</summary>
    public static string Content { get; } = FindContent();

    static string Make(string variable, string underHome)
    {
        string? root = Environment.GetEnvironmentVariable(variable);
        if (!Path.IsPathRooted(root)) // also when it isn't set
        {
            // One that isn't there, such as a disk that isn't mounted, is told to the player: elsewhere all would seem lost.
            string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
            root = Path.Combine(home.Length > 0 ? home : Path.GetTempPath(), underHome);
        }
        string folder = Path.Combine(root!, ProgramName);
        try { Directory.CreateDirectory(folder); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // whoever writes there hears of it
        return folder;
    }

    static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content"))) return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
