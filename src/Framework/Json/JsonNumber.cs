using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>A number that was read, in the narrowest kind that holds it.</summary>
internal readonly struct JsonNumber
{
    const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint
        | NumberStyles.AllowExponent;

    // So many digits and a sign always fit 32 bits. Most numbers of a document are that short.
    const int ShortNumber = 9;

    public JsonToken Kind { get; private init; }

    /// <summary>The integer lies beyond the signed range.</summary>
    public bool IsUnsigned { get; private init; }

    /// <summary>The integer itself, or the bits of a 64-bit fraction.</summary>
    public long Bits { get; private init; }

    public double Fraction => BitConverter.Int64BitsToDouble(Bits);

    public static JsonNumber Parse(ReadOnlySpan<char> digits, bool isInteger)
    {
        if (isInteger && digits.Length <= ShortNumber) return ParseShort(digits);
        var culture = CultureInfo.InvariantCulture;
        if (!isInteger)
        {
            if (float.TryParse(digits, Decimal, culture, out var single) && float.IsFinite(single))
                return new JsonNumber { Kind = JsonToken.Float, Bits = BitConverter.DoubleToInt64Bits(single) };
            if (double.TryParse(digits, Decimal, culture, out var wide) && double.IsFinite(wide))
                return new JsonNumber { Kind = JsonToken.Double, Bits = BitConverter.DoubleToInt64Bits(wide) };
        }
        else if (long.TryParse(digits, NumberStyles.AllowLeadingSign, culture, out var integer))
        {
            return new JsonNumber { Kind = integer == (int)integer ? JsonToken.Int : JsonToken.Long, Bits = integer };
        }
        else if (ulong.TryParse(digits, NumberStyles.None, culture, out var unsigned))
        {
            return new JsonNumber { Kind = JsonToken.Long, Bits = (long)unsigned, IsUnsigned = true };
        }
        throw new JsonException($"Number '{digits}' is too large");
    }

    static JsonNumber ParseShort(ReadOnlySpan<char> digits)
    {
        var isNegative = digits[0] == '-';
        var integer = 0;
        foreach (var digit in isNegative ? digits[1..] : digits) integer = integer * 10 + (digit - '0');
        return new JsonNumber { Kind = JsonToken.Int, Bits = isNegative ? -integer : integer };
    }
}
