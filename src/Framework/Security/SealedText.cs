/*
 * Packs a text into one Base64 string of nonce, tag and ciphertext, in that order. Seal and Open
 * share this layout, so a change to it or to the sizes makes texts sealed earlier unreadable.
 */
using System.Security.Cryptography;
using System.Text;

namespace OrvPlugin.Security;

/// <summary>Text under AES-GCM: nobody reads it without the key, and every change to it is noticed.</summary>
internal static class SealedText
{
    const int NonceBytes = 12;
    const int TagBytes = 16;

    public static string Seal(string text, byte[] key)
    {
        var content = Encoding.UTF8.GetBytes(text);
        var sealedText = new byte[NonceBytes + TagBytes + content.Length];
        var nonce = sealedText.AsSpan(0, NonceBytes);
        // Drawn anew for each text, since GCM loses its protection when a nonce repeats under one
        // key.
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(key, TagBytes);
        aes.Encrypt(nonce, content, sealedText.AsSpan(NonceBytes + TagBytes), sealedText.AsSpan(NonceBytes, TagBytes));
        return Convert.ToBase64String(sealedText);
    }

    /// <summary>Null when the text is damaged or was sealed with another key.</summary>
    public static string? Open(string text, byte[] key)
    {
        // Base64 decodes to fewer bytes than it has characters, so this always suffices; length
        // tells how many count.
        var sealedText = new byte[text.Length];
        // An empty text seals to exactly 12 + 16 = 28 bytes, so only less is refused.
        if (!Convert.TryFromBase64String(text, sealedText, out var length) || length < NonceBytes + TagBytes)
            return null;
        var content = new byte[length - NonceBytes - TagBytes];
        using var aes = new AesGcm(key, TagBytes);
        try
        {
            aes.Decrypt(
                sealedText.AsSpan(0, NonceBytes), sealedText.AsSpan(NonceBytes + TagBytes, content.Length),
                sealedText.AsSpan(NonceBytes, TagBytes), content);
        }
        catch (AuthenticationTagMismatchException)
        {
            return null;
        }
        return Encoding.UTF8.GetString(content);
    }
}
