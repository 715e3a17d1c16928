using System.Collections;

namespace OrvPlugin.Data.Json;

/// <summary>Conversions between tokens and plain values.</summary>
public abstract partial class JToken
{
    public static implicit operator JToken(bool value) => new JBool(value);
    public static implicit operator JToken(int value) => new JInt(value);
    public static implicit operator JToken(long value) => new JLong(value);
    public static implicit operator JToken(float value) => new JFloat(value);
    public static implicit operator JToken(double value) => new JDouble(value);
    public static implicit operator JToken(string? value) => value is null ? new JNull() : new JString(value);

    public static implicit operator JToken(bool? value) => value is { } held ? held : new JNull();
    public static implicit operator JToken(int? value) => value is { } held ? held : new JNull();
    public static implicit operator JToken(long? value) => value is { } held ? held : new JNull();
    public static implicit operator JToken(float? value) => value is { } held ? held : new JNull();
    public static implicit operator JToken(double? value) => value is { } held ? held : new JNull();

    public static explicit operator bool(JToken token) => token.AsBool();
    public static explicit operator int(JToken token) => token.AsInt();
    public static explicit operator long(JToken token) => token.AsLong();
    public static explicit operator float(JToken token) => token.AsFloat();
    public static explicit operator double(JToken token) => token.AsDouble();
    public static explicit operator string(JToken token) => token.AsString();

    public static explicit operator bool?(JToken token) => token.GetBool();
    public static explicit operator int?(JToken token) => token.GetInt();
    public static explicit operator long?(JToken token) => token.GetLong();
    public static explicit operator float?(JToken token) => token.GetFloat();
    public static explicit operator double?(JToken token) => token.GetDouble();

    /// <summary>Makes a token of a plain value, or an array of a collection of them.</summary>
    public static JToken Create(object? value) => value switch
    {
        null => new JNull(),
        JToken token => token,
        string text => text,
        bool flag => flag,
        int number => number,
        float number => number,
        long number => number,
        double number => number,
        IEnumerable items => new JArray(items),
        _ => throw new JInvalidTypeException(value, typeof(JToken)),
    };
}
