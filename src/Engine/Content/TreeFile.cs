using System.Collections.Concurrent;
using System.Text;

namespace Engine;

/// <summary>One setting as written in a content file: <c>size=100,40</c>.</summary>
public readonly record struct WrittenSetting(string Name, string Value, int Line);

/// <summary>One line of a content file with the lines indented below it.</summary>
public sealed class Element
{
    /// <summary>The first word: a class, a template, "+ Class", "- setting" or "@Name".</summary>
    public required string Kind { get; init; }

    /// <summary>The second word, if it has no sign in it.</summary>
    public string Name { get; init; } = "";

    /// <summary>The line, from 1.</summary>
    public required int Line { get; init; }

    public List<WrittenSetting> Settings { get; } = [];
    public List<Element> Children { get; } = [];

    /// <summary>"+ Class": a further component of the element above.</summary>
    internal bool IsComponent => Kind[0] == '+';

    /// <summary>"- setting": a record, or a template written in place, for a setting of what stands above.</summary>
    internal bool IsRecord => Kind[0] == '-';

    /// <summary>"@Name": an addition to a node that is there already.</summary>
    internal bool IsExtension => Kind[0] == '@';

    /// <summary>The setting of this name, or null.</summary>
    internal WrittenSetting? Find(string name)
    {
        foreach (var setting in Settings) if (setting.Name == name) return setting;
        return null;
    }
}

/// <summary>
/// Reads content files. A line is an element: its kind, its name if it needs one, its settings.
/// Deeper lines belong to it. A quoted text without a name is the setting "text"; a word with "!" in front is "no".
/// Lines that begin with a setting carry on the element above. "#" begins a comment.
/// </summary>
public static class TreeFile
{
    static readonly ConcurrentDictionary<string, string> vocabulary = new();

    /// <summary>Reads a whole text; mistakes are told with file and line.</summary>
    public static List<Element> Read(string file, string text)
    {
        var top = new List<Element>();
        var open = new Stack<(int Indent, Element Element)>();
        int line = 0;
        foreach (var raw in text.AsSpan().EnumerateLines())
        {
            line++;
            var words = Words(file, line, raw);
            if (words.Count == 0) continue;
            int indent = raw.Length - raw.TrimStart(' ').Length;
            if (char.IsWhiteSpace(raw[indent])) throw new ContentException(file, line, "indent with plain spaces, no tabs or wide ones");
            if (words[0] is { Name: null, Quoted: true })
                throw new ContentException(file, line, "a text stands behind its element, or behind text=");
            while (open.Count > 0 && open.Peek().Indent >= indent) open.Pop();
            if (words[0].Name is not null)
            {
                if (open.Count == 0) throw new ContentException(file, line, "a setting needs an element above it");
                AddSettings(open.Peek().Element, words, 0, line);
                continue;
            }
            var element = Head(words, line, out int settingsFrom);
            AddSettings(element, words, settingsFrom, line);
            (open.Count == 0 ? top : open.Peek().Element.Children).Add(element);
            open.Push((indent, element));
        }
        return top;
    }

    /// <summary>Reads one value of a file; a text that doesn't fit is told with its line.</summary>
    public static T Value<T>(string file, int line, string text)
    {
        try { return ValueReader.Read<T>(text); }
        catch (FormatException fault) { throw new ContentException(file, line, fault.Message); }
    }

    static Element Head(List<Word> words, int line, out int next)
    {
        next = 1;
        string kind = words[0].Value, name = "";
        if (kind is "+" or "-" && words.Count > 1) kind += words[next++].Value;
        if (kind[0] is not ('+' or '-') && next < words.Count && IsName(words[next])) name = words[next++].Value;
        return new() { Kind = kind, Name = name, Line = line };
    }

    static bool IsName(Word word) => word is { Name: null, Quoted: false } && (char.IsUpper(word.Value[0]) || word.Value.Contains('_'));

    static void AddSettings(Element element, List<Word> words, int from, int line)
    {
        for (int i = from; i < words.Count; i++)
        {
            var (name, value, quoted) = words[i];
            if (name is not null) element.Settings.Add(new(name, value, line));
            else if (quoted) element.Settings.Add(new("text", value, line));
            else if (value[0] == '!') element.Settings.Add(new(value[1..], "no", line));
            else element.Settings.Add(new(value, "yes", line));
        }
    }

    readonly record struct Word(string? Name, string Value, bool Quoted);

    // A word is plain, "quoted", name=plain or name="quoted".
    static List<Word> Words(string file, int line, ReadOnlySpan<char> text)
    {
        var words = new List<Word>();
        for (int at = 0; ;)
        {
            while (at < text.Length && char.IsWhiteSpace(text[at])) at++;
            if (at == text.Length || text[at] == '#') return words;
            string start = Plain(text, ref at, "=\"");
            string? name = IsAt(text, at, '=') ? start : null;
            if (name is not null) at++;
            if (IsAt(text, at, '"'))
            {
                if (name is null && start != "") throw new ContentException(file, line, "a quote can't begin inside a word");
                words.Add(new(name, Quoted(file, line, text, ref at), true));
            }
            else words.Add(new(name, name is null ? start : Plain(text, ref at, ""), false));
        }
    }

    static bool IsAt(ReadOnlySpan<char> text, int at, char sign) => at < text.Length && text[at] == sign;

    /// <summary>Reads up to the next blank or one of the ends.</summary>
    static string Plain(ReadOnlySpan<char> text, ref int at, string ends)
    {
        int start = at;
        while (at < text.Length && !char.IsWhiteSpace(text[at]) && !ends.Contains(text[at])) at++;
        return Shared(text[start..at]);
    }

    /// <summary>The one text for all places of a word like "size" or "right", which stands in hundreds of files.</summary>
    static string Shared(ReadOnlySpan<char> word)
    {
        // Until the runtime has compiled it anew, the library's search for this leaves garbage behind for each word.
        foreach (char sign in word) if (sign is < 'A' or > 'z') return word.ToString();
        if (vocabulary.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(word, out string? known)) return known;
        string text = word.ToString();
        return vocabulary.GetOrAdd(text, text);
    }

    static string Quoted(string file, int line, ReadOnlySpan<char> text, ref int at)
    {
        var value = new StringBuilder();
        for (at++; at < text.Length; at++)
        {
            if (text[at] == '"')
            {
                at++;
                return value.ToString();
            }
            if (text[at] != '\\' || at + 1 == text.Length)
            {
                value.Append(text[at]);
                continue;
            }
            value.Append(text[++at] switch { 'n' => '\n', var c => c });
        }
        throw new ContentException(file, line, "a quoted text doesn't end");
    }
}
