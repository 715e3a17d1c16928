namespace OrvPlugin.Data.Json;

/// <summary>
/// Typed reads come in three families: As fails on a token of another kind, Get gives no value,
/// Opt gives the caller's default. Opt also understands numbers written as text.
/// </summary>
public abstract partial class JToken
{
    public virtual object? GetValue() => null;
    public virtual bool? GetBool() => null;
    public virtual int? GetInt() => null;
    public virtual long? GetLong() => null;
    public virtual float? GetFloat() => null;
    public virtual double? GetDouble() => null;
    public virtual string? GetString() => null;
    public JCollection? GetCollection() => this as JCollection;
    public JArray? GetArray() => this as JArray;
    public JObject? GetObject() => this as JObject;

    public virtual object? AsValue() => throw Mismatch(nameof(AsValue));
    public bool AsBool() => GetBool() ?? throw Mismatch(nameof(AsBool));
    public int AsInt() => GetInt() ?? throw Mismatch(nameof(AsInt));
    public long AsLong() => GetLong() ?? throw Mismatch(nameof(AsLong));
    public float AsFloat() => GetFloat() ?? throw Mismatch(nameof(AsFloat));
    public double AsDouble() => GetDouble() ?? throw Mismatch(nameof(AsDouble));
    public string AsString() => GetString() ?? throw Mismatch(nameof(AsString));
    public JCollection AsCollection() => GetCollection() ?? throw Mismatch(nameof(AsCollection));
    public JArray AsArray() => GetArray() ?? throw Mismatch(nameof(AsArray));
    public JObject AsObject() => GetObject() ?? throw Mismatch(nameof(AsObject));

    /// <summary>The enumeration member with the token's number, named or not.</summary>
    public T AsEnum<T>() where T : struct, Enum => (T)Enum.ToObject(typeof(T), AsInt());

    public virtual object? OptValue(object? fallback) => fallback;
    public virtual bool OptBool(bool fallback) => GetBool() ?? fallback;
    public virtual int OptInt(int fallback) => GetInt() ?? fallback;
    public virtual long OptLong(long fallback) => GetLong() ?? fallback;
    public virtual float OptFloat(float fallback) => GetFloat() ?? fallback;
    public virtual double OptDouble(double fallback) => GetDouble() ?? fallback;
    public virtual string? OptString(string? fallback) => fallback;
    public JCollection? OptCollection(JCollection? fallback) => GetCollection() ?? fallback;
    public JArray? OptArray(JArray? fallback) => GetArray() ?? fallback;
    public JObject? OptObject(JObject? fallback) => GetObject() ?? fallback;

    public string OptString() => OptString(null) ?? "";
    public JCollection OptCollection() => GetCollection() ?? new JArray();
    public JArray OptArray() => GetArray() ?? new JArray();
    public JObject OptObject() => GetObject() ?? new JObject();

    public T OptEnum<T>(T fallback) where T : struct, Enum =>
        (T)Enum.ToObject(typeof(T), OptInt(Convert.ToInt32(fallback)));

    JInvalidTypeException Mismatch(string read) => new(this, read);
}
