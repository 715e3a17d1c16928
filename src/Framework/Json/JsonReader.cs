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

    readonly JsonLexer lexer;
    // What was expected where each open container began.
    readonly Stack<Expected> outer = new();
    Expected expected = Expected.Document;
    bool started;

    public JsonReader(string text)
    {
        ArgumentNullException.ThrowIfNull(text, "reader");
        lexer = new JsonLexer(text);
    }

    /// <summary>Reads all that the source holds and leaves it open.</summary>
    public JsonReader(TextReader reader)
    {
        ArgumentNullException.ThrowIfNull(reader);
        lexer = new JsonLexer(reader.ReadToEnd());
    }

    public bool AllowComments { get => lexer.AllowComments; set => lexer.AllowComments = value; }

    public bool AllowSingleQuotedStrings
    {
        get => lexer.AllowSingleQuotedStrings;
        set => lexer.AllowSingleQuotedStrings = value;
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
        if (!started)
        {
            started = true;
            Advance();
        }
        if (EndOfInput) return false;
        EndOfJson = false;
        switch (expected)
        {
            case Expected.FirstElement when lexer.Symbol == JsonSymbol.ArrayEnd:
            case Expected.NextElement when lexer.Symbol != JsonSymbol.Comma:
                ReadEnd(JsonSymbol.ArrayEnd);
                break;
            case Expected.NextElement:
                Advance();
                ReadValue();
                break;
            case Expected.FirstMember when lexer.Symbol == JsonSymbol.ObjectEnd:
            case Expected.NextMember when lexer.Symbol != JsonSymbol.Comma:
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
        var symbol = lexer.Symbol;
        if (symbol is JsonSymbol.ObjectStart or JsonSymbol.ArrayStart)
        {
            ReadStart(symbol);
            return;
        }
        if (outer.Count == 0) throw new JsonException(symbol);
        switch (symbol)
        {
            case JsonSymbol.Text:
                Text = lexer.Span.ToString();
                Token = JsonToken.String;
                break;
            case JsonSymbol.Number:
                Number = JsonNumber.Parse(lexer.Span, lexer.IsInteger);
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
        Text = NameCache.Get(lexer.Span);
        Token = JsonToken.PropertyName;
        Advance();
        Require(JsonSymbol.Colon);
        Advance();
        expected = Expected.MemberValue;
    }

    void ReadStart(JsonSymbol symbol)
    {
        if (outer.Count == MaxDepth)
            throw new JsonException($"The document is nested deeper than {MaxDepth} levels");
        outer.Push(expected);
        Token = symbol == JsonSymbol.ObjectStart ? JsonToken.ObjectStart : JsonToken.ArrayStart;
        expected = symbol == JsonSymbol.ObjectStart ? Expected.FirstMember : Expected.FirstElement;
        Advance();
    }

    void ReadEnd(JsonSymbol symbol)
    {
        Require(symbol);
        Token = symbol == JsonSymbol.ObjectEnd ? JsonToken.ObjectEnd : JsonToken.ArrayEnd;
        expected = outer.Pop();
        FinishValue();
    }

    void FinishValue()
    {
        expected = expected switch
        {
            Expected.MemberValue => Expected.NextMember,
            Expected.Document => Expected.Document,
            _ => Expected.NextElement,
        };
        EndOfJson = expected == Expected.Document;
        Advance();
    }

    void Require(JsonSymbol symbol)
    {
        if (lexer.Symbol != symbol) throw new JsonException(lexer.Symbol);
    }

    void Advance()
    {
        if (lexer.Next()) return;
        if (outer.Count > 0) throw new JsonException("Input doesn't evaluate to proper JSON text");
        Close();
    }
}
