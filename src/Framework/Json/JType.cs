namespace OrvPlugin.Data.Json;

/// <summary>The kind of a JSON token.</summary>
public enum JType
{
    None,
    Null,
    Bool,
    Number,
    String,
    Object,
    Array,
}
