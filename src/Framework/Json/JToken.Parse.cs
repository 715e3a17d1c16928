namespace OrvPlugin.Data.Json;

/// <summary>From text to a document.</summary>
public abstract partial class JToken
{
    /// <summary>Reads a document; null when the text holds none.</summary>
    public static JToken? Parse(string json) => DocumentBuilder.Read(new JsonReader(json));

    /// <summary>Reads a document; the default when the text is damaged.</summary>
    public static JToken? OptParse(string? json, JToken? fallback)
    {
        try
        {
            return json is null ? fallback : Parse(json);
        }
        catch (Exception failure) when (failure is JsonException or InvalidCastException)
        {
            return fallback;
        }
    }
}
