namespace GameClient;

/// <summary>Short texts for large numbers: each character holds up to six bits.</summary>
public static class NumberConverter
{
    const string digits = "0123456789abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ+/";

    /// <summary>Writes a number with so many bits, 1 to 6, in each character.</summary>
    public static string CompressNumber(long number, int shift)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(number);
        if (shift is < 1 or > 6) throw new ArgumentOutOfRangeException(nameof(shift));
        Span<char> text = stackalloc char[64];
        int start = text.Length;
        do text[--start] = digits[(int)(number & (1 << shift) - 1)];
        while ((number >>= shift) != 0);
        return new(text[start..]);
    }

    public static long UnCompressNumber(string text, int shift)
    {
        long number = 0;
        foreach (char c in text) number = (number << shift) + getCharIndexNum(c);
        return number;
    }

    /// <summary>The worth of a character, 0 for one that means nothing.</summary>
    public static int getCharIndexNum(char c) => Math.Max(0, digits.IndexOf(c));
}
