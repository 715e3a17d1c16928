using System.Security.Cryptography;
using System.Text;

namespace Realm.Services;

/// <summary>Keeps passwords and tokens so that nobody can read them out of the file.</summary>
static class Credential
{
    const int Bytes = 32;

    const int Last = int.MaxValue;

    // One at a time, however many ask at once: the others wait without holding up a thread that players need. Older accounts go first and
    // new passwords last, so that no program keeps a player out with accounts that it has just made.
    static readonly Turns turns = new();

    /// <summary>Tests that sign in hundreds of times make do with fewer.</summary>
    public static int Rounds { get; set; } = 210_000;

    /// <summary>A salted hash that takes long to compute, so that guessing takes longer.</summary>
    public static async Task<string> Protect(string password)
    {
        byte[] salt = RandomNumberGenerator.GetBytes(16);
        return $"{Rounds}:{Convert.ToHexString(salt)}:{Convert.ToHexString(await Hash(password, salt, Rounds, Last))}";
    }

    public static async Task<bool> Matches(string password, Account account)
    {
        string[] parts = account.Credential.Split(':');
        byte[] hash = await Hash(password, Convert.FromHexString(parts[1]), int.Parse(parts[0]), account.ID);
        return CryptographicOperations.FixedTimeEquals(hash, Convert.FromHexString(parts[2]));
    }

    /// <summary>A random text that can't be guessed.</summary>
    public static string Create() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>For random texts, which need no slow hash.</summary>
    public static string Digest(string text) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    static async Task<byte[]> Hash(string password, byte[] salt, int rounds, int rank)
    {
        await turns.Take(rank);
        try { return Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA512, Bytes); }
        finally { turns.End(); }
    }
}
