using Engine;
using OrvPlugin.Security;

namespace OrvPlugin.Cache;

/// <summary>
/// Small files that outlive a run, by names such as "Notice/Index" below one folder. A name that leads out of the
/// folder is refused like a file that can't be reached.
/// </summary>
public static class CacheFile
{
    /// <summary>The folder, ending in "/". Each player has one. All of them lie in the user's data folder; another is refused.</summary>
    public static string RootDir
    {
        get;
        set => field = IsWithin(DataFolder.User, value) ? value : throw new ArgumentException($"{value} lies outside of the data folder");
    } = DataFolder.User + "/cache/";

    /// <summary>Reads a whole file; false when there is none or it can't be read.</summary>
    public static bool Read(string name, out string? text)
    {
        text = null;
        if (!IsFileExist(name)) return false;
        try { text = File.ReadAllText(Place(name)); }
        catch (Exception fault) { Log.Exception($"[CacheFile] {name} can't be read", fault); }
        return text is not null;
    }

    /// <summary>Writes a whole file; false when that wasn't possible, which leaves the earlier one as it was.</summary>
    public static bool Save(string name, string text) => Save(name, System.Text.Encoding.UTF8.GetBytes(text));

    public static bool Save(string name, byte[] data)
    {
        try
        {
            WholeFile.Write(Place(name), data);
            return true;
        }
        catch (Exception fault)
        {
            Log.Exception($"[CacheFile] {name} can't be saved", fault);
            return false;
        }
    }

    /// <summary>Writes a file that only this installation can read, and in which every change is noticed.</summary>
    public static bool SaveSealed(string name, string text) => Save(name, SealedText.Seal(text, SettingsAES.KeyFor(nameof(CacheFile))));

    /// <summary>Null when there is none, or it is damaged or of another installation.</summary>
    public static string? ReadSealed(string name) =>
        Read(name, out string? text) ? SealedText.Open(text!, SettingsAES.KeyFor(nameof(CacheFile))) : null;

    public static bool IsFileExist(string name) => Try(name, File.Exists);
    public static bool IsDirExist(string name) => Try(name, Directory.Exists);
    public static bool DeleteFile(string name) => IsFileExist(name) && Try(name, static file => { File.Delete(file); return true; });
    public static bool DeleteDir(string name) => Try(name, static folder => { Directory.Delete(folder, true); return true; });

    /// <summary>Deletes everything below the folder; what is in use stays.</summary>
    public static void Clear()
    {
        try
        {
            if (Directory.Exists(RootDir)) Directory.Delete(RootDir, true);
            Directory.CreateDirectory(RootDir);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException) { }
    }

    static bool Try(string name, Func<string, bool> step)
    {
        try { return step(Place(name)); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or ArgumentException) { return false; }
    }

    static string Place(string name)
    {
        string place = Path.Combine(RootDir, name);
        return IsWithin(RootDir, place) ? Path.GetFullPath(place) : throw new ArgumentException("The name leads out of the cache folder");
    }

    static bool IsWithin(string folder, string place)
    {
        string root = Path.GetFullPath(folder + "/"), full = Path.GetFullPath(place);
        return full.Length > root.Length && full.StartsWith(root, StringComparison.Ordinal);
    }
}
