using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>Takes components through their steps in order; a fault in one is logged and the others go on.</summary>
static class Lifecycle
{
    internal const int FixedStep = 0, Frame = 1, LateFrame = 2;
    static readonly string[] stepNames = [nameof(Component.OnFixedStep), nameof(Component.OnFrame), nameof(Component.OnLateFrame)];
    static readonly ConcurrentDictionary<Type, bool[]> usedSteps = new();

    /// <summary>Brings a component in line with its own switch and its node's.</summary>
    public static void Refresh(Component c)
    {
        bool shouldRun = c.Enabled && !c.IsEnding && c.Node.IsActive;
        if (c.Node.IsActive && !c.Created && !c.IsEnding)
        {
            c.Created = true;
            Try(c, static c => c.OnCreate(), nameof(Component.OnCreate));
            shouldRun = c.Enabled && !c.IsEnding && c.Node.IsActive;
        }
        if (shouldRun && !c.Running && !c.World.IsWorkshop) Begin(c);
        else if (!shouldRun && c.Running) Stop(c);
    }

    /// <summary>
    /// Ends a component: it stops working, has its last step, and equals null from then on. In both it may ask for its end again.
    /// </summary>
    public static void End(Component c)
    {
        if (c.IsEnding) return;
        c.IsEnding = true;
        if (c.Running) Stop(c);
        if (c.Created) Try(c, static c => c.OnDestroy(), nameof(Component.OnDestroy));
        c.MarkDestroyed();
    }

    public static void Try(Component c, Action<Component> step, string name)
    {
        try { step(c); }
        catch (Exception fault) { Log.Exception($"[World] {name} of {c} failed", fault); }
    }

    /// <summary>Has the classes looked at anew.</summary>
    internal static void Forget() => usedSteps.Clear();

    static void Begin(Component c)
    {
        c.Running = true;
        if (!c.Started) c.World.Steps.ToStart(c);
        var used = StepsOf(c.GetType());
        for (int step = 0; step < used.Length; step++) if (used[step]) c.World.Steps.Add(step, c);
        Try(c, static c => c.OnEnable(), nameof(Component.OnEnable));
    }

    static void Stop(Component c)
    {
        c.Running = false;
        for (int step = 0; step < stepNames.Length; step++) c.World.Steps.Remove(step, c);
        Try(c, static c => c.OnDisable(), nameof(Component.OnDisable));
    }

    static bool[] StepsOf(Type type) => usedSteps.GetOrAdd(type, static t =>
        [.. stepNames.Select(name =>
            t.GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Component))]);
}
