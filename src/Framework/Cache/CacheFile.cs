namespace OrvPlugin.Cache;

/// <summary>Small files that outlive a run, by names below one folder.</summary>
public static class CacheFile
{
    /// <summary>The folder, ending in "/". Each player has one.</summary>
    public static string RootDir { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public static bool Read(string name, out string? text) => throw new NotImplementedException();
    public static bool Save(string name, string text) => throw new NotImplementedException();
    public static bool Save(string name, byte[] data) => throw new NotImplementedException();
    public static bool IsFileExist(string name) => throw new NotImplementedException();
    public static bool IsDirExist(string name) => throw new NotImplementedException();
    public static bool DeleteFile(string name) => throw new NotImplementedException();
    public static bool DeleteDir(string name) => throw new NotImplementedException();

    /// <summary>Deletes everything below the folder.</summary>
    public static void Clear() => throw new NotImplementedException();
}
