using System.Globalization;

namespace GameClient;

/// <summary>
/// A condition with progress and a goal, made by name from the game data. While enabled it listens to events
/// and tells when the goal is reached. A new kind is a row of the table "Condition", or a class named after what the data say:
/// "PlayerLevel" makes a <see cref="PlayerLevelChecker"/>.
/// </summary>
public abstract partial class TaskChecker
{
    bool enabled;
    int goal;

    /// <summary>Tells that the goal was reached.</summary>
    public event Action? OnTaskComplete;

    /// <summary>Tells that progress fell below the goal again.</summary>
    public event Action? OnTaskFail;

    /// <summary>Where its counters are kept.</summary>
    public ITaskStat TaskStat { get; set; } = new NullTaskStat();

    /// <summary>Whether the goal has been reached.</summary>
    public bool Completed { get; private set; }

    /// <summary>Whether it listens; it stops by itself once the goal is reached.</summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (value == enabled) return;
            enabled = value;
            if (!value)
            {
                OnDisable();
                return;
            }
            OnEnable();
            Check();
        }
    }

    public abstract int TaskProgress { get; }
    public virtual int TaskGoal { get => goal; set => goal = value; }

    /// <summary>Progress and goal for the player, such as "3/5".</summary>
    public virtual string ProgressStr => $"{Math.Min(TaskProgress, goal)}/{goal}";

    /// <summary>The events that may change its progress.</summary>
    public virtual EventEnum[] EventEnums => [];

    /// <summary>Takes the parameter that the game data give.</summary>
    public virtual void SetTaskParam(string paramStr) { }

    /// <summary>Learns to which task it belongs.</summary>
    public virtual void OnInitTaskInfo(TaskInfo info, JObject json) { }

    /// <summary>Whether lists show its task.</summary>
    public virtual bool IsShow(TaskInfo taskInfo) => taskInfo.State is TaskState.Doing or TaskState.Completed;

    /// <summary>Tells the server what it has to know before it is asked for the reward.</summary>
    public virtual void BeforeClaim() { }

    public virtual void SetAsCompleted()
    {
        Completed = true;
        Enabled = false;
        OnTaskComplete?.Invoke();
    }

    /// <summary>Compares progress with the goal and says whether it is reached.</summary>
    public virtual bool Check()
    {
        if (TaskProgress >= TaskGoal)
        {
            if (!Completed) SetAsCompleted();
        }
        else if (Completed)
        {
            Completed = false;
            OnTaskFail?.Invoke();
        }
        return Completed;
    }

    public virtual void OnEvent(EventEnum eventType, object[] args) => Check();

    protected virtual void OnEnable()
    {
        foreach (var eventType in EventEnums) Client.EventMgr.AddListener(eventType, OnEvent);
    }

    protected virtual void OnDisable()
    {
        foreach (var eventType in EventEnums) Client.EventMgr.RemoveListener(eventType, OnEvent);
    }

    public void SetStat(string key, object value) => TaskStat.SetStat(key, value);
    public object? GetStat(string key) => TaskStat.GetStat(key);

    /// <summary>The counter as this type; 0 when there is none.</summary>
    public T? GetStat<T>(string key) => GetStat(key) switch
    {
        null => default,
        T value => value,
        var other => (T)Convert.ChangeType(other, typeof(T), CultureInfo.InvariantCulture),
    };

    /// <summary>Reads a parameter such as "8001|1003".</summary>
    protected static (int, int) ReadPair(string paramStr, char between = '|') => paramStr.Split(between) is [var first, var second, ..]
        ? (int.Parse(first), int.Parse(second)) : throw new FormatException($"\"{paramStr}\" aren't two numbers");
}
