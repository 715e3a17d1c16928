using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Game.Tests.State;

/// <summary>
/// Counts what all lists and events of the game hold, static ones and those of the host and its modules, by their fields. What grows when
/// the same comes again is there twice, or was never forgotten.
/// </summary>
sealed class Census
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly FieldInfo[] statics =
    [
        .. from type in typeof(Client).Assembly.GetTypes()
           where !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
           from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           where !field.IsLiteral
           select field,
    ];

    readonly SortedDictionary<string, int> held = new(StringComparer.Ordinal);
    readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);
    readonly Queue<object> waiting = new([Client.Ins]);
    readonly bool ofModules;

    /// <param name="ofModules">Whether it only counts what the modules themselves hold, as while nobody plays.</param>
    public Census(bool ofModules = false)
    {
        this.ofModules = ofModules;
        if (!ofModules) foreach (var field in statics) Take($"{field.DeclaringType!.Name}.{field.Name}", field.GetValue(null));
        while (waiting.TryDequeue(out var next))
            for (var type = next.GetType(); type is not null && type != typeof(object); type = type.BaseType)
                foreach (var field in type.GetFields(Own)) Take($"{type.Name}.{field.Name}", field.GetValue(next));
    }

    /// <summary>A line for each field that holds more than it did then.</summary>
    public IEnumerable<string> GrowthSince(Census earlier) =>
        from now in held
        let then = earlier.held.GetValueOrDefault(now.Key)
        where now.Value > then
        select $"{now.Key}: {then} > {now.Value}";

    void Take(string field, object? value)
    {
        if (value is Delegate call) Count(field, call.GetInvocationList().Length);
        else if (value is ICollection items && seen.Add(items))
        {
            Count(field, items.Count);
            foreach (object? item in items) Take(field, ValueIn(item));
        }
        else if (value is not null && IsState(value) && (value.GetType().IsValueType || seen.Add(value))) waiting.Enqueue(value);
    }

    // The scene and the interface are no state of a player's.
    bool IsState(object value) => value is ClientModule || !ofModules && value is not Component
        && value.GetType() is { IsPrimitive: false, IsEnum: false } type && type.Assembly == typeof(Client).Assembly;

    static object? ValueIn(object? item) =>
        item?.GetType() is { IsGenericType: true } type && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>)
            ? type.GetProperty("Value")!.GetValue(item) : item;

    void Count(string field, int count) => held[field] = held.GetValueOrDefault(field) + count;
}
