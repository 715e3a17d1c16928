using System.Security.Cryptography;
using System.Text;

namespace OrvPlugin.Security;

/// <summary>
/// AES in CBC mode. The text forms take keys as they are and fill up with zeros, so that a text loses zeros at
/// its end; the byte forms fill keys up with blanks and keep every byte.
/// </summary>
public static class AESUtil
{
    const int KeyBytes = 32;
    const int BlockBytes = 16;

    public static string Encrypt(string text, string key, string iv)
    {
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        return Convert.ToBase64String(
            aes.EncryptCbc(Encoding.UTF8.GetBytes(text), Encoding.UTF8.GetBytes(iv), PaddingMode.Zeros));
    }

    public static string Decrypt(string text, string key, string iv)
    {
        using var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(key);
        var content = aes.DecryptCbc(Convert.FromBase64String(text), Encoding.UTF8.GetBytes(iv), PaddingMode.Zeros);
        return Encoding.UTF8.GetString(content).TrimEnd('\0');
    }

    public static string DefaultEncrypt(string text) => Encrypt(text, AESKey.DefaultKey, AESKey.DefaultIV);

    public static string DefaultDecrypt(string text) => Decrypt(text, AESKey.DefaultKey, AESKey.DefaultIV);

    public static byte[] Encrypt(byte[] data, string key, string iv)
    {
        using var aes = Aes.Create();
        aes.Key = Filled(key, KeyBytes);
        return aes.EncryptCbc(data, Filled(iv, BlockBytes));
    }

    /// <summary>Null when the data are damaged or were made with another key.</summary>
    public static byte[]? Decrypt(byte[] data, string key, string iv)
    {
        using var aes = Aes.Create();
        aes.Key = Filled(key, KeyBytes);
        try
        {
            return aes.DecryptCbc(data, Filled(iv, BlockBytes));
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    static byte[] Filled(string text, int length) => Encoding.UTF8.GetBytes(text.PadRight(length))[..length];
}

/// <summary>Whole files in the forms of <see cref="AESUtil"/>.</summary>
public static class AESFileUtil
{
    public static string ReadAllText(string path, string key, string iv) =>
        AESUtil.Decrypt(File.ReadAllText(path), key, iv);

    public static void WriteAllText(string path, string text, string key, string iv) =>
        File.WriteAllText(path, AESUtil.Encrypt(text, key, iv));

    public static byte[]? ReadAllBytes(string path, string key, string iv) =>
        AESUtil.Decrypt(File.ReadAllBytes(path), key, iv);

    public static void WriteAllBytes(string path, byte[] data, string key, string iv) =>
        File.WriteAllBytes(path, AESUtil.Encrypt(data, key, iv));
}
