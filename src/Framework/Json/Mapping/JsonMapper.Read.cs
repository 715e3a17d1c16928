using System.Collections;
using System.Globalization;

namespace OrvPlugin.Data.Json;

public static partial class JsonMapper
{
    // Null stands for a JSON null as well as for the end of the array that is being read.
    static object? ReadValue(Type type, JsonReader reader)
    {
        reader.Read();
        var valueType = Nullable.GetUnderlyingType(type) ?? type;
        switch (reader.Token)
        {
            case JsonToken.Null:
                return !type.IsValueType || valueType != type
                    ? null
                    : throw new JsonException($"Can't assign null to an Instance of type {type}");
            case JsonToken.ArrayStart:
                return ReadItems(type, reader);
            case JsonToken.ObjectStart:
                return ReadMembers(valueType, reader);
            default:
                return reader.Value is { } value ? ConvertValue(value, valueType) : null;
        }
    }

    static object? ConvertValue(object value, Type target)
    {
        var source = value.GetType();
        if (source.IsAssignableTo(target)) return value;
        if ((Custom.Importer(source, target) ?? Conversions.BuiltIn.Importer(source, target)) is { } import)
            return import(value);
        if (target.IsEnum && value is int or long or ulong) return Enum.ToObject(target, value);
        if (target.GetMethod("op_Implicit", [source]) is { } conversion && conversion.ReturnType == target)
            return conversion.Invoke(null, [value]);
        throw new JsonException($"Can't assign value '{value}' (type {source}) to type {target}");
    }

    static object ReadItems(Type type, JsonReader reader)
    {
        var description = TypeDescription.Of(type);
        if (!description.IsList)
            throw new JsonException($"Type {type} can't act as an array");
        var items = type.IsArray ? new ArrayList() : (IList)Activator.CreateInstance(type)!;
        while (true)
        {
            object? item = ReadValue(description.ElementType, reader);
            if (item is null && reader.Token == JsonToken.ArrayEnd) break;
            items.Add(item);
        }
        return type.IsArray ? ((ArrayList)items).ToArray(description.ElementType) : items;
    }

    static object ReadMembers(Type type, JsonReader reader)
    {
        var description = TypeDescription.Of(type);
        var instance = Activator.CreateInstance(type)!;
        while (reader.Read() && reader.Token == JsonToken.PropertyName)
        {
            var name = reader.Text;
            // Whatever its name, an entry of a dictionary is an entry: "Count" is a fine key.
            if (instance is IDictionary entries)
                entries.Add(ConvertKey(name, description.KeyType), ReadValue(description.ElementType, reader));
            else if (description.MembersByName.TryGetValue(name, out var member))
                ReadMember(instance, member, reader);
            else if (reader.SkipNonMembers)
                Skip(reader);
            else
                throw new JsonException($"The type {type} doesn't have the property '{name}'");
        }
        return instance;
    }

    static void ReadMember(object instance, MappedMember member, JsonReader reader)
    {
        if (member.Set is null)
            Skip(reader);
        else
            member.Set(instance, ReadValue(member.Type, reader));
    }

    static object ConvertKey(string name, Type type) => type.IsEnum
        ? Enum.Parse(type, name)
        : Convert.ChangeType(name, type == typeof(object) ? typeof(string) : type, CultureInfo.InvariantCulture);

    static void Skip(JsonReader reader)
    {
        var depth = 0;
        do
        {
            reader.Read();
            if (reader.Token is JsonToken.ObjectStart or JsonToken.ArrayStart)
                depth++;
            else if (reader.Token is JsonToken.ObjectEnd or JsonToken.ArrayEnd)
                depth--;
        }
        while (depth > 0);
    }
}
