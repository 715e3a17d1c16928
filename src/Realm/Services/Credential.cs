using System.Security.Cryptography;
using System.Text;

namespace Realm.Services;

/// <summary>Keeps passwords and tokens so that nobody can read them out of the file.</summary>
static class Credential
{
    const int Bytes = 32;

    /// <summary>Tests that sign in hundreds of times make do with fewer.</summary>
    public static int Rounds { get; set; } = 210_000;

    /// <summary>A salted hash that takes long to compute, so that guessing takes longer.</summary>
    public static string Protect(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}:{Convert.ToHexString(salt)}:{Convert.ToHexString(Hash(password, salt, Rounds))}";
    }

    public static bool Matches(string password, Account account)
    {
        string[] parts = account.Credential.Split(':');
        byte[] hash = Hash(password, Convert.FromHexString(parts[1]), int.Parse(parts[0]));
        return CryptographicOperations.FixedTimeEquals(hash, Convert.FromHexString(parts[2]));
    }

    /// <summary>A random text that can't be guessed.</summary>
    public static string Create() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>For random texts, which need no slow hash.</summary>
    public static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    static byte[] Hash(string password, byte[] salt, int rounds) =>
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, Bytes);
}
