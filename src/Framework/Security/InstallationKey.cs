using System.Security.Cryptography;
using Engine;

namespace OrvPlugin.Security;

/// <summary>A random key that belongs to one installation and never leaves it.</summary>
public static class InstallationKey
{
    const int KeyBytes = 32;

    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    /// <summary>Reads the key, or draws a new one when there is none or it is damaged.</summary>
    public static byte[] LoadOrCreate(string path)
    {
        if (Read(path) is { } key) return key;
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var turn = FileLock.Take(path + ".lock", longestWait);
        return Read(path) ?? Create(path); // another program that started at the same time may have been faster
    }

    static byte[] Create(string path)
    {
        byte[] key = RandomNumberGenerator.GetBytes(KeyBytes);
        string beside = path + ".new";
        using (var file = PrivateFile.Create(beside)) file.Write(key);
        WholeFile.Put(beside, path);
        return key;
    }

    static byte[]? Read(string path) =>
        File.Exists(path) && File.ReadAllBytes(path) is { Length: KeyBytes } key ? key : null;
}
