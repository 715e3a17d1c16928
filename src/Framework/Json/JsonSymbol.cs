namespace OrvPlugin.Data.Json;

/// <summary>What the lexer cuts a JSON text into; punctuation has the code of its character.</summary>
internal enum JsonSymbol
{
    None = 0,
    Text = '"',
    Comma = ',',
    Colon = ':',
    ArrayStart = '[',
    ArrayEnd = ']',
    ObjectStart = '{',
    ObjectEnd = '}',
    Number = 65537,
    True,
    False,
    Null,
}
