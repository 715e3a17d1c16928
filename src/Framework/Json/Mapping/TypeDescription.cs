/*
 * Works out by reflection which public properties and fields of a type can be read and written,
 * and what its elements and keys are. Of is the way in: it looks in the shared table Known and
 * runs the private constructor for a type that is not there yet. The constructor fills everything
 * and nothing is reassigned later, so callers share one description.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace OrvPlugin.Data.Json;

/// <summary>A public property or field.</summary>
internal sealed record MappedMember(string Name, Type Type, Func<object, object?>? Get, Action<object, object?>? Set);

/// <summary>What the mapper has to know of a type; made once.</summary>
internal sealed class TypeDescription
{
    static readonly ConcurrentDictionary<Type, TypeDescription> Known = new();

    /// <summary>Properties first, then fields, each in the order in which they are declared.</summary>
    public IReadOnlyList<MappedMember> Members { get; }

    public IReadOnlyDictionary<string, MappedMember> MembersByName { get; }

    /// <summary>Of an array, a list or a dictionary.</summary>
    public Type ElementType { get; }

    public Type KeyType { get; }
    public bool IsList { get; }

    public static TypeDescription Of(Type type) => Known.GetOrAdd(type, static type => new TypeDescription(type));

    TypeDescription(Type type)
    {
        IsList = type.IsAssignableTo(typeof(IList));
        var indexer = type.GetProperties().FirstOrDefault(property =>
            property.Name == "Item" && !IsIgnored(property) && property.GetIndexParameters().Length == 1);
        // For an int array the element type comes from the array itself; for a dictionary from
        // string to int it is the indexer's int, with string as the key.
        ElementType = type.GetElementType() ?? indexer?.PropertyType ?? typeof(object);
        KeyType = indexer?.GetIndexParameters()[0].ParameterType ?? typeof(object);

        // Indexers are left out because they need an argument. An accessor that is not public
        // becomes null.
        var properties = type.GetProperties()
            .Where(property => !IsIgnored(property) && property.GetIndexParameters().Length == 0)
            .Select(property => new MappedMember(
                property.Name, property.PropertyType,
                property.GetMethod is { IsPublic: true } ? property.GetValue : null,
                property.SetMethod is { IsPublic: true } ? property.SetValue : null));
        var fields = type.GetFields()
            .Where(field => !IsIgnored(field))
            .Select(field => new MappedMember(
                field.Name, field.FieldType, field.GetValue, field.IsLiteral || field.IsInitOnly ? null : field.SetValue));
        Members = [.. properties, .. fields];
        // ToDictionary throws on a repeated name, so DistinctBy keeps the first: a property wins
        // over a field of the same name.
        MembersByName = Members.DistinctBy(member => member.Name).ToDictionary(member => member.Name);
    }

    static bool IsIgnored(MemberInfo member) => member.IsDefined(typeof(JsonIgnoreAttribute));
}
