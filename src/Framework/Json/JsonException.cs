namespace OrvPlugin.Data.Json;

/// <summary>Any failure of reading, writing or mapping JSON.</summary>
public class JsonException : Exception
{
    public JsonException(string message, Exception? inner = null) : base(message, inner) { }

    internal JsonException(JsonSymbol symbol)
        : base($"Invalid token '{Describe(symbol)}' in input string") { }

    internal JsonException(char character)
        : base($"Invalid character '{character}' in input string") { }

    // Punctuation is named by its character code, a text by that of its opening quotation mark.
    static string Describe(JsonSymbol symbol) =>
        symbol >= JsonSymbol.Number ? symbol.ToString() : ((int)symbol).ToString();
}

/// <summary>A read or a conversion that doesn't fit the kind of the token.</summary>
public sealed class JInvalidTypeException : JsonException
{
    public JInvalidTypeException(string message) : base(message) { }

    public JInvalidTypeException(JToken token, string read)
        : base($"Try to do {read}() on {token.Type} token! (name=\"{token.Name}\")") { }

    public JInvalidTypeException(object? value, Type target)
        : base($"Can not cast from {value?.GetType().Name ?? "null"} to {target.Name}!") { }
}

/// <summary>A position outside an array.</summary>
public sealed class JIndexOutOfRangeException : JsonException
{
    public JIndexOutOfRangeException(string message) : base(message) { }

    public JIndexOutOfRangeException(JArray array, int index)
        : base($"Index {index} out of array range! (count={array.Count},name=\"{array.Name}\")") { }
}
