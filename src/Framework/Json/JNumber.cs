using System.Globalization;

namespace OrvPlugin.Data.Json;

/// <summary>A number of any width; each width can be read as every other.</summary>
public abstract class JNumber : JValue
{
    public sealed override JType Type => JType.Number;

    // Without it a number would answer only with the caller's default.
    public sealed override string OptString(string? fallback) => ToString()!;
}

public sealed class JInt(int value) : JNumber
{
    public override object Value => value;
    public override int? GetInt() => value;
    public override long? GetLong() => value;
    public override float? GetFloat() => value;
    public override double? GetDouble() => value;
    public override JToken Copy() => new JInt(value);
    public override void Write(JsonWriter writer) => writer.Write(value);
    public override string ToString() => value.ToString(CultureInfo.InvariantCulture);
    public override bool Equals(object? other) => other is JInt token && token.GetInt() == value;
    public override int GetHashCode() => value;
}

public sealed class JLong(long value) : JNumber
{
    public override object Value => value;
    public override int? GetInt() => unchecked((int)value);
    public override long? GetLong() => value;
    public override float? GetFloat() => value;
    public override double? GetDouble() => value;
    public override JToken Copy() => new JLong(value);
    public override void Write(JsonWriter writer) => writer.Write(value);
    public override string ToString() => value.ToString(CultureInfo.InvariantCulture);
    public override bool Equals(object? other) => other is JLong token && token.GetLong() == value;
    public override int GetHashCode() => value.GetHashCode();
}

public sealed class JFloat(float value) : JNumber
{
    public override object Value => value;
    public override int? GetInt() => (int)value;
    public override long? GetLong() => (long)value;
    public override float? GetFloat() => value;
    public override double? GetDouble() => value;
    public override JToken Copy() => new JFloat(value);
    public override void Write(JsonWriter writer) => writer.Write(value);
    public override string ToString() => value.ToString(JsonWriter.FloatFormat, CultureInfo.InvariantCulture);
    public override bool Equals(object? other) => other is JFloat token && token.GetFloat() == value;
    public override int GetHashCode() => value.GetHashCode();
}

public sealed class JDouble(double value) : JNumber
{
    public override object Value => value;
    public override int? GetInt() => (int)value;
    public override long? GetLong() => (long)value;
    public override float? GetFloat() => (float)value;
    public override double? GetDouble() => value;
    public override JToken Copy() => new JDouble(value);
    public override void Write(JsonWriter writer) => writer.Write(value);
    public override string ToString() => value.ToString(JsonWriter.DoubleFormat, CultureInfo.InvariantCulture);
    public override bool Equals(object? other) => other is JDouble token && token.GetDouble() == value;
    public override int GetHashCode() => value.GetHashCode();
}
