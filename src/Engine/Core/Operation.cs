using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>
/// A public operation of some component, called by its name from content: "Close", "Choose(3)" or "Panel.Close".
/// It is looked for on the caller's node and then upwards; with a node's name in front, on that node.
/// </summary>
public sealed class Operation
{
    static readonly ConcurrentDictionary<(Type, string), MethodInfo?> methods = new();
    readonly MethodInvoker invoker;
    readonly Component target;
    readonly Type? parameter;
    readonly object? fixedValue;
    readonly bool hasFixedValue;

    Operation(Component target, MethodInfo method, string? argument)
    {
        this.target = target;
        invoker = MethodInvoker.Create(method);
        parameter = method.GetParameters() is [var only] ? only.ParameterType : null;
        if (argument is null) return;
        hasFixedValue = true;
        fixedValue = parameter == typeof(string) ? argument : Convert.ChangeType(argument, parameter!, CultureInfo.InvariantCulture);
    }

    /// <summary>Finds the operation that a text names, or says what is wrong with it.</summary>
    public static Operation? Find(Node from, string call, out string? problem)
    {
        problem = null;
        string? argument = null;
        string name = call;
        if (call.EndsWith(')') && call.IndexOf('(') is > 0 and var open) (name, argument) = (call[..open], call[(open + 1)..^1].Trim('"'));
        bool upwards = true;
        if (name.LastIndexOf('.') is > 0 and var dot)
        {
            upwards = false;
            string place = name[..dot];
            name = name[(dot + 1)..];
            Node? named = null;
            for (Node? above = from; above is not null && named is null; above = above.Parent) named = above.Name == place ? above : above.Find(place);
            if (named is null) { problem = $"no node \"{place}\" for \"{call}\""; return null; }
            from = named;
        }
        for (Node? node = from; node is not null; node = upwards ? node.Parent : null)
            foreach (var component in node.Components)
                if (Method(component.GetType(), name) is { } method && (argument is null || method.GetParameters().Length == 1))
                    return new(component, method, argument);
        problem = $"no operation \"{name}\" on {from.Path}{(upwards ? " or above" : "")}";
        return null;
    }

    /// <summary>Calls it; a value is handed over if the operation takes one and the text gave none.</summary>
    public void Call(object? value = null)
    {
        if (target.IsDestroyed) return;
        if (parameter is null) invoker.Invoke(target);
        else invoker.Invoke(target, hasFixedValue ? fixedValue : value ?? (parameter.IsValueType ? Activator.CreateInstance(parameter) : null));
    }

    static MethodInfo? Method(Type type, string name) => methods.GetOrAdd((type, name), static key =>
        key.Item1.GetMethods(BindingFlags.Instance | BindingFlags.Public)
            .Where(m => m.Name == key.Item2 && m.GetParameters().Length <= 1 && !m.IsGenericMethod)
            .OrderBy(m => m.GetParameters().Length).FirstOrDefault());
}

/// <summary>An operation that content has named. It is looked for when it is first called, since only then all nodes are in place.</summary>
sealed class NamedCall(Component owner, string text)
{
    Operation? operation;
    bool looked;

    public string Text => text;

    /// <summary>The operation, or null. That it is missing is logged once where it has to exist.</summary>
    public Operation? Find(bool mustExist)
    {
        if (looked) return operation;
        looked = true;
        operation = Operation.Find(owner.Node, text, out string? problem);
        if (mustExist && operation is null) Log.Error($"[Content] {owner}: {problem}");
        return operation;
    }
}
