namespace GameClient;

public enum TaskState { Locked, Doing, Completed, Rewarded, Fail }

/// <summary>A task of the player; each family of tasks has its own class.</summary>
public partial class TaskInfo
{
    public TaskInfo() { }
    public TaskInfo(TaskData data) => Data = data;

    /// <summary>Hears when the reward has come.</summary>
    public event Action? OnGetReward;

    public NotifyMark NotifyMark { get; } = new();
    public TaskData Data { get; } = null!;
    public virtual TaskState State { get; set; }

    /// <summary>The task to finish first; null when there is none.</summary>
    public TaskInfo? RequireTaskInfo { get; protected set; }
    public TaskChecker TaskChecker { get; protected set; } = null!;

    public int Progress => TaskChecker.TaskProgress;
    public int Goal => TaskChecker.TaskGoal;
    public string ProgressStr => TaskChecker.ProgressStr;
    public virtual bool CanGetReward => State == TaskState.Completed;

    /// <summary>Whether lists show it.</summary>
    public bool ShouldDisplay => TaskChecker.IsShow(this) && TaskChecker is not (INotShowInTaskList or INotShowInTaskListButShowRedPoint);

    /// <summary>Makes its condition.</summary>
    public virtual void CreateChecker() => TaskChecker = TaskChecker.CreateChecker(Data.TaskType, Data.TaskParam, Data.TaskGoal, new NullTaskStat());

    /// <summary>Lets it follow the game, or not any more.</summary>
    public virtual void Enable() => throw new NotImplementedException();
    public virtual void Disable() => throw new NotImplementedException();

    public virtual void SetState(TaskState state)
    {
        if (state == State) return;
        State = state;
        CheckState();
    }

    /// <summary>Finds out how it stands.</summary>
    public virtual void CheckState() => throw new NotImplementedException();

    /// <summary>Claims the reward.</summary>
    public virtual void GetReward(Action<bool, List<RewardItemInfo>?>? onDone) => throw new NotImplementedException();

    protected void TellReward() => OnGetReward?.Invoke();
}

/// <summary>A task that can be done once.</summary>
public sealed class NormalTaskInfo(TaskData data) : TaskInfo(data)
{
    public override void CreateChecker() =>
        TaskChecker = TaskChecker.CreateChecker(Data.TaskType, Data.TaskParam, Data.TaskGoal, NormalTaskStat.Create());

    public override void Enable() => throw new NotImplementedException();
}

/// <summary>A task that comes back every day.</summary>
public partial class DailyTaskInfo(TaskData data) : TaskInfo(data);

/// <summary>An achievement.</summary>
public partial class AchieveTaskInfo(TaskData data) : TaskInfo(data);
