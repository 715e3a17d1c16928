namespace OrvPlugin.Data.Json;

/// <summary>Stands for an absent member; it is never part of a document that was read.</summary>
public sealed class JNone : JToken
{
    public JNone(string? name = null) => Name = name;

    public override JType Type => JType.None;
    public override JToken Copy() => new JNone(Name);
    public override void Write(JsonWriter writer) => writer.WriteNull();
    public override string ToString() => "null";
    public override bool Equals(object? other) => other is JNone;
    public override int GetHashCode() => 0;
}

/// <summary>The literal null.</summary>
public sealed class JNull : JToken
{
    public JNull(string? name = null) => Name = name;

    public override JType Type => JType.Null;
    public override JToken Copy() => new JNull(Name);
    public override void Write(JsonWriter writer) => writer.WriteNull();
    public override string ToString() => "null";
    public override bool Equals(object? other) => other is JNull;
    public override int GetHashCode() => 0;
}
