using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// Finds and uses the members of host objects by name. A type object stands for its class and has the static members.
/// Of the game's own classes scripts reach the private members as well, or they couldn't mend them.
/// </summary>
static class HostMembers
{
    static readonly ConcurrentDictionary<(Type, string, bool IsStatic), Members> found = new();

    /// <summary>Reads a field, a property or an element. Gives a method as null and says so.</summary>
    public static object? Get(object target, object? key, out bool isMethod)
    {
        var type = OpenType(target);
        var members = key is string name ? Find(target, name) : Members.None;
        isMethod = members.Methods.Length > 0;
        if (isMethod) return null;
        return members.Value switch
        {
            FieldInfo field => field.GetValue(target),
            PropertyInfo { CanRead: true } property => property.GetValue(target, BindingFlags.DoNotWrapExceptions, null, null, null),
            null => Element(target, type, key),
            _ => throw Missing(type, key),
        };
    }

    /// <summary>Writes a field, a property or an element.</summary>
    public static void Set(object target, object? key, object? value)
    {
        var type = OpenType(target);
        switch (key is string name ? Find(target, name).Value : null)
        {
            case FieldInfo { IsInitOnly: false, IsLiteral: false } field:
                field.SetValue(target, HostValue.Need(value, field.FieldType, field.Name));
                break;
            case PropertyInfo { CanWrite: true } property:
                property.SetValue(target, HostValue.Need(value, property.PropertyType, property.Name), BindingFlags.DoNotWrapExceptions,
                    null, null, null);
                break;
            case { } member: throw new MemberAccessException($"{type.Name}.{member.Name} can't be changed");
            case null when target is Array array && key is long index:
                array.SetValue(HostValue.Need(value, type.GetElementType()!, type.Name), index);
                break;
            case null:
                Call(target, "set_Item", [key, value]);
                break;
        }
    }

    /// <summary>Calls the method that fits the arguments best. Gives its result and then what it wrote into its parameters.</summary>
    public static object?[] Call(object target, string name, ReadOnlySpan<object?> arguments) =>
        Call(OpenType(target), target, Find(target, name).Methods, name, arguments);

    /// <summary>Makes an object.</summary>
    public static object?[] New(Type type, ReadOnlySpan<object?> arguments) => type.IsValueType && arguments.Length == 0
        ? [Activator.CreateInstance(OpenType(type))]
        : Call(OpenType(type), null, [.. Constructors(type).Select(static c => new HostMethod(c))], "constructor", arguments);

    /// <summary>Applies an operator such as "op_Addition", which belongs to one of the two.</summary>
    public static object?[] Operate(string name, params ReadOnlySpan<object?> operands)
    {
        foreach (object? operand in operands)
            if (operand is not (null or long or double or string) && Find(operand.GetType(), name) is { Methods.Length: > 0 } operators)
                return Call(OpenType(operand), null, operators.Methods, name, operands);
        throw new MissingMethodException($"There is no {name} for these values");
    }

    static object?[] Call(Type type, object? target, HostMethod[] methods, string name, ReadOnlySpan<object?> given)
    {
        if (HostMethod.Choose(methods, given, out var arguments) is { } method) return method.Call(target, arguments);
        throw new MissingMethodException(
            $"{type.Name} has no {name} for ({string.Join(", ", given.ToArray().Select(static a => a?.GetType().Name ?? "nil"))})");
    }

    // A delegate is made of an address; exceptions of any library are open, but only to be read.
    static ConstructorInfo[] Constructors(Type type) =>
        type.IsAssignableTo(typeof(Delegate)) || type.IsAssignableTo(typeof(Exception)) ? [] : type.GetConstructors();

    static object? Element(object target, Type type, object? key) => target switch
    {
        Array array when key is long index => array.GetValue(index),
        IDictionary map when type.IsGenericType && HostValue.Fit(key, type.GenericTypeArguments[0], out object? own) >= 0 =>
            map[own!], // null where there is none
        _ when Find(target, "get_Item").Methods.Length > 0 => Call(target, "get_Item", [key])[0],
        _ => throw Missing(type, key),
    };

    static Type OpenType(object target)
    {
        var type = target as Type ?? target.GetType();
        return HostTypes.IsOpen(type) ? type : throw new MemberAccessException($"{type.FullName} is not open to scripts");
    }

    static Members Find(object target, string name) =>
        found.GetOrAdd((target as Type ?? target.GetType(), name, target is Type), static key =>
            new(Search(key.Item1, key.Item2, key.IsStatic)));

    static List<MemberInfo> Search(Type type, string name, bool isStatic)
    {
        var members = new List<MemberInfo>();
        for (Type? part = type; part is not null; part = part.BaseType)
        {
            if (!HostTypes.IsOpen(part)) continue; // an open class doesn't open what it is built on
            var which = BindingFlags.DeclaredOnly | BindingFlags.Public | (isStatic ? BindingFlags.Static : BindingFlags.Instance);
            if (HostTypes.IsOwn(part)) which |= BindingFlags.NonPublic;
            members.AddRange(part.GetMember(name, MemberTypes.Field | MemberTypes.Property | MemberTypes.Method, which)
                .Where(HostTypes.IsOpen));
        }
        return members;
    }

    static MissingMemberException Missing(Type type, object? key) => new($"{type.Name} has no \"{key}\"");

    /// <summary>What a class has of one name: a field or property, or else methods.</summary>
    sealed class Members(List<MemberInfo> members)
    {
        public static readonly Members None = new([]);

        public readonly MemberInfo? Value =
            members.Find(static m => m is FieldInfo || m is PropertyInfo property && property.GetIndexParameters().Length == 0);
        public readonly HostMethod[] Methods =
            [.. members.OfType<MethodInfo>().Where(static m => !m.ContainsGenericParameters).Select(static m => new HostMethod(m))];
    }
}
