using System.Globalization;

namespace GameUI;

/// <summary>Texts that carry their marks in brackets: "[b]", "[u]", "[ff0000]red[-]", "[url=...]".</summary>
public static partial class UIData
{
    static readonly Color invisible = new(0, 0, 0, 0);

    /// <summary>Steps over a mark, if there is one at the index.</summary>
    public static bool ParseSymbol(string text, ref int index)
    {
        int sub = 1;
        bool bold = false, italic = false, underline = false, strike = false, ignoreColor = false;
        return ParseSymbol(text, ref index, null, false, ref sub, ref bold, ref italic, ref underline, ref strike, ref ignoreColor);
    }

    /// <summary>
    /// Reads a mark, if there is one at the index, and steps over it. The last of the colors is the one in force; the first is
    /// the text's own and stays. Sub is 0 for usual letters, 1 for lowered and 2 for raised ones.
    /// </summary>
    public static bool ParseSymbol(string text, ref int index, List<Color>? colors, bool premultiply, ref int sub,
        ref bool bold, ref bool italic, ref bool underline, ref bool strike, ref bool ignoreColor)
    {
        int end = index < text.Length && text[index] == '[' ? text.IndexOf(']', index) : -1;
        string mark = end < 0 ? "" : text[(index + 1)..end];
        switch (mark)
        {
            case "b": bold = true; break;
            case "i": italic = true; break;
            case "u": underline = true; break;
            case "s": strike = true; break;
            case "c": ignoreColor = true; break;
            case "/b": bold = false; break;
            case "/i": italic = false; break;
            case "/u": underline = false; break;
            case "/s": strike = false; break;
            case "/c": ignoreColor = false; break;
            case "sub": sub = 1; break;
            case "sup": sub = 2; break;
            case "/sub" or "/sup": sub = 0; break;
            case "/url": break;
            case "-":
                if (colors?.Count > 1) colors.RemoveAt(colors.Count - 1);
                break;
            default:
                if (string.CompareOrdinal(text, index, "[url=", 0, 5) == 0) end = end < 0 ? text.Length - 1 : end;
                else if (mark.Length is not (2 or 6 or 8) || !mark.All(IsHex)) return false;
                else if (mark.Length > 2 && colors is not null) colors.Add(ReadColor(mark, colors, premultiply));
                break;
        }
        index = end + 1;
        return true;
    }

    public static bool IsHex(char ch) => char.IsAsciiHexDigit(ch);

    /// <summary>The worth of a digit, 15 for whatever is none.</summary>
    public static int HexToDecimal(char ch) => IsHex(ch) ? Convert.ToInt32(ch.ToString(), 16) : 15;

    public static Color ParseColor24(string text, int offset) => new(Part(text, offset), Part(text, offset + 2), Part(text, offset + 4));
    public static Color ParseColor32(string text, int offset) => ParseColor24(text, offset).WithAlpha(Part(text, offset + 6));

    /// <summary>A color as one number: red, green, blue, opacity, a byte each.</summary>
    public static int ColorToInt(Color c) => Byte(c.R) << 24 | Byte(c.G) << 16 | Byte(c.B) << 8 | Byte(c.A);

    public static string EncodeColor24(Color c) => DecimalToHex24(ColorToInt(c) >> 8);
    public static string EncodeColor32(Color c) => DecimalToHex32(ColorToInt(c));
    public static string DecimalToHex8(int num) => (num & 0xFF).ToString("X2", CultureInfo.InvariantCulture);
    public static string DecimalToHex24(int num) => (num & 0xFFFFFF).ToString("X6", CultureInfo.InvariantCulture);
    public static string DecimalToHex32(int num) => num.ToString("X8", CultureInfo.InvariantCulture);

    static Color ReadColor(string digits, List<Color> colors, bool premultiply)
    {
        var color = digits.Length == 8 ? ParseColor32(digits, 0) : ParseColor24(digits, 0).WithAlpha(colors.Count > 0 ? colors[^1].A : 1);
        return premultiply && color.A != 1 ? Color.Mix(invisible, color, color.A) : color;
    }

    static float Part(string text, int offset) => (HexToDecimal(text[offset]) << 4 | HexToDecimal(text[offset + 1])) / 255f;
    static int Byte(float part) => (int)MathF.Round(part * 255);
}
