using System.Reflection;

namespace OrvPlugin.ScriptHost;

/// <summary>A method or constructor as scripts call it: with missing, spare and converted arguments.</summary>
sealed class HostMethod(MethodBase method)
{
    const int RestDistance = 5; // any overload without "params" is nearer

    readonly ParameterInfo[] parameters = method.GetParameters();
    readonly Type[] wanted =
        [.. method.GetParameters().Select(static p => p.ParameterType.IsByRef ? p.ParameterType.GetElementType()! : p.ParameterType)];
    readonly bool hasRest = method.GetParameters() is [.., var last] && last.IsDefined(typeof(ParamArrayAttribute));

    /// <summary>The nearest of several for these arguments, or null.</summary>
    public static HostMethod? Choose(HostMethod[] methods, ReadOnlySpan<object?> given, out object?[] arguments)
    {
        arguments = [];
        HostMethod? best = null;
        int least = int.MaxValue;
        foreach (var method in methods)
            if (method.TryFit(given, out var fitting, out int distance) && distance < least)
            {
                best = method;
                arguments = fitting;
                least = distance;
            }
        return best;
    }

    /// <summary>Gives the result, and then what the method wrote into its parameters.</summary>
    public object?[] Call(object? target, object?[] arguments)
    {
        object? result = method is ConstructorInfo make
            ? make.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null)
            : method.Invoke(method.IsStatic ? null : target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        return WithWritten(result, parameters, arguments);
    }

    /// <summary>A result followed by all parameters that a method could write into.</summary>
    public static object?[] WithWritten(object? result, ParameterInfo[] parameters, object?[] arguments)
    {
        var results = new List<object?>(1) { result };
        foreach (var parameter in parameters) if (IsWritten(parameter)) results.Add(arguments[parameter.Position]);
        return [.. results];
    }

    public static bool IsWritten(ParameterInfo parameter) => parameter.ParameterType.IsByRef && !parameter.IsIn;

    bool TryFit(ReadOnlySpan<object?> given, out object?[] fitting, out int distance)
    {
        fitting = parameters.Length == 0 ? [] : new object?[parameters.Length];
        distance = 0;
        int next = 0;
        for (int i = 0; i < parameters.Length; i++)
        {
            int step = 0;
            if (parameters[i].IsOut) continue;
            if (hasRest && i == parameters.Length - 1 && !(next == given.Length - 1 && wanted[i].IsInstanceOfType(given[next])))
            {
                step = Rest(given[Math.Min(next, given.Length)..], wanted[i].GetElementType()!, out fitting[i]);
                next = Math.Max(next, given.Length);
            }
            else if (next < given.Length) step = HostValue.Fit(given[next++], wanted[i], out fitting[i]);
            else if (parameters[i].HasDefaultValue)
                fitting[i] = parameters[i].DefaultValue ?? (wanted[i].IsValueType ? Activator.CreateInstance(wanted[i]) : null);
            else return false;
            if (step < 0) return false;
            distance += step;
        }
        return next == given.Length;
    }

    static int Rest(ReadOnlySpan<object?> given, Type element, out object? rest)
    {
        var array = Array.CreateInstance(element, given.Length);
        rest = array;
        for (int i = 0; i < given.Length; i++)
        {
            if (HostValue.Fit(given[i], element, out object? value) < 0) return -1;
            array.SetValue(value, i);
        }
        return RestDistance;
    }
}
