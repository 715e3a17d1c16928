namespace OrvPlugin.Data.Json;

/// <summary>Cuts a text into symbols. Besides plain JSON it knows comments and texts in apostrophes.</summary>
internal sealed class JsonLexer(string text)
{
    const char EndOfText = '\uFFFF';

    int _position;
    int _start;
    int _length;
    bool _isUnescaped;
    char[] _buffer = [];

    public bool AllowComments { get; set; } = true;
    public bool AllowSingleQuotedStrings { get; set; } = true;

    public JsonSymbol Symbol { get; private set; }

    /// <summary>Of a number: has it neither a point nor an exponent?</summary>
    public bool IsInteger { get; private set; }

    /// <summary>The digits of the last number, or the content of the last text.</summary>
    public ReadOnlySpan<char> Span => _isUnescaped ? _buffer.AsSpan(0, _length) : text.AsSpan(_start, _length);

    /// <summary>Moves to the next symbol; false at the end of the text, where an unfinished symbol is dropped.</summary>
    public bool Next()
    {
        var source = text;
        while ((uint)_position < (uint)source.Length)
        {
            var character = source[_position++];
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

    char Current => _position < text.Length ? text[_position] : EndOfText;

    bool ReadWord(string rest, JsonSymbol symbol)
    {
        foreach (var expected in rest)
        {
            if (Current != expected)
                throw new JsonException(Current);
            _position++;
        }
        return Found(symbol);
    }

    void ReadNumber()
    {
        _isUnescaped = false;
        _start = _position - 1;
        IsInteger = true;
        if (text[_start] == '-')
        {
            RequireDigit();
            _position++;
        }
        if (text[_position - 1] != '0')
            SkipDigits();
        if (Current == '.')
        {
            IsInteger = false;
            _position++;
            RequireDigit();
            SkipDigits();
        }
        if (Current is 'e' or 'E')
        {
            IsInteger = false;
            _position++;
            if (Current is '+' or '-')
                _position++;
            RequireDigit();
            SkipDigits();
        }
        _length = _position - _start;
        if (Current is not (',' or ']' or '}' or ' ' or (>= '\t' and <= '\r') or EndOfText))
            throw new JsonException(Current);
    }

    void SkipDigits()
    {
        var source = text;
        var position = _position;
        while ((uint)position < (uint)source.Length && char.IsAsciiDigit(source[position]))
            position++;
        _position = position;
    }

    void RequireDigit()
    {
        if (!char.IsAsciiDigit(Current))
            throw new JsonException(Current);
    }

    bool ReadText(char quote)
    {
        _isUnescaped = false;
        _start = _position;
        _length = text.AsSpan(_start).IndexOfAny(quote, '\\');
        if (_length < 0)
            return ToEnd();
        _position += _length + 1;
        return text[_position - 1] == quote || ReadEscapedText(quote);
    }

    // Starts behind the first backslash.
    bool ReadEscapedText(char quote)
    {
        var run = text.AsSpan(_start, _length);
        _isUnescaped = true;
        _length = 0;
        while (true)
        {
            Append(run);
            if (text[_position - 1] == quote)
                return true;
            if (!ReadEscape())
                return ToEnd();
            var length = text.AsSpan(_position).IndexOfAny(quote, '\\');
            if (length < 0)
                return ToEnd();
            run = text.AsSpan(_position, length);
            _position += length + 1;
        }
    }

    bool ReadEscape()
    {
        var character = Current;
        _position++;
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
        for (var end = _position + 4; _position < end; _position++)
        {
            if (_position == text.Length)
                return false;
            var digit = text[_position];
            if (!char.IsAsciiHexDigit(digit))
                throw new JsonException(digit);
            // The low four bits of a letter count from 1 for 'A' and 'a'.
            unit = unit * 16 + (digit & 15) + (digit > '9' ? 9 : 0);
        }
        Append([(char)unit]);
        return true;
    }

    void Append(ReadOnlySpan<char> characters)
    {
        if (_length + characters.Length > _buffer.Length)
            Array.Resize(ref _buffer, Math.Max(_buffer.Length * 2, _length + characters.Length));
        characters.CopyTo(_buffer.AsSpan(_length));
        _length += characters.Length;
    }

    // Starts behind the slash; a comment may end with the text.
    void SkipComment()
    {
        var end = Current switch
        {
            '/' => text.IndexOf('\n', _position),
            '*' => text.IndexOf("*/", _position + 1, StringComparison.Ordinal) + 1,
            _ => throw new JsonException(Current),
        };
        _position = end <= 0 ? text.Length : end + 1;
    }

    bool ToEnd()
    {
        _position = text.Length;
        return false;
    }
}
