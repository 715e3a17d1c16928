using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>A boolean, a number or a text.</summary>
public abstract class JValue : JToken
{
    /// <summary>The held value, whatever its type.</summary>
    public abstract object? Value { get; }

    public sealed override object? AsValue() => Value;
    public sealed override object? GetValue() => Value;
    public sealed override object? OptValue(object? fallback) => Value;

    public static implicit operator JValue(bool value) => new JBool(value);
    public static implicit operator JValue(int value) => new JInt(value);
    public static implicit operator JValue(long value) => new JLong(value);
    public static implicit operator JValue(float value) => new JFloat(value);
    public static implicit operator JValue(double value) => new JDouble(value);
    public static implicit operator JValue(string value) => new JString(value);
}

public sealed class JBool(bool value) : JValue
{
    public override JType Type => JType.Bool;
    public override object Value => value;
    public override bool? GetBool() => value;
    public override string OptString(string? fallback) => ToString();
    public override JToken Copy() => new JBool(value);
    public override void Write(JsonWriter writer) => writer.Write(value);
    public override string ToString() => value ? "True" : "False";
    public override bool Equals(object? other) => other is JBool token && token.GetBool() == value;
    public override int GetHashCode() => value.GetHashCode();
}

public sealed class JString(string value) : JValue
{
    const NumberStyles DecimalNumber = NumberStyles.Float | NumberStyles.AllowThousands;

    public override JType Type => JType.String;
    public override object Value => value;
    public override string GetString() => value;
    public override string OptString(string? fallback) => value;

    public override bool OptBool(bool fallback) => bool.TryParse(value, out var flag) ? flag : fallback;

    public override int OptInt(int fallback) =>
        int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    public override long OptLong(long fallback) =>
        long.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : fallback;

    public override float OptFloat(float fallback) =>
        float.TryParse(value, DecimalNumber, CultureInfo.InvariantCulture, out var number)
        && !(float.IsInfinity(number) && HasDigits) ? number : fallback;

    public override double OptDouble(double fallback) =>
        double.TryParse(value, DecimalNumber, CultureInfo.InvariantCulture, out var number)
        && !(double.IsInfinity(number) && HasDigits) ? number : fallback;

    public override JToken Copy() => new JString(value);
    public override void Write(JsonWriter writer) => writer.Write(value);
    public override string ToString() => value;
    public override bool Equals(object? other) => other is JString token && token.GetString() == value;
    public override int GetHashCode() => value.GetHashCode();

    // Tells a number that is too large from the word "Infinity".
    bool HasDigits => value.AsSpan().IndexOfAnyInRange('0', '9') >= 0;
}
