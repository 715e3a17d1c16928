/*
 * Reads, writes and calls non-public instance members by name, and searches the loaded assemblies
 * for types. Members are looked up on the object's runtime type, and a name that isn't found
 * throws instead of giving null.
 */
using System.Reflection;

namespace Vexa;

/// <summary>Reaches what a class keeps to itself, for tools.</summary>
public static class ReflectionExtensionMethods
{
    /// <summary>
    /// Public and static members aren't found with these flags, nor are private ones declared in a
    /// base class; inherited protected ones are.
    /// </summary>
    const BindingFlags Private = BindingFlags.Instance | BindingFlags.NonPublic;

    public static T? GetPrivateField<T>(this object instance, string fieldname) => (T?)Field(instance, fieldname).GetValue(instance);
    public static void SetPrivateField(this object instance, string fieldname, object? value) =>
        Field(instance, fieldname).SetValue(instance, value);
    public static T? GetPrivateProperty<T>(this object instance, string propertyname) =>
        (T?)Property(instance, propertyname).GetValue(instance);
    public static void SetPrivateProperty(this object instance, string propertyname, object? value) =>
        Property(instance, propertyname).SetValue(instance, value);

    /// <summary>
    /// An overloaded name throws AmbiguousMatchException, and what the method itself throws arrives
    /// wrapped in a TargetInvocationException.
    /// </summary>
    public static T? CallPrivateMethod<T>(this object instance, string name, params object?[] param) =>
        (T?)(instance.GetType().GetMethod(name, Private)
            ?? throw new MissingMethodException(instance.GetType().Name, name)).Invoke(instance, param);

    /// <summary>Every loaded class that has the interface.</summary>
    public static List<Type> FindTypesImplementInterface(this Type interfaceType) => Find(t => t.GetInterfaces().Contains(interfaceType));

    /// <summary>
    /// Holds the type itself, or nothing for a constructed one such as List&lt;int&gt;, which
    /// GetTypes doesn't list.
    /// </summary>
    public static List<Type> FindType(this Type type) => Find(t => t == type);

    static FieldInfo Field(object instance, string name) =>
        instance.GetType().GetField(name, Private) ?? throw new MissingFieldException(instance.GetType().Name, name);

    static PropertyInfo Property(object instance, string name) =>
        instance.GetType().GetProperty(name, Private) ?? throw new MissingMemberException(instance.GetType().Name, name);

    static List<Type> Find(Predicate<Type> wanted) =>
        [.. AppDomain.CurrentDomain.GetAssemblies().SelectMany(static a => a.GetTypes()).Where(t => wanted(t))];
}
