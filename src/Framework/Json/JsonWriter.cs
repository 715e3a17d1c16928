using System.Globalization;
using System.Text;

namespace OrvPlugin.Data.Json;

/// <summary>
/// Writes JSON step by step and checks that the steps make a valid document. The text is plain ASCII:
/// everything else is escaped.
/// </summary>
public sealed partial class JsonWriter
{
    internal const string FloatFormat = "G7";
    internal const string DoubleFormat = "G15";

    struct Context
    {
        public int Count;
        public bool InArray;
        public bool InObject;
        public bool ExpectingValue;
    }

    readonly TextWriter? sink;
    Context[] contexts = new Context[8];
    int depth;
    bool hasReachedEnd;

    /// <summary>Keeps the text itself; <see cref="ToString"/> gives it.</summary>
    public JsonWriter() { }

    public JsonWriter(StringBuilder builder) : this(new StringWriter(builder)) { }

    public JsonWriter(TextWriter writer)
    {
        ArgumentNullException.ThrowIfNull(writer);
        sink = writer;
    }

    public bool PrettyPrint { get; set; }

    public bool Validate { get; set; } = true;

    /// <summary>Tabs for each level of a pretty text.</summary>
    public int IndentValue { get; set; } = 1;

    /// <summary>The caller's target; null when the writer keeps the text itself.</summary>
    public TextWriter? TextWriter => sink;

    public void WriteObjectStart() => Open('{', new Context { InObject = true });

    public void WriteObjectEnd()
    {
        ref var context = ref Begin();
        Require(context is { InObject: true, ExpectingValue: false }, "Can't close an object here");
        Close('}');
    }

    public void WriteArrayStart() => Open('[', new Context { InArray = true });

    public void WriteArrayEnd()
    {
        ref var context = ref Begin();
        Require(context.InArray, "Can't close an array here");
        Close(']');
    }

    public void WritePropertyName(string name)
    {
        ref var context = ref Begin();
        Require(context is { InObject: true, ExpectingValue: false }, "Can't add a property here");
        StartItem(context);
        PutString(name);
        Put(PrettyPrint ? ": " : ":");
        context.ExpectingValue = true;
        Flush();
    }

    public void Write(bool value) => WriteText(value ? "true" : "false");
    public void Write(int value) => WriteNumber(value, default);
    public void Write(long value) => WriteNumber(value, default);
    public void Write(ulong value) => WriteNumber(value, default);
    public void Write(decimal value) => WriteNumber(value, default);

    /// <summary>Writes a number; JSON knows no infinity and no NaN, they become null.</summary>
    public void Write(float value)
    {
        if (float.IsFinite(value))
            WriteNumber(value, FloatFormat);
        else
            WriteNull();
    }

    /// <inheritdoc cref="Write(float)"/>
    public void Write(double value)
    {
        if (double.IsFinite(value))
            WriteNumber(value, DoubleFormat);
        else
            WriteNull();
    }

    public void Write(string? value)
    {
        if (value is null)
        {
            WriteNull();
            return;
        }
        ref var context = ref BeginValue();
        PutString(value);
        EndValue(ref context);
    }

    public void WriteNull() => WriteText("null");

    /// <summary>Starts over. What went to a caller's target stays there.</summary>
    public void Reset()
    {
        hasReachedEnd = false;
        depth = 0;
        contexts[0] = default;
        written = 0;
    }

    public override string ToString() => sink is null ? new string(buffer, 0, written) : "";

    /// <summary>Writes one document; its buffer serves the next one.</summary>
    internal static string ToText(JToken token, bool pretty)
    {
        var writer = new JsonWriter { PrettyPrint = pretty };
        token.Write(writer);
        var text = writer.ToString();
        writer.ReturnBuffer();
        return text;
    }

    void WriteText(string literal)
    {
        ref var context = ref BeginValue();
        Put(literal);
        EndValue(ref context);
    }

    void WriteNumber<T>(T value, ReadOnlySpan<char> format) where T : ISpanFormattable
    {
        ref var context = ref BeginValue();
        var start = written;
        Reserve(LongestNumber);
        value.TryFormat(buffer.AsSpan(start), out var length, format, CultureInfo.InvariantCulture);
        written += length;
        // A float stays a float when it is read again.
        if (!format.IsEmpty && buffer.AsSpan(start, length).IndexOfAny('.', 'E') < 0) Put(".0");
        EndValue(ref context);
    }

    void Open(char bracket, Context inner)
    {
        ref var context = ref Begin();
        Require(!context.InObject || context.ExpectingValue, "Expected a property");
        StartItem(context);
        Put(bracket);
        if (++depth == contexts.Length) Array.Resize(ref contexts, depth * 2);
        contexts[depth] = inner;
        Flush();
    }

    void Close(char bracket)
    {
        depth--;
        ref var outer = ref contexts[depth];
        outer.ExpectingValue = false;
        hasReachedEnd = depth == 0;
        if (PrettyPrint) StartLine();
        Put(bracket);
        Flush();
    }

    ref Context BeginValue()
    {
        ref var context = ref Begin();
        Require(context.InArray || context.ExpectingValue, "Can't add a value here");
        StartItem(context);
        return ref context;
    }

    void EndValue(ref Context context)
    {
        context.ExpectingValue = false;
        Flush();
    }

    ref Context Begin()
    {
        ref var context = ref contexts[depth];
        if (!context.ExpectingValue) context.Count++;
        Require(!hasReachedEnd, "A complete JSON symbol has already been written");
        return ref context;
    }

    void Require(bool condition, string otherwise)
    {
        if (!condition && Validate) throw new JsonException(otherwise);
    }

    void StartItem(in Context context)
    {
        if (context.ExpectingValue) return;
        if (context.Count > 1) Put(',');
        if (PrettyPrint) StartLine();
    }
}
