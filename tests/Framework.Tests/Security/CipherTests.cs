/*
 * Holds the cipher and digest helpers to known outputs, round trips and refusals. The default DES
 * methods get their key through the static CipherKeys.Source, so the constructor puts a source
 * with fixed keys there and Dispose puts the former one back; otherwise these keys would stay in
 * force for later tests in the same process.
 */
using System.Security.Cryptography;
using GameUI;
using OrvPlugin.Security;

namespace OrvPlugin.Tests.Security;

public sealed class CipherTests : IDisposable
{
    const string Key = "0123456789abcdef";
    const string ShortKey = "Quobinex";

    /// <summary>
    /// Field initializers run before the constructor's body, so this still catches the former
    /// source.
    /// </summary>
    readonly Func<string, CipherKey?> _source = CipherKeys.Source;

    public CipherTests() =>
        CipherKeys.Source = name => name == "DESKey" ? new CipherKey(ShortKey, "vector-8") : null;

    public void Dispose() => CipherKeys.Source = _source;

    // The expected texts come from another implementation: openssl enc -aes-128-cbc -nopad and -des-cbc.
    [Fact]
    public void MatchesOtherImplementations()
    {
        Assert.Equal("C5sV2ktEoPUVHc/EwB811Q==", AESUtil.Encrypt("0123456789abcdef", Key, Key));
        Assert.Equal("71XSkfpG2wGAh0yqfP9Gdg==", AESUtil.Encrypt("你好", Key, Key));
        Assert.Equal("M8wOqYdbt7w=", DESUtil.Encrypt("你好", ShortKey, "vector-8"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("a")]
    [InlineData("sixteen letters!")]
    [InlineData("剑出如龙，一往无前 😀")]
    public void WhatWasEncipheredComesBack(string text)
    {
        // The zero byte at the end must survive the byte overloads, which it would not if they
        // stripped zeros as padding: "a" goes in as 61 00 and has to come back as two bytes.
        var bytes = System.Text.Encoding.UTF8.GetBytes(text + "\0");
        Assert.Equal(text, AESUtil.Decrypt(AESUtil.Encrypt(text, Key, Key), Key, Key));
        Assert.Equal(bytes, AESUtil.Decrypt(AESUtil.Encrypt(bytes, "any key", "any vector"), "any key", "any vector"));
        Assert.Equal(text, DESUtil.DefaultDecrypt(DESUtil.DefaultEncrypt(text)));
        Assert.Equal(bytes, DESUtil.DefaultDecrypt(DESUtil.DefaultEncrypt(bytes)));
        // The two keys differ in length but share their first eight characters, and only those
        // count.
        Assert.Equal(text, StringEncryption.DecryptDES(StringEncryption.EncryptDES(text, "Quobinex and more"), ShortKey));
    }

    [Fact]
    public void FailuresAreNeverTakenForResults()
    {
        Assert.ThrowsAny<Exception>(() => StringEncryption.EncryptDES("secret", "7 chars"));
        Assert.ThrowsAny<Exception>(() => StringEncryption.DecryptDES("not enciphered", ShortKey));
        Assert.ThrowsAny<CryptographicException>(() => AESUtil.Encrypt("secret", "10 letters", Key));
        // Seven bytes are no whole AES block; this overload answers with null instead of throwing.
        Assert.Null(AESUtil.Decrypt(new byte[7], "any key", "any vector"));
        Assert.Contains("AESKey", Assert.Throws<KeyNotFoundException>(() => AESUtil.DefaultEncrypt("secret")).Message);
    }

    [Fact]
    public void DigestsAreHexadecimal()
    {
        using var folder = new TemporaryFolder();
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", MD5Util.GetMD5("abc"));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", MD5Util.GetMD5ForFile(folder.Write("a", "abc")));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", StringEncryption.GetMD5_32("abc", "utf-8"));
        // The short form is the middle of the long one, digits 9 to 24, in capitals.
        Assert.Equal("3CD24FB0D6963F7D", StringEncryption.GetMd5_16("abc"));
        Assert.True("aF".EqualIgnoreCase("Af") && ((string?)null).EqualIgnoreCase(null) && !"a".EqualIgnoreCase(null));
    }
}
