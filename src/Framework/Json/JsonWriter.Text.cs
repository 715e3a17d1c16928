using System.Buffers;

namespace OrvPlugin.Data.Json;

/// <summary>The characters that make up the text.</summary>
public sealed partial class JsonWriter
{
    const int LongestNumber = 40;

    // All of printable ASCII but the quotation mark and the backslash.
    static readonly SearchValues<char> Plain = SearchValues.Create(
        Enumerable.Range(' ', '~' - ' ' + 1).Select(code => (char)code).Except(['"', '\\']).ToArray());

    char[] buffer = [];
    int written;

    void PutString(ReadOnlySpan<char> value)
    {
        Put('"');
        while (true)
        {
            var plain = value.IndexOfAnyExcept(Plain);
            if (plain < 0) break;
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
        var target = buffer.AsSpan(written, 6);
        target[5] = Digits[unit & 15];
        target[4] = Digits[(unit >> 4) & 15];
        target[3] = Digits[(unit >> 8) & 15];
        target[2] = Digits[unit >> 12];
        target[1] = 'u';
        target[0] = '\\';
        written += 6;
    }

    void StartLine()
    {
        if (written > 0) Put('\n');
        for (var tabs = depth * IndentValue; tabs > 0; tabs--) Put('\t');
    }

    void Put(char character)
    {
        if (written == buffer.Length) Reserve(1);
        buffer[written++] = character;
    }

    void Put(ReadOnlySpan<char> characters)
    {
        Reserve(characters.Length);
        characters.CopyTo(buffer.AsSpan(written));
        written += characters.Length;
    }

    void Reserve(int count)
    {
        if (written + count <= buffer.Length) return;
        var larger = ArrayPool<char>.Shared.Rent(Math.Max(buffer.Length * 2, written + count));
        buffer.AsSpan(0, written).CopyTo(larger);
        ReturnBuffer();
        buffer = larger;
    }

    void ReturnBuffer()
    {
        if (buffer.Length > 0) ArrayPool<char>.Shared.Return(buffer);
        buffer = [];
    }

    // Hands every finished step on to the caller's target.
    void Flush()
    {
        if (sink is null) return;
        sink.Write(buffer, 0, written);
        written = 0;
    }
}
