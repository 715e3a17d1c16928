using System.Collections;
using System.Reflection;

namespace Game.Tests;

/// <summary>
/// All that an object holds, by its fields and those of what they hold: ".items.3.Number" is 5. So whoever adds a field has it compared
/// with the others.
/// </summary>
static class Contents
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static SortedDictionary<string, object?> Of(object whole)
    {
        SortedDictionary<string, object?> found = new(StringComparer.Ordinal);
        Dictionary<object, string> seen = new(ReferenceEqualityComparer.Instance);
        Queue<(string Path, object? Value)> waiting = new([("", whole)]); // so that each thing has its shortest path
        while (waiting.TryDequeue(out var next)) Take(next.Path, next.Value);
        return found;

        void Take(string path, object? value)
        {
            if (value is null or string or Enum || value.GetType().IsPrimitive) found[path] = value;
            else if (value is Delegate or Random or IDisposable || IsOfTheScene(value)) { }
            else if (!value.GetType().IsValueType && !seen.TryAdd(value, path)) found[path] = $"that of {seen[value]}";
            else if (value is IDictionary entries)
                foreach (DictionaryEntry entry in entries) waiting.Enqueue(($"{path}.{entry.Key}", entry.Value));
            else if (value is IEnumerable items)
                foreach (var (i, item) in items.Cast<object?>().Index()) waiting.Enqueue(($"{path}.{i}", item));
            else
                for (var type = value.GetType(); type is not null && type != typeof(object); type = type.BaseType)
                    foreach (var field in type.GetFields(Own)) waiting.Enqueue(($"{path}.{NameOf(field)}", field.GetValue(value)));
        }
    }

    static bool IsOfTheScene(object value) =>
        value is Component and not ClientModule || value.GetType().Assembly == typeof(World).Assembly;

    // The field behind a property is called "<Number>k__BackingField".
    static string NameOf(FieldInfo field) => field.Name.TrimStart('<').Split('>')[0];
}
