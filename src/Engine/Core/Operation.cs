using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>
/// A public operation of some component, called by its name from content: "Close", "Choose(3)" or "Panel.Close".
/// It is looked for on the caller's node and then upwards; with a node's name in front, on that node. Motions answer only to the latter,
/// since windows get some by themselves, which would take a "Restart" that is meant for the screen.
/// </summary>
public sealed class Operation
{
    static readonly ConcurrentDictionary<(Type, string, bool), Method?> methods = new();
    readonly MethodInvoker invoker;
    readonly Component target;
    readonly Type? parameter;
    readonly object? fixedValue;
    readonly bool hasFixedValue;

    /// <summary>An invoker compiles code for itself when it is used again, so all operations share that of their method.</summary>
    sealed record Method(MethodInvoker Invoker, Type? Parameter);

    Operation(Component target, Method method, string? argument)
    {
        this.target = target;
        (invoker, parameter) = method;
        if (argument is null) return;
        hasFixedValue = true;
        fixedValue = parameter == typeof(string) ? argument : Convert.ChangeType(argument, parameter!, CultureInfo.InvariantCulture);
    }

    internal Component Target => target;
    internal bool IsPointerCall => parameter == typeof(Pointer);

    /// <summary>Finds the operation that a text names, or says what is wrong with it.</summary>
    public static Operation? Find(Node from, string call, out string? problem)
    {
        var found = Find(from, call);
        problem = found is null ? ProblemOf(from, call) : null;
        return found;
    }

    /// <summary>The same where it may be missing: to say what is wrong, its name is compared with all there are.</summary>
    public static Operation? Find(Node from, string call)
    {
        var (place, name, argument) = Read(call);
        for (var node = place is null ? from : FindAround(from, place); node is not null; node = place is null ? node.Parent : null)
            if (FindOn(node, name, argument, place is not null) is { } found) return found;
        return null;
    }

    /// <summary>Has the classes looked at anew.</summary>
    internal static void Forget() => methods.Clear();

    /// <summary>Calls it; a value is handed over if the operation takes one and the text gave none.</summary>
    public void Call(object? value = null)
    {
        if (target.IsDestroyed) return;
        if (parameter is null) invoker.Invoke(target);
        else invoker.Invoke(target,
            hasFixedValue ? fixedValue : value ?? (parameter.IsValueType ? Activator.CreateInstance(parameter) : null));
    }

    static string ProblemOf(Node from, string call)
    {
        var (place, name, _) = Read(call);
        if ((place is null ? from : FindAround(from, place)) is not { } start) return $"no node \"{place}\" for \"{call}\"";
        string where = place is null ? " or above" : "";
        string hint = ClassesFrom(start).FirstOrDefault(type => HidesOperation(type, name)) is { } hiding
            ? $"; that of {hiding.Name} isn't public"
            : Misspelling.Hint(name, ClassesFrom(start).SelectMany(static type => type.GetMethods()).Select(static method => method.Name));
        return $"no operation \"{name}\" on {start.Path}{where}{hint}";
    }

    static bool HidesOperation(Type type, string name) =>
        type.GetMember(name, MemberTypes.Method, BindingFlags.Instance | BindingFlags.NonPublic).Length > 0;

    static IEnumerable<Type> ClassesFrom(Node start)
    {
        for (Node? node = start; node is not null; node = node.Parent)
            foreach (var component in node.Components) yield return component.GetType();
    }

    // "Panel.Choose(3)": the node "Panel", the operation "Choose", the argument "3".
    static (string? Place, string Name, string? Argument) Read(string call)
    {
        string name = call;
        string? argument = null;
        int open = call.IndexOf('(');
        if (open > 0 && call.EndsWith(')'))
        {
            name = call[..open];
            argument = call[(open + 1)..^1].Trim('"');
        }
        int dot = name.LastIndexOf('.');
        return dot > 0 ? (name[..dot], name[(dot + 1)..], argument) : (null, name, argument);
    }

    // The nearest node of this name: the one itself, below it, or below those above it.
    static Node? FindAround(Node from, string name)
    {
        for (Node? above = from; above is not null; above = above.Parent)
            if ((above.Name == name ? above : above.Find(name)) is { } found) return found;
        return null;
    }

    static Operation? FindOn(Node node, string name, string? argument, bool isNamed)
    {
        foreach (var component in node.Components)
            if ((isNamed || component is not TimedMotion) && MethodOf(component.GetType(), name, argument is not null) is { } method)
                return new(component, method, argument);
        return null;
    }

    static Method? MethodOf(Type type, string name, bool hasArgument) => methods.GetOrAdd((type, name, hasArgument), static key =>
        key.Item1.GetMember(key.Item2, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public).Cast<MethodInfo>()
            .Where(m => m.GetParameters().Length <= 1 && !m.IsGenericMethod)
            .Where(m => !key.Item3 || m.GetParameters().Length == 1)
            .OrderBy(m => m.GetParameters().Length)
            .Select(static m => new Method(MethodInvoker.Create(m), m.GetParameters().FirstOrDefault()?.ParameterType)).FirstOrDefault());
}

/// <summary>
/// An operation that content has named. It is looked for when it is first called, since only then all nodes are in place.
/// </summary>
/// <param name="file">Where it stands, with the line; "" for nowhere.</param>
sealed class NamedCall(Component owner, string text, string file = "", int line = 0)
{
    Operation? operation;
    bool looked;

    /// <summary>The same for a copy of the owner.</summary>
    public NamedCall For(Component copy) => new(copy, text, file, line);

    /// <summary>The operation, or null. That it is missing is logged once where it has to exist.</summary>
    public Operation? Find(bool mustExist)
    {
        if (looked) return operation;
        looked = true;
        string? problem = null;
        operation = mustExist ? Operation.Find(owner.Node, text, out problem) : Operation.Find(owner.Node, text);
        if (operation is { IsPointerCall: true } && operation.Target == owner)
        {
            operation = null;
            problem = $"\"{text}\" is what sends the signal, and would call itself for ever";
        }
        if (mustExist && operation is null) Log.Error($"[Content] {(file == "" ? "" : $"{file}({line}): ")}{owner}: {problem}");
        return operation;
    }
}
