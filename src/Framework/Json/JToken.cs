using System.Diagnostics.CodeAnalysis;

namespace OrvPlugin.Data.Json;

/// <summary>
/// One value of a JSON document. Reading an absent member gives a <see cref="JNone"/> instead of failing.
/// </summary>
public abstract partial class JToken
{
    /// <summary>The member name under which the token was last stored in an object.</summary>
    public string? Name { get; internal set; }

    public abstract JType Type { get; }

    public bool IsNone => Type == JType.None;
    public bool IsNull => Type == JType.Null;
    public bool IsBool => Type == JType.Bool;
    public bool IsNumber => Type == JType.Number;
    public bool IsString => Type == JType.String;
    public bool IsObject => Type == JType.Object;
    public bool IsArray => Type == JType.Array;

    /// <summary>Neither absent nor null.</summary>
    public bool IsValid => Type is not (JType.None or JType.Null);

    /// <summary>A boolean, a number or a text.</summary>
    public bool IsValue => this is JValue;

    public bool Is(JType type) => Type == type;

    [AllowNull]
    public virtual JToken this[int index]
    {
        get => throw new JInvalidTypeException(this, "Get[int]");
        set => throw new JInvalidTypeException(this, "Set[int]");
    }

    [AllowNull]
    public virtual JToken this[string name]
    {
        get => throw new JInvalidTypeException(this, "Get[string]");
        set => throw new JInvalidTypeException(this, "Set[string]");
    }

    public virtual int Count => throw new JInvalidTypeException(this, "Count");

    /// <summary>Walks a path of names and positions parted by points, such as "Hero.Skills.0.Level".</summary>
    public virtual JToken Get(string path) => new JNone(path);

    /// <summary>An independent copy, with everything below it.</summary>
    public abstract JToken Copy();

    /// <summary>Writes the token as JSON.</summary>
    public abstract void Write(JsonWriter writer);

    /// <summary>The document as indented text for people.</summary>
    public string ToFormatString() => JsonWriter.ToText(this, pretty: true);

    public static bool operator ==(JToken? left, JToken? right) => left is null ? right is null : left.Equals(right);

    public static bool operator !=(JToken? left, JToken? right) => !(left == right);

    // Containers are equal by identity only; value tokens override both.
    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => base.GetHashCode();
}
