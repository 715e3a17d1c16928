namespace Engine;

/// <summary>Where the program's files lie: the user's own, those that can be made again, and the shipped ones.</summary>
public static class DataFolder
{
    // Links lead out of the folder.
    static readonly EnumerationOptions ownOnly = new() { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };

    /// <summary>The name of the program's folders; set once at its start.</summary>
    public static string ProgramName { get; set; } = AppDomain.CurrentDomain.FriendlyName;

    /// <summary>Holds what must last: settings, saved games.</summary>
    public static string User => Make("XDG_DATA_HOME", ".local/share", "data");

    /// <summary>Holds what may be deleted at any time: downloads, made pictures.</summary>
    public static string Cache => Make("XDG_CACHE_HOME", ".cache", "cache");

    /// <summary>Holds the shipped content: the folder "content" beside the program or above it.</summary>
    public static string Content { get; } = FindContent();

    /// <summary>
    /// Closes the first two to other users, who could otherwise speak to the program's services or keep it from starting by locking one of
    /// its files, and lets it write again what came back read-only from a backup.
    /// </summary>
    public static void MakeOurs()
    {
        foreach (string folder in new[] { User, Cache })
            try
            {
                if (!OperatingSystem.IsWindows())
                    File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
                foreach (var entry in new DirectoryInfo(folder).EnumerateFileSystemInfos("*", ownOnly))
                    if (entry.Exists && entry.Attributes.HasFlag(FileAttributes.ReadOnly)) MakeWritable(entry);
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // whoever writes there hears of it
    }

    static void MakeWritable(FileSystemInfo entry)
    {
        try { entry.Attributes &= ~FileAttributes.ReadOnly; }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            // Another window has just deleted it, or it is another user's. Neither must keep the rest from it.
        }
    }

    static string Make(string variable, string underHome, string onWindows)
    {
        string? named = Environment.GetEnvironmentVariable(variable);
        string folder = Path.IsPathRooted(named) ? Path.Combine(named, ProgramName)
            : OperatingSystem.IsWindows() ? Path.Combine(Find(Environment.SpecialFolder.LocalApplicationData), ProgramName, onWindows)
            : Path.Combine(Find(Environment.SpecialFolder.UserProfile), underHome, ProgramName);
        try { Directory.CreateDirectory(folder); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { } // whoever writes there hears of it
        return folder;
    }

    // One that isn't there, such as a disk that isn't mounted, is told to the player: elsewhere all would seem lost.
    static string Find(Environment.SpecialFolder kind) =>
        Environment.GetFolderPath(kind, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } found ? found : Path.GetTempPath();

    static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "content"))) return Path.Combine(folder.FullName, "content");
        return Path.Combine(AppContext.BaseDirectory, "content");
    }
}
