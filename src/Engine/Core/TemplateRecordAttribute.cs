using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Marks a class or struct that content files fill like a component, one line "- setting ..." for each.
/// A copy of a node gets copies of its records.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Struct)]
public sealed class TemplateRecordAttribute : Attribute
{
    static readonly ConcurrentDictionary<Type, bool> known = new();

    internal static bool Marks(Type type) => known.GetOrAdd(type, static it => it.IsDefined(typeof(TemplateRecordAttribute), true));
}
