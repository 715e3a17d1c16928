using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>A number that was read, in the narrowest kind that holds it.</summary>
internal readonly struct JsonNumber
{
    private const NumberStyles Decimal = NumberStyles.AllowLeadingSign | NumberStyles.AllowDecimalPoint
        | NumberStyles.AllowExponent;

    // So many digits and a sign always fit 32 bits. Most numbers of a document are that short.
    private const int ShortNumber = 9;

    public JsonToken Kind { get; private init; }
    public long Integer { get; private init; }
    public double Fraction { get; private init; }

    /// <summary>The integer lies beyond the signed range; its bits are those of an unsigned one.</summary>
    public bool IsUnsigned { get; private init; }

    public static JsonNumber Parse(ReadOnlySpan<char> digits, bool isInteger)
    {
        if (isInteger && digits.Length <= ShortNumber)
            return ParseShort(digits);
        var culture = CultureInfo.InvariantCulture;
        if (!isInteger)
        {
            if (float.TryParse(digits, Decimal, culture, out var single) && float.IsFinite(single))
                return new JsonNumber { Kind = JsonToken.Float, Fraction = single };
            if (double.TryParse(digits, Decimal, culture, out var wide) && double.IsFinite(wide))
                return new JsonNumber { Kind = JsonToken.Double, Fraction = wide };
        }
        else if (long.TryParse(digits, NumberStyles.AllowLeadingSign, culture, out var integer))
        {
            return new JsonNumber { Kind = integer == (int)integer ? JsonToken.Int : JsonToken.Long, Integer = integer };
        }
        else if (ulong.TryParse(digits, NumberStyles.None, culture, out var unsigned))
        {
            return new JsonNumber { Kind = JsonToken.Long, Integer = (long)unsigned, IsUnsigned = true };
        }
        throw new JsonException($"Number '{digits}' is too large");
    }

    private static JsonNumber ParseShort(ReadOnlySpan<char> digits)
    {
        var isNegative = digits[0] == '-';
        var integer = 0;
        foreach (var digit in isNegative ? digits[1..] : digits)
            integer = integer * 10 + (digit - '0');
        return new JsonNumber { Kind = JsonToken.Int, Integer = isNegative ? -integer : integer };
    }
}
