using System.Text;

namespace OrvPlugin.QR;

/// <summary>How much of a symbol may be damaged: about 7, 15, 25 or 30 percent.</summary>
public enum ECCLevel { L, M, Q, H }

public enum EncodingMode { Numeric = 1, Alphanumeric = 2, Byte = 4 }

/// <summary>Turns a text into the smallest symbol of ISO/IEC 18004 that holds it, all of it in one mode.</summary>
public static class QRCodeGenerator
{
    const string Alphabet = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ $%*+-./:";
    const int LastVersion = 40, ModeBits = 4, TerminatorBits = 4;
    static readonly byte[] padding = [0b11101100, 0b00010001];

    /// <param name="utf8BOM">Whether a text beyond Latin-1 begins with the mark of its encoding.</param>
    public static QRCode CreateQrCode(string plainText, ECCLevel eccLevel, bool utf8BOM = false)
    {
        var mode = plainText.All(char.IsAsciiDigit) ? EncodingMode.Numeric
            : plainText.All(Alphabet.Contains) ? EncodingMode.Alphanumeric : EncodingMode.Byte;
        var payload = mode switch
        {
            EncodingMode.Numeric => Pack(plainText, 10, [4, 7, 10]),
            EncodingMode.Alphanumeric => Pack(plainText, Alphabet.Length, [6, 11]),
            _ => [.. BytesOf(plainText, utf8BOM).SelectMany(static part => Bits(part, 8))],
        };
        int count = mode == EncodingMode.Byte ? payload.Length / 8 : plainText.Length;
        for (int version = 1; version <= LastVersion; version++)
        {
            var symbol = new Symbol(version, eccLevel);
            var blocks = new CodeBlocks(version, eccLevel, symbol.FreeModules / 8);
            bool[] message = [.. Bits((int)mode, ModeBits), .. Bits(count, CountBits(mode, version)), .. payload];
            if (message.Length <= blocks.DataWords * 8) return symbol.Finish(blocks.Protect(Fill(message, blocks.DataWords)));
        }
        throw new ArgumentException($"No QR code of level {eccLevel} holds {count} characters", nameof(plainText));
    }

    /// <summary>The highest first.</summary>
    internal static IEnumerable<bool> Bits(int value, int width) => Enumerable.Range(1, width).Select(i => (value >> width - i & 1) != 0);

    // A group of characters is one number; a shorter last group takes fewer bits.
    static bool[] Pack(string text, int radix, int[] widths) =>
    [
        .. text.Chunk(widths.Length).SelectMany(group =>
            Bits(group.Aggregate(0, (number, letter) => number * radix + Alphabet.IndexOf(letter)), widths[group.Length - 1])),
    ];

    static byte[] BytesOf(string text, bool isMarked) => text.All(static letter => letter <= byte.MaxValue)
        ? Encoding.Latin1.GetBytes(text) : [.. isMarked ? Encoding.UTF8.Preamble : [], .. Encoding.UTF8.GetBytes(text)];

    static int CountBits(EncodingMode mode, int version)
    {
        int[] widths = mode switch { EncodingMode.Numeric => [10, 12, 14], EncodingMode.Alphanumeric => [9, 11, 13], _ => [8, 16, 16] };
        return widths[version < 10 ? 0 : version < 27 ? 1 : 2];
    }

    static byte[] Fill(bool[] message, int length)
    {
        var words = new byte[length];
        for (int i = 0; i < message.Length; i++)
            if (message[i]) words[i / 8] |= (byte)(0x80 >> i % 8);
        int used = (message.Length + TerminatorBits + 7) / 8;
        for (int i = used; i < length; i++) words[i] = padding[(i - used) % 2];
        return words;
    }
}
