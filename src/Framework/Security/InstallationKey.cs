using System.Security.Cryptography;
using Engine;

namespace OrvPlugin.Security;

/// <summary>
/// A random key that belongs to one installation and never leaves it. It is kept twice, each time with a checksum, since nothing else opens
/// what it has sealed.
/// </summary>
public static class InstallationKey
{
    const int KeyBytes = 32;

    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    /// <summary>Reads the key, or draws a new one when there is none or both are damaged.</summary>
    public static byte[] LoadOrCreate(string path)
    {
        string copy = path + ".copy";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var turn = FileLock.Take(path + ".lock", longestWait); // another program may start at the same time
        byte[]? known = Read(path) ?? Read(copy);
        byte[] key = known ?? RandomNumberGenerator.GetBytes(KeyBytes);
        try
        {
            Keep(key, path);
            Keep(key, copy);
        }
        catch (IOException) when (known is not null) { } // a full disk keeps nobody from what is there
        return key;
    }

    /// <summary>Null when there is none or it is damaged. Earlier versions kept it without a checksum.</summary>
    static byte[]? Read(string file)
    {
        if (!File.Exists(file)) return null;
        byte[] content = File.ReadAllBytes(file);
        byte[] key = content[..Math.Min(KeyBytes, content.Length)];
        return content.Length == KeyBytes || content.SequenceEqual(WithChecksum(key)) ? key : null;
    }

    static void Keep(byte[] key, string file)
    {
        byte[] content = WithChecksum(key);
        byte[] before = File.Exists(file) ? File.ReadAllBytes(file) : [];
        if (before.SequenceEqual(content)) return;
        if (before.Length > 0 && !before.AsSpan().StartsWith(key)) SetAside(file);
        string beside = file + ".new";
        using (var made = PrivateFile.Create(beside)) made.Write(content);
        WholeFile.Put(beside, file);
    }

    // Another installation's key, or one with a wrong byte, may still be wanted.
    static void SetAside(string file)
    {
        string aside = $"{file}.damaged-{DateTime.Now:yyyyMMdd-HHmmss-fff}";
        File.Move(file, aside);
        Log.Error($"[Settings] {file} is damaged or replaced; it now lies in {aside}");
    }

    static byte[] WithChecksum(byte[] key) => [.. key, .. SHA256.HashData(key)];
}
