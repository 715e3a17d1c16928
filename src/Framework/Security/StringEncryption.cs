using System.Security.Cryptography;
using System.Text;
using OrvPlugin.Security;

namespace GameUI;

/// <summary>Ciphers and digests of the texts that screens save. Every failure reaches the caller.</summary>
public static class StringEncryption
{
    const int KeyLength = 8;

    /// <summary>Enciphers a text under the first 8 characters of the key.</summary>
    public static string EncryptDES(string encryptString, string encryptKey) =>
        DESUtil.Encrypt(encryptString, Shortened(encryptKey), DESKey.DefaultIV);

    public static string DecryptDES(string decryptString, string decryptKey) =>
        DESUtil.Decrypt(decryptString, Shortened(decryptKey), DESKey.DefaultIV);

    /// <summary>The MD5 digest of a text in a character set such as "utf-8".</summary>
    public static string GetMD5_32(string s, string _input_charset) =>
        MD5Util.GetMD5(Encoding.GetEncoding(_input_charset).GetBytes(s));

    /// <summary>The middle half of the MD5 digest, in upper-case digits.</summary>
    public static string GetMd5_16(string ConvertString) =>
        Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(ConvertString)).AsSpan(4, 8));

    static string Shortened(string key) => key.Length >= KeyLength
        ? key[..KeyLength]
        : throw new ArgumentException($"The key has fewer than {KeyLength} characters", nameof(key));
}
