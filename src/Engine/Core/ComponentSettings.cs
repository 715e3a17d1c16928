using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>A public field or property of a component that content files write and copies carry along.</summary>
public sealed class Setting(MemberInfo member, Type type, Func<object, object?> get, Action<object, object?>? set)
{
    public string Name => member.Name;
    public Type Type => type;

    /// <summary>Whether its declaration allows null.</summary>
    public bool MayBeNull => NullabilityState.NotNull != (member is FieldInfo asField
        ? new NullabilityInfoContext().Create(asField)
        : new NullabilityInfoContext().Create((PropertyInfo)member)).ReadState;

    /// <summary>Reads it from a component.</summary>
    public object? Get(object owner) => get(owner);

    /// <summary>Writes it on a component.</summary>
    public void Set(object owner, object? value) => set!(owner, value);

    /// <summary>Whether it is a signal, to which operations are added, rather than a value.</summary>
    public bool IsSignal => set is null;
}

/// <summary>The settings of one class, by name without regard to case.</summary>
public sealed class ComponentSettings
{
    static readonly ConcurrentDictionary<Type, ComponentSettings> known = new();
    readonly Dictionary<string, Setting> byName = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>All of them, those of base classes first.</summary>
    public IReadOnlyList<Setting> All { get; }

    /// <summary>The class of component that has to be on a node before this one; null for most.</summary>
    internal Type? Needed { get; }

    ComponentSettings(Type type)
    {
        Needed = type.GetCustomAttribute<NeedsAttribute>(true)?.Component;
        var chain = new List<Type>();
        for (var t = type; t is not null && t != typeof(object) && t != typeof(Thing); t = t.BaseType) chain.Insert(0, t);
        var all = new List<Setting>();
        foreach (var t in chain)
            foreach (var member in PropertiesAndFields(t))
                if (!member.IsDefined(typeof(NotASettingAttribute)) && Make(member) is { } setting && byName.TryAdd(setting.Name, setting))
                    all.Add(setting);
        All = all;
    }

    /// <summary>The settings of a class.</summary>
    public static ComponentSettings Of(Type type) => known.GetOrAdd(type, static t => new(t));

    /// <summary>Has the classes looked at anew.</summary>
    internal static void Forget() => known.Clear();

    /// <summary>The setting of this name, or null.</summary>
    public Setting? Find(string name) => byName.GetValueOrDefault(name);

    // Asked for all members, the runtime would keep a description of each method of each component for good.
    static MemberInfo[] PropertiesAndFields(Type type)
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
        return [.. type.GetProperties(Declared), .. type.GetFields(Declared)];
    }

    static Setting? Make(MemberInfo member) => member switch
    {
        FieldInfo f when IsSignal(f.FieldType) => new(f, f.FieldType, f.GetValue, null),
        FieldInfo { IsInitOnly: false } f => new(f, f.FieldType, f.GetValue, f.SetValue),
        PropertyInfo { CanRead: true } p when IsSignal(p.PropertyType) => new(p, p.PropertyType, p.GetValue, null),
        PropertyInfo { GetMethod.IsPublic: true, SetMethod.IsPublic: true } p when p.GetIndexParameters().Length == 0 =>
            new(p, p.PropertyType, p.GetValue, p.SetValue),
        _ => null,
    };

    static bool IsSignal(Type type) => typeof(SignalBase).IsAssignableFrom(type);
}
