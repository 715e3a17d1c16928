namespace OrvPlugin.Data.Json;

/// <summary>Cuts a text into symbols. Besides plain JSON it knows comments and texts in apostrophes.</summary>
internal sealed class JsonLexer(string text)
{
    const char EndOfText = '\uFFFF';

    int position;
    int start;
    int length;
    bool isUnescaped;
    char[] buffer = [];

    public bool AllowComments { get; set; } = true;
    public bool AllowSingleQuotedStrings { get; set; } = true;

    public JsonSymbol Symbol { get; private set; }

    /// <summary>Of a number: has it neither a point nor an exponent?</summary>
    public bool IsInteger { get; private set; }

    /// <summary>The digits of the last number, or the content of the last text.</summary>
    public ReadOnlySpan<char> Span => isUnescaped ? buffer.AsSpan(0, length) : text.AsSpan(start, length);

    /// <summary>Moves to the next symbol; false at the end of the text, where an unfinished symbol is dropped.</summary>
    public bool Next()
    {
        var source = text;
        while ((uint)position < (uint)source.Length)
        {
            var character = source[position++];
            switch (character)
            {
                case ' ' or (>= '\t' and <= '\r'):
                    continue;
                case ',' or ':' or '[' or ']' or '{' or '}':
                    return Found((JsonSymbol)character);
                case '"':
                case '\'' when AllowSingleQuotedStrings:
                    return ReadText(character) && Found(JsonSymbol.Text);
                case '-' or (>= '0' and <= '9'):
                    ReadNumber();
                    return Found(JsonSymbol.Number);
                case 't':
                    return ReadWord("rue", JsonSymbol.True);
                case 'f':
                    return ReadWord("alse", JsonSymbol.False);
                case 'n':
                    return ReadWord("ull", JsonSymbol.Null);
                case '/' when AllowComments:
                    SkipComment();
                    continue;
                default:
                    throw new JsonException(character);
            }
        }
        return false;
    }

    bool Found(JsonSymbol symbol)
    {
        Symbol = symbol;
        return true;
    }

    char Current => position < text.Length ? text[position] : EndOfText;

    bool ReadWord(string rest, JsonSymbol symbol)
    {
        foreach (var expected in rest)
        {
            if (Current != expected) throw new JsonException(Current);
            position++;
        }
        return Found(symbol);
    }

    void ReadNumber()
    {
        isUnescaped = false;
        start = position - 1;
        IsInteger = true;
        if (text[start] == '-')
        {
            RequireDigit();
            position++;
        }
        if (text[position - 1] != '0') SkipDigits();
        if (Current == '.')
        {
            IsInteger = false;
            position++;
            RequireDigit();
            SkipDigits();
        }
        if (Current is 'e' or 'E')
        {
            IsInteger = false;
            position++;
            if (Current is '+' or '-') position++;
            RequireDigit();
            SkipDigits();
        }
        length = position - start;
        if (Current is not (',' or ']' or '}' or ' ' or (>= '\t' and <= '\r') or EndOfText))
            throw new JsonException(Current);
    }

    void SkipDigits()
    {
        var source = text;
        var end = position;
        while ((uint)end < (uint)source.Length && char.IsAsciiDigit(source[end])) end++;
        position = end;
    }

    void RequireDigit()
    {
        if (!char.IsAsciiDigit(Current)) throw new JsonException(Current);
    }

    bool ReadText(char quote)
    {
        isUnescaped = false;
        start = position;
        length = text.AsSpan(start).IndexOfAny(quote, '\\');
        if (length < 0) return ToEnd();
        position += length + 1;
        return text[position - 1] == quote || ReadEscapedText(quote);
    }

    // Starts behind the first backslash.
    bool ReadEscapedText(char quote)
    {
        var run = text.AsSpan(start, length);
        isUnescaped = true;
        length = 0;
        while (true)
        {
            Append(run);
            if (text[position - 1] == quote) return true;
            if (!ReadEscape()) return ToEnd();
            var runLength = text.AsSpan(position).IndexOfAny(quote, '\\');
            if (runLength < 0) return ToEnd();
            run = text.AsSpan(position, runLength);
            position += runLength + 1;
        }
    }

    bool ReadEscape()
    {
        var character = Current;
        position++;
        switch (character)
        {
            case '"' or '\'' or '/' or '\\': Append([character]); return true;
            case 'b': Append("\b"); return true;
            case 'f': Append("\f"); return true;
            case 'n': Append("\n"); return true;
            case 'r': Append("\r"); return true;
            case 't': Append("\t"); return true;
            case 'u': return ReadCodeUnit();
            default: throw new JsonException(character);
        }
    }

    bool ReadCodeUnit()
    {
        var unit = 0;
        for (var end = position + 4; position < end; position++)
        {
            if (position == text.Length) return false;
            var digit = text[position];
            if (!char.IsAsciiHexDigit(digit)) throw new JsonException(digit);
            // The low four bits of a letter count from 1 for 'A' and 'a'.
            unit = unit * 16 + (digit & 15) + (digit > '9' ? 9 : 0);
        }
        Append([(char)unit]);
        return true;
    }

    void Append(ReadOnlySpan<char> characters)
    {
        if (length + characters.Length > buffer.Length)
            Array.Resize(ref buffer, Math.Max(buffer.Length * 2, length + characters.Length));
        characters.CopyTo(buffer.AsSpan(length));
        length += characters.Length;
    }

    // Starts behind the slash; a comment may end with the text.
    void SkipComment()
    {
        var end = Current switch
        {
            '/' => text.IndexOf('\n', position),
            '*' => text.IndexOf("*/", position + 1, StringComparison.Ordinal) + 1,
            _ => throw new JsonException(Current),
        };
        position = end <= 0 ? text.Length : end + 1;
    }

    bool ToEnd()
    {
        position = text.Length;
        return false;
    }
}
