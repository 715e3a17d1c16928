namespace OrvPlugin.Data.Json;

public delegate void ExporterFunc<in T>(T value, JsonWriter writer);

public delegate TValue ImporterFunc<in TJson, out TValue>(TJson input);

/// <summary>Marks a member that takes no part in mapping.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class JsonIgnoreAttribute : Attribute;

/// <summary>Turns objects into JSON and back by their public properties and fields.</summary>
public static partial class JsonMapper
{
    const int MaxNestingDepth = 100;

    static readonly Conversions Custom = new();

    public static string ToJson(object obj, bool pretty = false)
    {
        ArgumentNullException.ThrowIfNull(obj);
        var writer = new JsonWriter { PrettyPrint = pretty };
        ToJson(obj, writer);
        return writer.ToString();
    }

    public static void ToJson(object? obj, JsonWriter writer) => WriteValue(obj, writer, 0);

    public static T? ToObject<T>(string json) => ToObject<T>(new JsonReader(json));

    public static T? ToObject<T>(TextReader reader) => ToObject<T>(new JsonReader(reader));

    public static T? ToObject<T>(JsonReader reader) => (T?)ReadValue(typeof(T), reader);

    /// <summary>Says how values of exactly this type are written.</summary>
    public static void RegisterExporter<T>(ExporterFunc<T> exporter) => Custom.Export(exporter);

    /// <summary>Says how a value of a JSON type, such as a text, becomes one of another type.</summary>
    public static void RegisterImporter<TJson, TValue>(ImporterFunc<TJson, TValue> importer) => Custom.Import(importer);

    public static void UnregisterExporters() => Custom.ClearExporters();

    public static void UnregisterImporters() => Custom.ClearImporters();
}
