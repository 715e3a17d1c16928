using System.Security.Cryptography;

namespace OrvPlugin.Security;

/// <summary>A random key that belongs to one installation and never leaves it.</summary>
public static class InstallationKey
{
    const int KeyBytes = 32;

    /// <summary>Reads the key, or draws a new one when there is none or it is damaged.</summary>
    public static byte[] LoadOrCreate(string path)
    {
        if (Read(path) is { } key) return key;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var newPath = $"{path}.{Guid.NewGuid():N}";
        using (var file = new FileStream(newPath, PrivateFile()))
            file.Write(RandomNumberGenerator.GetBytes(KeyBytes));
        File.Delete(path);
        try
        {
            File.Move(newPath, path);
        }
        catch (IOException) when (File.Exists(path))
        {
            // Another program started at the same time and was faster: both go on with its key.
            File.Delete(newPath);
        }
        return Read(path) ?? throw new IOException($"The key {path} can't be read back");
    }

    static byte[]? Read(string path) =>
        File.Exists(path) && File.ReadAllBytes(path) is { Length: KeyBytes } key ? key : null;

    static FileStreamOptions PrivateFile()
    {
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }
}
