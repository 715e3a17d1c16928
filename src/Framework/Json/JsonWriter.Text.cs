using System.Buffers;

namespace OrvPlugin.Data.Json;

/// <summary>The characters that make up the text.</summary>
public sealed partial class JsonWriter
{
    const int LongestNumber = 40;

    // All of printable ASCII but the quotation mark and the backslash.
    static readonly SearchValues<char> Plain = SearchValues.Create(
        Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code).Except(['"', '\\']).ToArray());

    char[] _text = [];
    int _length;

    void PutString(ReadOnlySpan<char> value)
    {
        Put('"');
        while (true)
        {
            var plain = value.IndexOfAnyExcept(Plain);
            if (plain < 0)
                break;
            Put(value[..plain]);
            PutEscaped(value[plain]);
            value = value[(plain + 1)..];
        }
        Put(value);
        Put('"');
    }

    void PutEscaped(char character)
    {
        switch (character)
        {
            case '"': Put("\\\""); break;
            case '\\': Put("\\\\"); break;
            case '\b': Put("\\b"); break;
            case '\t': Put("\\t"); break;
            case '\n': Put("\\n"); break;
            case '\f': Put("\\f"); break;
            case '\r': Put("\\r"); break;
            default: PutCodeUnit(character); break;
        }
    }

    void PutCodeUnit(int unit)
    {
        const string Digits = "0123456789ABCDEF";
        Reserve(6);
        var target = _text.AsSpan(_length, 6);
        target[5] = Digits[unit & 15];
        target[4] = Digits[(unit >> 4) & 15];
        target[3] = Digits[(unit >> 8) & 15];
        target[2] = Digits[unit >> 12];
        target[1] = 'u';
        target[0] = '\\';
        _length += 6;
    }

    void StartLine()
    {
        if (_length > 0)
            Put('\n');
        for (var tabs = _depth * IndentValue; tabs > 0; tabs--)
            Put('\t');
    }

    void Put(char character)
    {
        if (_length == _text.Length)
            Reserve(1);
        _text[_length++] = character;
    }

    void Put(ReadOnlySpan<char> characters)
    {
        Reserve(characters.Length);
        characters.CopyTo(_text.AsSpan(_length));
        _length += characters.Length;
    }

    void Reserve(int count)
    {
        if (_length + count <= _text.Length)
            return;
        var larger = ArrayPool<char>.Shared.Rent(Math.Max(_text.Length * 2, _length + count));
        _text.AsSpan(0, _length).CopyTo(larger);
        ReturnBuffer();
        _text = larger;
    }

    void ReturnBuffer()
    {
        if (_text.Length > 0)
            ArrayPool<char>.Shared.Return(_text);
        _text = [];
    }

    // Hands every finished step on to the caller's target.
    void Flush()
    {
        if (_sink is null)
            return;
        _sink.Write(_text, 0, _length);
        _length = 0;
    }
}
