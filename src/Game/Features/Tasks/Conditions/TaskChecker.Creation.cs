using System.Collections.Concurrent;

namespace GameClient;

public abstract partial class TaskChecker
{
    static readonly Dictionary<string, Func<TaskChecker?>> checkerMap = [];

    /// <summary>The classes by their conditions' names. Looking for one takes long, above all where there is none.</summary>
    static readonly ConcurrentDictionary<string, Type?> classes = new();

    /// <summary>Makes the condition of this name; one that is never met when there is none.</summary>
    public static TaskChecker CreateChecker(string? taskCheckerName, string paramStr, int goal, ITaskStat? taskstat)
    {
        var checker = Create(taskCheckerName ?? "");
        if (checker is null)
        {
            Log.Error($"TaskChecker {taskCheckerName} not found!");
            checker = new NullTaskChecker();
        }
        return SetUp(checker, paramStr, goal, taskstat);
    }

    public static T CreateChecker<T>(string paramStr, int goal, ITaskStat? taskstat) where T : TaskChecker, new() =>
        SetUp(new T(), paramStr, goal, taskstat);

    /// <summary>Makes a condition that is always met.</summary>
    public static TaskChecker CreateDefaultChecker() => new DefaultTaskChecker();

    /// <summary>Adds a condition, or replaces the one of that name.</summary>
    public static void RegisterChecker(string name, Func<TaskChecker?> factory) => checkerMap[name] = factory;

    public static void RegisterCheckerClass<T>() where T : TaskChecker, new() =>
        RegisterChecker(typeof(T).Name.Replace("Checker", ""), static () => new T());

    /// <summary>Forgets all that were registered.</summary>
    public static void ClearRegistedChecker() => checkerMap.Clear();

    /// <summary>The counter of a condition that is a class, or null when it keeps none. It needs no running game.</summary>
    public static string? FindStatKey(string name, string paramStr) =>
        CreateOfClass(name) is CountingChecker checker ? SetUp(checker, paramStr, 0, null).StatKey : null;

    static TaskChecker? Create(string name) =>
        checkerMap.TryGetValue(name, out var factory) ? factory() : CreateOfClass(name) ?? Client.Condition?.Create(name);

    static TaskChecker? CreateOfClass(string name) =>
        classes.GetOrAdd(name, FindClass) is { } type ? (TaskChecker)Activator.CreateInstance(type)! : null;

    static Type? FindClass(string name)
    {
        var type = typeof(TaskChecker).Assembly.GetType($"{typeof(TaskChecker).Namespace}.{name}Checker");
        return type is { IsAbstract: false } && type.IsSubclassOf(typeof(TaskChecker)) && type.GetConstructor([]) is not null ? type : null;
    }

    static T SetUp<T>(T checker, string paramStr, int goal, ITaskStat? taskstat) where T : TaskChecker
    {
        checker.SetTaskParam(paramStr);
        checker.TaskGoal = goal;
        checker.TaskStat = taskstat ?? new NullTaskStat();
        return checker;
    }
}
