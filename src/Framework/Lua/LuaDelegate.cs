using Engine;
using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// Makes a callback of a named kind from a script's function, for a script that has to hand the same one over twice, such as to add and to
/// remove it. Everywhere else the function itself will do.
/// </summary>
public static class LuaDelegate
{
    const int MostParameters = 4;

    /// <summary>Null, with a line in the log, for a kind that takes or gives plain values or has too many parameters.</summary>
    public static Delegate? Create(Type? deletype, LuaFunction? luaFunc)
    {
        if (Objection(deletype, luaFunc) is not { } objection) return HostValue.Callback(deletype!, luaFunc!);
        Log.Error(objection);
        return null;
    }

    /// <summary>A callback of another kind with the same parameters, which does the same.</summary>
    public static Delegate ChangeType(Type targetType, Delegate dele) => Delegate.CreateDelegate(targetType, dele, "Invoke");

    static string? Objection(Type? type, LuaFunction? function)
    {
        if (type is null) return "LuaDelegate.Create: deletype == null!";
        if (function is null) return "LuaDelegate.Create: luaFunc == null!";
        if (!type.IsSubclassOf(typeof(MulticastDelegate))) return $"LuaDelegate.Create: {type.FullName} is no delegate!";
        var signature = type.GetMethod("Invoke")!;
        var parameters = signature.GetParameters();
        if (parameters.Any(static parameter => parameter.ParameterType.IsValueType)) return $"参数包含值类型:{type.FullName}";
        if (signature.ReturnType != typeof(void) && signature.ReturnType.IsValueType) return $"返回值是值类型:{type.FullName}";
        return parameters.Length > MostParameters ? $"还没有支持这么多参数的委托:{type.FullName}" : null;
    }
}
