using System.Collections;

namespace Engine;

/// <summary>Arrays and lists, the two kinds of settings that hold several values.</summary>
static class PlainList
{
    /// <summary>What an array or list of this type holds; null for every other type.</summary>
    public static Type? ItemType(Type type) =>
        type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;

    /// <summary>Makes an array or list of this type with these items.</summary>
    public static IList Make(Type type, IReadOnlyList<object?> items)
    {
        if (!type.IsArray)
        {
            var list = (IList)Activator.CreateInstance(type)!;
            foreach (object? item in items) list.Add(item);
            return list;
        }
        var array = Array.CreateInstance(type.GetElementType()!, items.Count);
        for (int i = 0; i < items.Count; i++) array.SetValue(items[i], i);
        return array;
    }
}
