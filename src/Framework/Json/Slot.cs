namespace OrvPlugin.Data.Json;

/// <summary>
/// A place in a container. A number, a text or a flag that was read lies here as plain data and becomes
/// a token when somebody first asks for it: most values of a large document never need an object of their own.
/// </summary>
internal struct Slot
{
    // The token itself, the plain text, or one of the kinds below with the bits of the number beside it.
    object held;
    readonly long bits;

    Slot(object held, long bits = 0)
    {
        this.held = held;
        this.bits = bits;
    }

    static readonly object Int = new();
    static readonly object Long = new();
    static readonly object Float = new();
    static readonly object Double = new();
    static readonly object Bool = new();
    static readonly object Null = new();

    public static Slot Of(JToken token) => new(token);

    /// <summary>Takes the reader's current value, which is not a container.</summary>
    public static Slot Of(JsonReader reader) => reader.Token switch
    {
        JsonToken.String => new Slot(reader.Text),
        JsonToken.Int => new Slot(Int, reader.Number.Bits),
        JsonToken.Long when !reader.Number.IsUnsigned => new Slot(Long, reader.Number.Bits),
        JsonToken.Float => new Slot(Float, reader.Number.Bits),
        JsonToken.Double => new Slot(Double, reader.Number.Bits),
        JsonToken.Boolean => new Slot(Bool, reader.Flag ? 1 : 0),
        JsonToken.Null => new Slot(Null),
        _ => throw new InvalidCastException($"{reader.Value ?? reader.Token} is not a value that a document can hold"),
    };

    /// <summary>The token in this place, the same one at every call.</summary>
    public JToken Token(string? name = null)
    {
        if (held is JToken token) return token;
        token = Create();
        token.Name = name;
        held = token;
        return token;
    }

    /// <summary>Names the token, when there is one already.</summary>
    public readonly void SetName(string name)
    {
        if (held is JToken token) token.Name = name;
    }

    public readonly void Write(JsonWriter writer)
    {
        if (held is JToken token)
            token.Write(writer);
        else if (held is string text)
            writer.Write(text);
        else if (held == Int)
            writer.Write((int)bits);
        else
            Create().Write(writer);
    }

    public readonly Slot Copy() => held is JToken token ? new Slot(token.Copy()) : this;

    readonly double Fraction => BitConverter.Int64BitsToDouble(bits);

    readonly JToken Create()
    {
        if (held is string text) return new JString(text);
        if (held == Int) return new JInt((int)bits);
        if (held == Long) return new JLong(bits);
        if (held == Float) return new JFloat((float)Fraction);
        if (held == Double) return new JDouble(Fraction);
        if (held == Bool) return new JBool(bits != 0);
        return new JNull();
    }
}
