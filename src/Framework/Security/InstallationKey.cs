using System.Security.Cryptography;
using Engine;

namespace OrvPlugin.Security;

/// <summary>
/// A random key that belongs to one installation and never leaves it. Nothing else opens what it has sealed, so it has a copy with a
/// checksum. That also remembers other keys that were found in its place, as after settings came from another computer.
/// </summary>
public static class InstallationKey
{
    const int KeyBytes = 32, EntryBytes = KeyBytes + SHA256.HashSizeInBytes;

    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(5);

    /// <summary>Gives the key, which is drawn if there is none, and behind it those others.</summary>
    public static byte[][] LoadOrCreate(string path)
    {
        try { return Keep(path); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException && Read(path) is { Length: > 0 } found)
        {
            return found; // a full disk keeps nobody from what is there
        }
    }

    static byte[][] Keep(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var turn = FileLock.Take(path + ".lock", longestWait);
        byte[][] keys = Read(path); // another program that started at the same time may have been faster
        if (keys.Length == 0) keys = [RandomNumberGenerator.GetBytes(KeyBytes)];
        Write(path, keys[0]);
        Write(CopyOf(path), [.. keys.SelectMany(WithChecksum)]);
        return keys;
    }

    // A sound copy has the last word: what else lies in the key's place may be damaged.
    static byte[][] Read(string path)
    {
        byte[][] copied = [.. ReadFile(CopyOf(path)).Chunk(EntryBytes).Select(static entry => IsSound(entry) ? entry[..KeyBytes] : [])];
        byte[][] all = [.. copied.Take(1), ReadFile(path), .. copied.Skip(1)];
        return [.. all.Where(static key => key.Length == KeyBytes).DistinctBy(static key => Convert.ToHexString(key))];
    }

    static void Write(string file, byte[] content)
    {
        if (ReadFile(file).SequenceEqual(content)) return;
        string beside = file + ".new";
        using (var made = PrivateFile.Create(beside)) made.Write(content);
        WholeFile.Put(beside, file);
    }

    static string CopyOf(string path) => path + ".copy";

    static byte[] ReadFile(string file) => File.Exists(file) ? File.ReadAllBytes(file) : [];

    static bool IsSound(byte[] entry) => entry.SequenceEqual(WithChecksum(entry.Take(KeyBytes)));

    static byte[] WithChecksum(IEnumerable<byte> key) => [.. key, .. SHA256.HashData([.. key])];
}
