using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace OrvPlugin.Data.SQLite;

/// <summary>
/// The keys of encrypted databases. Deriving one from its password takes longer than reading a table, and the game and its services open
/// copies of the same one, so each is derived only once.
/// </summary>
static class DatabaseKeys
{
    const int Rounds = 64007, SaltLength = 16, KeyLength = 32; // those of the cipher

    static readonly ConcurrentDictionary<(string Password, string Salt), string> known = new();

    /// <summary>Gives what opens a file like its password, only sooner; not if somebody has replaced it since.</summary>
    public static string Find(string file, string password)
    {
        byte[] salt = new byte[SaltLength];
        using (var database = File.OpenRead(file)) database.ReadAtLeast(salt, SaltLength, throwOnEndOfStream: false);
        password = password.TrimEnd('\n'); // as connections take it
        return known.GetOrAdd((password, Convert.ToHexString(salt)), _ => "raw:" + Convert.ToHexString(
            Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(password), salt, Rounds, HashAlgorithmName.SHA256, KeyLength)));
    }
}
