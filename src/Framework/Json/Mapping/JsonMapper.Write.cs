using System.Collections;

namespace OrvPlugin.Data.Json;

public static partial class JsonMapper
{
    static void WriteValue(object? value, JsonWriter writer, int depth)
    {
        if (depth > MaxNestingDepth)
            throw new JsonException($"Max allowed object depth reached while trying to export from type {value?.GetType()}");
        switch (value)
        {
            case null: writer.WriteNull(); break;
            case string text: writer.Write(text); break;
            case float number: writer.Write(number); break;
            case double number: writer.Write(number); break;
            case int number: writer.Write(number); break;
            case bool flag: writer.Write(flag); break;
            case long number: writer.Write(number); break;
            case IDictionary entries: WriteEntries(entries, writer, depth); break;
            case IList items: WriteItems(items, writer, depth); break;
            default: WriteOther(value, writer, depth); break;
        }
    }

    static void WriteItems(IList items, JsonWriter writer, int depth)
    {
        writer.WriteArrayStart();
        foreach (var item in items) WriteValue(item, writer, depth + 1);
        writer.WriteArrayEnd();
    }

    static void WriteEntries(IDictionary entries, JsonWriter writer, int depth)
    {
        writer.WriteObjectStart();
        foreach (DictionaryEntry entry in entries)
        {
            writer.WritePropertyName(Convert.ToString(entry.Key, System.Globalization.CultureInfo.InvariantCulture)!);
            WriteValue(entry.Value, writer, depth + 1);
        }
        writer.WriteObjectEnd();
    }

    static void WriteOther(object value, JsonWriter writer, int depth)
    {
        var type = value.GetType();
        if ((Custom.Exporter(type) ?? Conversions.BuiltIn.Exporter(type)) is { } export)
        {
            export(value, writer);
            return;
        }
        if (value is Enum member)
        {
            WriteEnum(member, writer);
            return;
        }
        writer.WriteObjectStart();
        foreach (var (name, _, get, _) in TypeDescription.Of(type).Members)
        {
            if (get is null) continue;
            writer.WritePropertyName(name);
            WriteValue(get(value), writer, depth + 1);
        }
        writer.WriteObjectEnd();
    }

    static void WriteEnum(Enum member, JsonWriter writer)
    {
        switch (member.GetTypeCode())
        {
            case TypeCode.Int64: writer.Write(unchecked((ulong)Convert.ToInt64(member))); break;
            case TypeCode.UInt32 or TypeCode.UInt64: writer.Write(Convert.ToUInt64(member)); break;
            default: writer.Write(Convert.ToInt32(member)); break;
        }
    }
}
