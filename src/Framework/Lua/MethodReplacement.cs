using System.Linq.Expressions;
using System.Reflection;
using HarmonyLib;
using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// A method of the program whose body is a script's function for now. The method itself knows nothing of it.
/// Calls from other threads still run the original body, because scripts live on the main thread alone.
/// </summary>
sealed class MethodReplacement
{
    static readonly Harmony harmony = new("OrvPlugin.ScriptHost");
    static readonly Dictionary<MethodBase, MethodReplacement> all = [];

    readonly MethodBase method;
    readonly ParameterInfo[] parameters;
    readonly Type result;
    readonly Type? exactCall;
    LuaFunction body;
    bool isOriginalWanted;

    MethodReplacement(MethodBase method, LuaFunction body)
    {
        this.method = method;
        this.body = body;
        parameters = method.GetParameters();
        result = (method as MethodInfo)?.ReturnType ?? typeof(void);
        if (method.IsVirtual && !method.DeclaringType!.IsValueType)
            exactCall = Expression.GetDelegateType([.. parameters.Select(static p => p.ParameterType), result]);
    }

    /// <summary>
    /// Replaces a method given by its name or, among several, by "Name(Int32, String)". Another function takes the place of an earlier one.
    /// </summary>
    public static MethodReplacement Set(Type type, string name, LuaFunction body)
    {
        var method = Find(type, name);
        if (!HostTypes.IsOpen(method)) throw new MemberAccessException($"{type.Name}.{name} is not open to scripts");
        // Such as what a class of the game inherits from the engine.
        if (!HostTypes.IsOwn(method.DeclaringType!) || !method.MethodImplementationFlags.HasFlag(MethodImplAttributes.NoInlining))
            throw new NotSupportedException($"{method.DeclaringType!.Name}.{name} is compiled into its callers and can't be mended");
        if (all.TryGetValue(method, out var replacement))
        {
            replacement.body = body;
            return replacement;
        }
        replacement = new(method, body);
        all.Add(method, replacement);
        try
        {
            harmony.Patch(method, new(typeof(MethodReplacement), replacement.result == typeof(void) ? nameof(Run) : nameof(RunForResult)));
        }
        catch
        {
            all.Remove(method);
            throw;
        }
        return replacement;
    }

    /// <summary>Replaces a method that nobody uses, so that all that is needed for it is loaded.</summary>
    public static void Prepare()
    {
        var own = new Harmony("OrvPlugin.ScriptHost.Prepare");
        own.Patch(((Action)Nothing).Method, new(typeof(MethodReplacement), nameof(Run)));
        own.UnpatchAll(own.Id);
    }

    /// <summary>Gives all methods their own bodies back.</summary>
    public static void UndoAll()
    {
        if (all.Count == 0) return;
        all.Clear();
        harmony.UnpatchAll(harmony.Id);
    }

    /// <summary>Runs the method's own body. The object comes first, unless the method is static.</summary>
    public object?[] CallOriginal(object?[] given)
    {
        object? target = method.IsStatic
            ? null
            : given.FirstOrDefault() ?? throw new ArgumentException($"The original {method.Name} needs its object first");
        int skipped = method.IsStatic ? 0 : 1;
        var arguments = new object?[parameters.Length];
        for (int i = 0; i < arguments.Length; i++)
        {
            var wanted = parameters[i].ParameterType;
            if (!parameters[i].IsOut)
                arguments[i] = HostValue.Need(given.ElementAtOrDefault(i + skipped), wanted.IsByRef ? wanted.GetElementType()! : wanted,
                    $"{method.Name}'s {parameters[i].Name}");
        }
        isOriginalWanted = true;
        try { return HostMethod.WithWritten(Invoke(target, arguments), parameters, arguments); }
        finally { isOriginalWanted = false; }
    }

    // An ordinary call would run the body of the object's own class instead, which may have asked for this one.
    object? Invoke(object? target, object?[] arguments)
    {
        if (exactCall is null) return method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        var call = (Delegate)Activator.CreateInstance(exactCall, target, method.MethodHandle.GetFunctionPointer())!;
        try { return call.DynamicInvoke(arguments); }
        catch (TargetInvocationException fault) when (fault.InnerException is { } own)
        {
            System.Runtime.ExceptionServices.ExceptionDispatchInfo.Throw(own);
            throw;
        }
    }

    static void Nothing() { }

    // These two run before every replaced method; false leaves its own body out. Their parameters' names are fixed.
    static bool Run(MethodBase __originalMethod, object? __instance, object?[] __args) =>
        !TryRun(__originalMethod, __instance, __args, out _);

    static bool RunForResult(MethodBase __originalMethod, object? __instance, object?[] __args, ref object? __result)
    {
        if (!TryRun(__originalMethod, __instance, __args, out object? result)) return true;
        __result = result;
        return false;
    }

    static bool TryRun(MethodBase method, object? target, object?[] arguments, out object? result)
    {
        result = null;
        if (Environment.CurrentManagedThreadId != LuaApp.Ins.Thread || !all.TryGetValue(method, out var replacement)) return false;
        if (replacement.isOriginalWanted) return replacement.isOriginalWanted = false;
        result = replacement.RunBody(target, arguments);
        return true;
    }

    object? RunBody(object? target, object?[] arguments)
    {
        object?[] results = ScriptCall.Run(body, method.IsStatic ? arguments : [target, .. arguments]);
        int next = 0;
        object? Next() => next < results.Length ? results[next++] : null;
        object? first = result == typeof(void) ? null : HostValue.Need(Next(), result, $"The result of {method.Name}");
        foreach (var parameter in parameters)
            if (HostMethod.IsWritten(parameter))
                arguments[parameter.Position] = HostValue.Need(Next(), parameter.ParameterType.GetElementType()!, parameter.Name!);
        return first;
    }

    static MethodBase Find(Type type, string name)
    {
        if (!HostTypes.IsOpen(type) || !HostTypes.IsOwn(type))
            throw new MemberAccessException($"{type.FullName} can't be mended by scripts");
        const BindingFlags any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance;
        string bareName = name.Split('(')[0];
        for (Type? part = type; part is not null && part != typeof(object); part = part.BaseType)
        {
            var methods = part.GetMember(bareName, MemberTypes.Method | MemberTypes.Constructor, any | BindingFlags.DeclaredOnly)
                .Cast<MethodBase>().ToArray();
            if (methods.Length > 1 && bareName != name) methods = [.. methods.Where(m => Describe(m) == name)];
            if (methods.Length == 1) return methods[0];
            if (methods.Length > 1) throw new AmbiguousMatchException($"{part.Name} has {string.Join(" and ", methods.Select(Describe))}");
        }
        throw new MissingMethodException(type.Name, name);
    }

    static string Describe(MethodBase method) =>
        $"{method.Name}({string.Join(", ", method.GetParameters().Select(static p => p.ParameterType.Name))})";
}
