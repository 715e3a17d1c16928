using System.Reflection;

namespace Engine;

/// <summary>The component classes that content files can name.</summary>
public static class ComponentKinds
{
    static readonly Dictionary<string, Type> kinds = [];
    static readonly List<(Assembly, Func<Type, string>?)> sources = [];

    static ComponentKinds() => Add(typeof(ComponentKinds).Assembly);

    /// <summary>Makes the components of an assembly known, by the names of their classes unless others are given.</summary>
    public static void Add(Assembly assembly, Func<Type, string>? nameOf = null)
    {
        lock (kinds)
        {
            sources.Add((assembly, nameOf));
            Read(assembly, nameOf);
        }
    }

    /// <summary>All their names.</summary>
    public static string[] Names { get { lock (kinds) return [.. kinds.Keys]; } }

    /// <summary>The class of this name, or null.</summary>
    public static Type? Find(string name) { lock (kinds) return kinds.GetValueOrDefault(name); }

    /// <summary>Makes those known that have come into the assemblies while they run.</summary>
    internal static void Renew()
    {
        lock (kinds)
            foreach (var (assembly, nameOf) in sources) Read(assembly, nameOf);
    }

    static void Read(Assembly assembly, Func<Type, string>? nameOf)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || type.IsGenericType || !type.IsSubclassOf(typeof(Component)) || !type.IsVisible) continue;
            string name = nameOf?.Invoke(type) ?? type.Name;
            if (!kinds.TryAdd(name, type) && kinds[name] != type)
                Log.Error($"[Content] {type.FullName} and {kinds[name].FullName} share a name; content reaches only the latter");
        }
    }
}

/// <summary>Says that a component works only beside another, which content adds by itself.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(Type component) : Attribute
{
    public Type Component => component;
}
