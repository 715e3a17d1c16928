namespace OrvPlugin.Security;

/// <summary>The key and the initialization vector of a cipher, as text.</summary>
public sealed record CipherKey(string Key, string IV);

/// <summary>Keys are never part of the program: the host says at its start where they are found.</summary>
public static class CipherKeys
{
    /// <summary>Gives the key of a name, or null.</summary>
    public static Func<string, CipherKey?> Source { get; set; } = _ => null;

    internal static CipherKey Find(string name) =>
        Source(name) ?? throw new KeyNotFoundException($"There is no cipher key named \"{name}\"");
}

public static class AESKey
{
    const string DefaultName = "AESKey";

    public static string DefaultKey => Key(DefaultName);
    public static string DefaultIV => IV(DefaultName);
    public static string Key(string keyName) => CipherKeys.Find(keyName).Key;
    public static string IV(string keyName) => CipherKeys.Find(keyName).IV;
}

public static class DESKey
{
    const string DefaultName = "DESKey";

    public static string DefaultKey => Key(DefaultName);
    public static string DefaultIV => IV(DefaultName);
    public static string Key(string keyName) => CipherKeys.Find(keyName).Key;
    public static string IV(string keyName) => CipherKeys.Find(keyName).IV;
}
