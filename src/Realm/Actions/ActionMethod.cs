/*
 * Wraps one public method of a ModuleActions class for ActionTable. The constructor checks the
 * signature and picks a reader for each parameter, so an unsupported method fails when the table
 * is built and not at a request. Invoke then checks the size, reads the values, checks the feature
 * and calls the method on a new module. Nothing here changes after construction; what belongs to a
 * request lives in that module.
 */
using System.Reflection;

namespace Realm.Actions;

/// <summary>One action: gives the parameters of a request their types and calls the method.</summary>
sealed class ActionMethod
{
    readonly ConstructorInvoker create;
    readonly MethodInfo method;
    readonly ParameterInfo[] parameters;
    readonly Func<JToken, object?>[] readers;
    readonly bool takesRest;
    readonly FeatureAttribute? feature;

    public ActionMethod(Type module, MethodInfo method)
    {
        create = ConstructorInvoker.Create(module.GetConstructor([])!);
        this.method = method;
        // An attribute on the method replaces that of its class; the two aren't both checked.
        feature = method.GetCustomAttribute<FeatureAttribute>() ?? module.GetCustomAttribute<FeatureAttribute>();
        parameters = method.GetParameters();
        // A last parameter of JToken[] gets no reader, as it collects whatever the others leave.
        takesRest = parameters is [.., { ParameterType: var last }] && last == typeof(JToken[]);
        readers = [.. parameters.SkipLast(takesRest ? 1 : 0).Select(parameter => ReaderOf(parameter.ParameterType)
            ?? throw new NotSupportedException($"{Description}: requests have no parameters of the type {parameter.ParameterType.Name}"))];
        var result = method.ReturnType;
        if (result != typeof(JArray) && result != typeof(void) && !result.IsSubclassOf(typeof(ServerReply)))
            throw new NotSupportedException($"{Description}: an action gives a ServerReply, a JArray or nothing");
    }

    string Description =>
        $"{method.DeclaringType!.Name}.{method.Name}({string.Join(", ", parameters.Select(p => $"{p.ParameterType.Name} {p.Name}"))})";

    /// <summary>Does it and gives the result; refuses parameters that don't fit.</summary>
    public JArray Invoke(Request request, Player player, JArray told)
    {
        Bounds.Check(told);
        object?[] values = Read(told);
        feature?.Check(player, request);
        var module = (ModuleActions)create.Invoke();
        module.Request = request;
        module.Me = player;
        // Without this flag a Refusal thrown by the action would arrive wrapped in a
        // TargetInvocationException.
        object? result = method.Invoke(module, BindingFlags.DoNotWrapExceptions, null, values, null);
        // A void method gives null here, which becomes an empty array.
        return result is ServerReply reply ? reply : (JArray?)result ?? [];
    }

    object?[] Read(JArray told)
    {
        if (told.Count > readers.Length && !takesRest) throw Misfit();
        object?[] values = new object?[parameters.Length];
        // For (int a, int b = 1), [5] gives 5 and 1, while [] and [5, 6, 7] are refused. For (int
        // a, JToken[] rest), [5, 6, 7] gives 5 and [6, 7], and [5] an empty rest.
        for (int i = 0; i < readers.Length; i++) values[i] = i < told.Count ? Read(told[i], i) : DefaultOf(i);
        if (takesRest) values[^1] = told.Skip(readers.Length).ToArray();
        return values;
    }

    object? Read(JToken token, int place)
    {
        bool mayBeNull = Nullable.GetUnderlyingType(parameters[place].ParameterType) is not null;
        // A reader's null means that the token doesn't fit, so a permitted null has to pass before
        // the reader is asked. Only types such as int? permit it.
        return token.IsNull && mayBeNull ? null : readers[place](token) ?? throw Misfit();
    }

    /// <summary>
    /// A parameter left out needs a declared default; being nullable isn't enough.
    /// </summary>
    object? DefaultOf(int place) => parameters[place].HasDefaultValue ? parameters[place].DefaultValue : throw Misfit();

    Refusal Misfit() => Refusal.WrongRequest($"The parameters don't fit {Description}");

    static Func<JToken, object?>? ReaderOf(Type type)
    {
        // int? is read as int, since Read has already dealt with null.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (!type.IsEnum) return kinds.GetValueOrDefault(type);
        return token =>
        {
            if (token is not JInt) return null;
            object member = Enum.ToObject(type, token.AsInt());
            // For members 0, 1 and 2, a 3 gives null and so a refusal, instead of an undefined
            // member reaching the action.
            return Enum.IsDefined(type, member) ? member : null;
        };
    }

    // Numbers aren't cut to fit: an amount of 1.5 or of three thousand million is a wrong request.
    static readonly Dictionary<Type, Func<JToken, object?>> kinds = new()
    {
        [typeof(int)] = token => token is JInt ? token.GetInt() : null,
        [typeof(long)] = token => token is JInt or JLong ? token.GetLong() : null,
        [typeof(float)] = token => token.GetFloat() is { } number && float.IsFinite(number) ? number : null,
        [typeof(bool)] = token => token.GetBool(),
        [typeof(string)] = token => token.GetString(),
        [typeof(JObject)] = token => token.GetObject(),
        [typeof(JArray)] = token => token.GetArray(),
        [typeof(JToken)] = token => token,
        [typeof(int[])] = token => token is JArray list && list.All(item => item is JInt)
            ? list.Select(item => item.AsInt()).ToArray()
            : null,
    };
}
