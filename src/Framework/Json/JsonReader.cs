namespace OrvPlugin.Data.Json;

/// <summary>
/// Reads JSON step by step. The next symbol is always looked at in advance, so damage right behind a value
/// is found together with that value.
/// </summary>
public sealed class JsonReader
{
    /// <summary>Deeper documents are refused; walking through them would overflow the stack.</summary>
    public const int MaxDepth = 1000;

    enum Expected
    {
        Document,
        FirstElement,
        NextElement,
        FirstMember,
        NextMember,
        MemberValue,
    }

    readonly JsonLexer _lexer;
    // What was expected where each open container began.
    readonly Stack<Expected> _outer = new();
    Expected _expected = Expected.Document;
    bool _started;

    public JsonReader(string text)
    {
        ArgumentNullException.ThrowIfNull(text, "reader");
        _lexer = new JsonLexer(text);
    }

    /// <summary>Reads all that the source holds and leaves it open.</summary>
    public JsonReader(TextReader reader)
    {
        ArgumentNullException.ThrowIfNull(reader);
        _lexer = new JsonLexer(reader.ReadToEnd());
    }

    public bool AllowComments { get => _lexer.AllowComments; set => _lexer.AllowComments = value; }

    public bool AllowSingleQuotedStrings
    {
        get => _lexer.AllowSingleQuotedStrings;
        set => _lexer.AllowSingleQuotedStrings = value;
    }

    /// <summary>Whether the object mapper passes over members that a type doesn't have.</summary>
    public bool SkipNonMembers { get; set; } = true;

    public JsonToken Token { get; private set; }

    /// <summary>The current token's value; integers beyond the signed 64-bit range come as unsigned ones.</summary>
    public object? Value => Token switch
    {
        JsonToken.PropertyName or JsonToken.String => Text,
        JsonToken.Boolean => Flag,
        JsonToken.Int => (int)Number.Bits,
        JsonToken.Long when Number.IsUnsigned => (ulong)Number.Bits,
        JsonToken.Long => Number.Bits,
        JsonToken.Float => (float)Number.Fraction,
        JsonToken.Double => Number.Fraction,
        _ => null,
    };

    public bool EndOfInput { get; private set; }

    /// <summary>A whole document has been read; another one may follow in the same text.</summary>
    public bool EndOfJson { get; private set; }

    /// <summary>The name or the text of the current token.</summary>
    internal string Text { get; private set; } = "";

    internal JsonNumber Number { get; private set; }

    internal bool Flag { get; private set; }

    /// <summary>Moves to the next token; false when the text is exhausted.</summary>
    public bool Read()
    {
        if (!_started)
        {
            _started = true;
            Advance();
        }
        if (EndOfInput)
            return false;
        EndOfJson = false;
        switch (_expected)
        {
            case Expected.FirstElement when _lexer.Symbol == JsonSymbol.ArrayEnd:
            case Expected.NextElement when _lexer.Symbol != JsonSymbol.Comma:
                ReadEnd(JsonSymbol.ArrayEnd);
                break;
            case Expected.NextElement:
                Advance();
                ReadValue();
                break;
            case Expected.FirstMember when _lexer.Symbol == JsonSymbol.ObjectEnd:
            case Expected.NextMember when _lexer.Symbol != JsonSymbol.Comma:
                ReadEnd(JsonSymbol.ObjectEnd);
                break;
            case Expected.NextMember:
                Advance();
                ReadName();
                break;
            case Expected.FirstMember:
                ReadName();
                break;
            default:
                ReadValue();
                break;
        }
        return true;
    }

    public void Close()
    {
        EndOfInput = true;
        EndOfJson = true;
    }

    void ReadValue()
    {
        var symbol = _lexer.Symbol;
        if (symbol is JsonSymbol.ObjectStart or JsonSymbol.ArrayStart)
        {
            ReadStart(symbol);
            return;
        }
        if (_outer.Count == 0)
            throw new JsonException(symbol);
        switch (symbol)
        {
            case JsonSymbol.Text:
                Text = _lexer.Span.ToString();
                Token = JsonToken.String;
                break;
            case JsonSymbol.Number:
                Number = JsonNumber.Parse(_lexer.Span, _lexer.IsInteger);
                Token = Number.Kind;
                break;
            case JsonSymbol.True or JsonSymbol.False:
                Flag = symbol == JsonSymbol.True;
                Token = JsonToken.Boolean;
                break;
            case JsonSymbol.Null:
                Token = JsonToken.Null;
                break;
            default:
                throw new JsonException(symbol);
        }
        FinishValue();
    }

    void ReadName()
    {
        Require(JsonSymbol.Text);
        Text = NameCache.Get(_lexer.Span);
        Token = JsonToken.PropertyName;
        Advance();
        Require(JsonSymbol.Colon);
        Advance();
        _expected = Expected.MemberValue;
    }

    void ReadStart(JsonSymbol symbol)
    {
        if (_outer.Count == MaxDepth)
            throw new JsonException($"The document is nested deeper than {MaxDepth} levels");
        _outer.Push(_expected);
        Token = symbol == JsonSymbol.ObjectStart ? JsonToken.ObjectStart : JsonToken.ArrayStart;
        _expected = symbol == JsonSymbol.ObjectStart ? Expected.FirstMember : Expected.FirstElement;
        Advance();
    }

    void ReadEnd(JsonSymbol symbol)
    {
        Require(symbol);
        Token = symbol == JsonSymbol.ObjectEnd ? JsonToken.ObjectEnd : JsonToken.ArrayEnd;
        _expected = _outer.Pop();
        FinishValue();
    }

    void FinishValue()
    {
        _expected = _expected switch
        {
            Expected.MemberValue => Expected.NextMember,
            Expected.Document => Expected.Document,
            _ => Expected.NextElement,
        };
        EndOfJson = _expected == Expected.Document;
        Advance();
    }

    void Require(JsonSymbol symbol)
    {
        if (_lexer.Symbol != symbol)
            throw new JsonException(_lexer.Symbol);
    }

    void Advance()
    {
        if (_lexer.Next())
            return;
        if (_outer.Count > 0)
            throw new JsonException("Input doesn't evaluate to proper JSON text");
        Close();
    }
}
