using System.Security.Cryptography;
using System.Text;

namespace OrvPlugin.Security;

/// <summary>
/// DES in CBC mode, for shipped configuration and local caches. It only hides content from a casual look;
/// what must stay secret belongs into <see cref="SettingsAES"/>.
/// </summary>
public static class DESUtil
{
    public static byte[] Encrypt(byte[] data, string key, string iv)
    {
        using var des = DES.Create();
        des.Key = Encoding.ASCII.GetBytes(key);
        return des.EncryptCbc(data, Encoding.ASCII.GetBytes(iv));
    }

    public static byte[] Decrypt(byte[] data, string key, string iv)
    {
        using var des = DES.Create();
        des.Key = Encoding.ASCII.GetBytes(key);
        return des.DecryptCbc(data, Encoding.ASCII.GetBytes(iv));
    }

    public static string Encrypt(string text, string key, string iv) =>
        Convert.ToBase64String(Encrypt(Encoding.UTF8.GetBytes(text), key, iv));

    public static string Decrypt(string text, string key, string iv) =>
        Encoding.UTF8.GetString(Decrypt(Convert.FromBase64String(text), key, iv));

    public static byte[] DefaultEncrypt(byte[] data) => Encrypt(data, DESKey.DefaultKey, DESKey.DefaultIV);
    public static byte[] DefaultDecrypt(byte[] data) => Decrypt(data, DESKey.DefaultKey, DESKey.DefaultIV);
    public static string DefaultEncrypt(string text) => Encrypt(text, DESKey.DefaultKey, DESKey.DefaultIV);
    public static string DefaultDecrypt(string text) => Decrypt(text, DESKey.DefaultKey, DESKey.DefaultIV);
}

/// <summary>Whole files in the forms of <see cref="DESUtil"/>.</summary>
public static class DESFileUtil
{
    public static string ReadAllText(string path, string key, string iv) =>
        DESUtil.Decrypt(File.ReadAllText(path), key, iv);

    public static void WriteAllText(string path, string text, string key, string iv) =>
        File.WriteAllText(path, DESUtil.Encrypt(text, key, iv));

    public static byte[] ReadAllBytes(string path, string key, string iv) =>
        DESUtil.Decrypt(File.ReadAllBytes(path), key, iv);

    public static void WriteAllBytes(string path, byte[] data, string key, string iv) =>
        File.WriteAllBytes(path, DESUtil.Encrypt(data, key, iv));

    public static string DefaultRead(string path) => DESUtil.DefaultDecrypt(File.ReadAllText(path));

    public static void DefaultWrite(string path, string text) =>
        File.WriteAllText(path, DESUtil.DefaultEncrypt(text));

    /// <summary>Writes the enciphered form of a plain text file.</summary>
    public static void DefaultEncrypt(string path, string target) => DefaultWrite(target, File.ReadAllText(path));

    /// <summary>Writes the plain form of an enciphered text file.</summary>
    public static void DefaultDecrypt(string path, string target) => File.WriteAllText(target, DefaultRead(path));
}
