namespace GameClient;

/// <summary>
/// A condition with progress and a goal, made by name from the game data. While enabled it listens to events
/// and tells when the goal is reached.
/// </summary>
public abstract class TaskChecker
{
    /// <summary>Tells that the goal was reached.</summary>
    public event Action? OnTaskComplete { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Tells that progress fell below the goal again.</summary>
    public event Action? OnTaskFail { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Where its counters are kept.</summary>
    public ITaskStat TaskStat { get; set; } = null!;

    public bool Completed => throw new NotImplementedException();
    public bool Enabled { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public abstract int TaskProgress { get; }
    public virtual int TaskGoal { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Progress and goal for the player, such as "3/5".</summary>
    public virtual string ProgressStr => throw new NotImplementedException();

    public virtual EventEnum[] EventEnums => [];
    public virtual void SetTaskParam(string paramStr) { }
    public virtual void OnInitTaskInfo(TaskInfo info, JObject json) { }
    public virtual bool IsShow(TaskInfo taskInfo) => throw new NotImplementedException();
    public virtual void SetAsCompleted() => throw new NotImplementedException();

    /// <summary>Compares progress with the goal and says whether it is reached.</summary>
    public virtual bool Check() => throw new NotImplementedException();

    public virtual void OnEvent(EventEnum eventType, object[] args) => Check();
    protected virtual void OnEnable() => throw new NotImplementedException();
    protected virtual void OnDisable() => throw new NotImplementedException();

    public void SetStat(string key, object value) => throw new NotImplementedException();
    public object? GetStat(string key) => throw new NotImplementedException();
    public T? GetStat<T>(string key) => throw new NotImplementedException();

    /// <summary>Makes the condition of this name; one that is never met when there is none.</summary>
    public static TaskChecker CreateChecker(string? taskCheckerName, string paramStr, int goal, ITaskStat? taskstat) => throw new NotImplementedException();

    public static T CreateChecker<T>(string paramStr, int goal, ITaskStat? taskstat) where T : TaskChecker, new() => throw new NotImplementedException();

    /// <summary>Makes a condition that is always met.</summary>
    public static TaskChecker CreateDefaultChecker() => throw new NotImplementedException();

    /// <summary>Adds a condition, or replaces the one of that name.</summary>
    public static void RegisterChecker(string name, Func<TaskChecker?> factory) => throw new NotImplementedException();

    /// <summary>Forgets all that were registered.</summary>
    public static void ClearRegistedChecker() => throw new NotImplementedException();
}
