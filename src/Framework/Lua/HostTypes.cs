namespace OrvPlugin.ScriptHost;

/// <summary>
/// The classes that scripts can use, by their own name or their namespace. Scripts come from outside, so only what is
/// listed is open to them; objects of all other classes they can keep and hand on, but neither read nor call.
/// Files, processes, connections, ciphers and reflection stay out: what a script needs of them, a feature offers.
/// </summary>
public static class HostTypes
{
    static readonly HashSet<string> open =
    [
        "Engine", "OrvPlugin.Common", "OrvPlugin.Data.Json", "OrvPlugin.Focus", "OrvPlugin.Login", "OrvPlugin.Pack",
        "OrvPlugin.UI", "MoxUtility",
        "OrvPlugin.Update.TextResource",
        "System.Collections", "System.Collections.Generic", "System.Collections.ObjectModel", "System.Numerics",
        "System.Object", "System.Array", "System.Enum", "System.String", "System.Boolean", "System.Byte", "System.Int32", "System.Int64",
        "System.Single", "System.Double", "System.Math", "System.DateTime", "System.DateTimeOffset", "System.TimeSpan", "System.DayOfWeek",
        "System.Nullable`1",
    ];

    static readonly HashSet<string> closed =
    [
        "Engine.Atlas", "Engine.AudioDevice", "Engine.Browser", "Engine.Clipboard", "Engine.ComponentKinds", "Engine.DataFolder",
        "Engine.FontFace", "Engine.ResourceFile", "Engine.Resources", "Engine.Settings", "Engine.Shader", "Engine.Theme", "Engine.TreeFile",
        "Engine.WholeFile", "Engine.Window", "OrvPlugin.Common.DirUtil", "OrvPlugin.Common.ReflectionExtensionMethods",
        "OrvPlugin.Pack.PackConfig",
    ];

    static readonly Dictionary<Type, bool> known = [];

    /// <summary>Lets scripts use classes, given by their full names, or all classes of a namespace.</summary>
    public static void Open(params ReadOnlySpan<string> names) => Change(open, names);

    /// <summary>Takes classes out of a namespace that is open.</summary>
    public static void Close(params ReadOnlySpan<string> names) => Change(closed, names);

    /// <summary>Whether scripts can use objects of this class.</summary>
    public static bool IsOpen(Type type)
    {
        lock (known)
        {
            if (!known.TryGetValue(type, out bool isOpen)) known[type] = isOpen = Decide(type);
            return isOpen;
        }
    }

    /// <summary>The open class of this full name, or null.</summary>
    public static Type? Find(string fullName)
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            if (assembly.GetType(fullName) is { } type) return IsOpen(type) ? type : null;
        return null;
    }

    /// <summary>Whether it is one of the program's own classes, whose inner parts scripts may mend too.</summary>
    internal static bool IsOwn(Type type) =>
        type.Namespace is not { } space || space != "System" && !space.StartsWith("System.", StringComparison.Ordinal);

    static bool Decide(Type type)
    {
        if (type.IsArray) return IsOpen(type.GetElementType()!);
        if (type.IsByRef || type.IsPointer) return false;
        if (type.IsSubclassOf(typeof(Delegate)) || type.IsAssignableTo(typeof(Exception))) return true;
        if (type.IsConstructedGenericType && !type.GenericTypeArguments.All(IsOpen)) return false;
        while (type.DeclaringType is { } outer) type = outer;
        string name = type.Namespace is { Length: > 0 } space ? $"{space}.{type.Name}" : type.Name;
        return !closed.Contains(name) && (open.Contains(name) || open.Contains(type.Namespace ?? ""));
    }

    static void Change(HashSet<string> names, ReadOnlySpan<string> more)
    {
        lock (known)
        {
            foreach (string name in more) names.Add(name);
            known.Clear();
        }
    }
}
