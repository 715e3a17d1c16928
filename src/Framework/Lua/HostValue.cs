using System.Collections.Concurrent;
using System.Globalization;
using System.Linq.Expressions;
using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>Turns what a script gives into what the host's members want.</summary>
public static class HostValue
{
    static readonly ConcurrentDictionary<Type, Func<LuaFunction, Delegate>> callbacks = new();

    /// <summary>
    /// Makes the value fit the wanted type. Says how far it was from it: 0 for the very type, more for each step of
    /// conversion, and -1 when it can't fit.
    /// </summary>
    internal static int Fit(object? value, Type wanted, out object? result)
    {
        result = value;
        var bare = Nullable.GetUnderlyingType(wanted);
        if (value is null) return wanted.IsValueType && bare is null ? -1 : 1;
        wanted = bare ?? wanted;
        if (wanted == value.GetType()) return 0;
        if (value is LuaFunction function && wanted.IsSubclassOf(typeof(Delegate))) result = Callback(wanted, function);
        else if (value is LuaTable table && wanted.IsArray) return (result = Array(table, wanted.GetElementType()!)) is null ? -1 : 2;
        else if (wanted.IsInstanceOfType(value)) return wanted == typeof(object) ? 4 : 1;
        else if (wanted.IsEnum) return Member(value, wanted, out result) ? 2 : -1;
        else if (value is long or double && wanted.IsPrimitive) return Number(value, wanted, out result);
        else return -1;
        return 1;
    }

    /// <summary>The same for a value that has to fit.</summary>
    public static object? Need(object? value, Type wanted, string place) => Fit(value, wanted, out object? result) >= 0
        ? result : throw new InvalidCastException($"{place} needs a {wanted.Name}, not {value?.GetType().Name ?? "nil"}");

    static int Number(object value, Type wanted, out object? result)
    {
        result = null;
        bool isWhole = wanted != typeof(float) && wanted != typeof(double);
        if (wanted == typeof(bool) || wanted == typeof(char)
            || isWhole && value is double number && number != Math.Floor(number)) return -1;
        try { result = Convert.ChangeType(value, wanted, CultureInfo.InvariantCulture); }
        catch (Exception fault) when (fault is OverflowException or InvalidCastException) { return -1; }
        if (wanted == typeof(int) && value is long || wanted == typeof(float) && value is double) return 1; // the usual ones of the game
        return isWhole == value is long ? 2 : 3;
    }

    static bool Member(object value, Type wanted, out object? result)
    {
        result = value is long number ? Enum.ToObject(wanted, number) : null;
        return result is not null || value is string name && Enum.TryParse(wanted, name, out result);
    }

    static Array? Array(LuaTable table, Type element)
    {
        var items = new List<object?>();
        for (long i = 1; table[(object)i] is { } item; i++)
        {
            if (Fit(item, element, out object? converted) < 0) return null;
            items.Add(converted);
        }
        var array = System.Array.CreateInstance(element, items.Count);
        for (int i = 0; i < items.Count; i++) array.SetValue(items[i], i);
        return array;
    }

    /// <summary>Loads what callbacks are made with. For another thread: the first callback would hold up a frame for it.</summary>
    internal static void WarmUp() => callbacks.GetOrAdd(typeof(Action), MakeCallback);

    public static Delegate Callback(Type type, LuaFunction function) => callbacks.GetOrAdd(type, MakeCallback)(function);

    // (a, b) => (Result)Call(function, new object[] { a, b }), for a delegate of exactly this type
    static Func<LuaFunction, Delegate> MakeCallback(Type type)
    {
        var signature = type.GetMethod("Invoke")!;
        var function = Expression.Parameter(typeof(LuaFunction));
        var parameters = signature.GetParameters().Select(static p => Expression.Parameter(p.ParameterType)).ToArray();
        var arguments = Expression.NewArrayInit(typeof(object), parameters.Select(static p => Expression.Convert(p, typeof(object))));
        Expression call = Expression.Call(((Delegate)Call).Method, function, arguments, Expression.Constant(signature.ReturnType));
        if (signature.ReturnType != typeof(void)) call = Expression.Convert(call, signature.ReturnType);
        return Expression.Lambda<Func<LuaFunction, Delegate>>(Expression.Lambda(type, call, parameters), function).Compile();
    }

    static object? Call(LuaFunction function, object?[] arguments, Type wanted)
    {
        object? result = ScriptCall.Run(function, arguments) is [var first, ..] ? first : null;
        return wanted == typeof(void) ? null : Need(result, wanted, "The script's function");
    }
}
