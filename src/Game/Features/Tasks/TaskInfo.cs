namespace GameClient;

public enum TaskState { Locked, Doing, Completed, Rewarded, Fail }

/// <summary>A task of the player; each family of tasks has its own class.</summary>
public class TaskInfo : IReward
{
    bool enabled;

    public TaskInfo(TaskData data) => Data = data;

    /// <summary>Hears when the reward has come.</summary>
    public event Action? OnGetReward;

    public NotifyMark NotifyMark { get; } = new();
    public TaskData Data { get; }

    /// <summary>What it brings as things stand now.</summary>
    public virtual List<ItemAmount> RewardList => Data.RewardList;

    public virtual TaskState State { get; set; }

    /// <summary>The task to finish first; null when there is none.</summary>
    public TaskInfo? RequireTaskInfo { get; private set; }
    public TaskChecker TaskChecker { get; protected set; } = null!;

    public int Progress => TaskChecker.TaskProgress;
    public int Goal => TaskChecker.TaskGoal;
    public float Ratio => Goal == 0 ? 0 : (float)Progress / Goal;
    public string ProgressStr => TaskChecker.ProgressStr;

    /// <summary>What stands in the place of its progress while it is locked.</summary>
    public virtual string WhyLocked => "未开启";
    public virtual bool CanGetReward => State == TaskState.Completed && !IsClaiming;

    /// <summary>Whether its reward has been asked for and the answer is still to come.</summary>
    public bool IsClaiming { get; private set; }

    /// <summary>Whether lists show it.</summary>
    public bool ShouldDisplay => TaskChecker.IsShow(this) && TaskChecker is not (INotShowInTaskList or INotShowInTaskListButShowRedPoint);

    /// <summary>False while it waits for what can't be done, such as raising heroes who are as high as their player.</summary>
    public bool IsPossible => State != TaskState.Doing || Headroom.IsLeftFor(Data.TaskType);

    /// <summary>Whether the player could do it now, rather than at another hour or for money.</summary>
    public bool IsOpenNow => State == TaskState.Doing && Headroom.IsOpenNow(Data.TaskType);

    /// <summary>Makes its condition.</summary>
    public virtual void CreateChecker() =>
        TaskChecker = TaskChecker.CreateChecker(Data.TaskType, Data.TaskParam, Data.TaskGoal, Stat);

    /// <summary>Lets it follow the game.</summary>
    public virtual void Enable()
    {
        if (enabled) return;
        enabled = true;
        TaskChecker.OnTaskComplete += CheckState;
        TaskChecker.OnTaskFail += CheckState;
        RequireTaskInfo = Data.RequireTaskID is { } id ? FindInFamily(id) : null;
        if (RequireTaskInfo is not null) RequireTaskInfo.TaskChecker.OnTaskComplete += CheckState;
        CheckState();
    }

    /// <summary>Ends that; the task is locked again and its red dot is out.</summary>
    public virtual void Disable()
    {
        if (!enabled) return;
        enabled = false;
        TaskChecker.OnTaskComplete -= CheckState;
        TaskChecker.OnTaskFail -= CheckState;
        if (RequireTaskInfo is not null) RequireTaskInfo.TaskChecker.OnTaskComplete -= CheckState;
        RequireTaskInfo = null;
        State = TaskState.Locked;
        TaskChecker.Enabled = false;
        NotifyMark.Reset();
    }

    public virtual void SetState(TaskState state)
    {
        if (state == State) return;
        State = state;
        CheckState();
    }

    /// <summary>Finds out how it stands.</summary>
    public virtual void CheckState()
    {
        if (!enabled) return;
        if (State is TaskState.Rewarded or TaskState.Fail)
        {
            NotifyMark.ChangeNotify(false);
            TaskChecker.Enabled = false;
            if (State == TaskState.Rewarded && !TaskChecker.Completed) TaskChecker.SetAsCompleted();
            return;
        }
        if (RequireTaskInfo is { State: TaskState.Completed }) RequireTaskInfo.CheckState(); // it may have fallen back
        State = Client.Me.Level < Data.RequireLevel || RequireTaskInfo is { State: TaskState.Locked or TaskState.Doing } ? TaskState.Locked
            : TaskChecker.Check() ? TaskState.Completed : TaskState.Doing;
        NotifyMark.ChangeNotify(State == TaskState.Completed && (ShouldDisplay || TaskChecker is INotShowInTaskListButShowRedPoint));
        TaskChecker.Enabled = State == TaskState.Doing;
    }

    /// <summary>Claims the reward.</summary>
    public virtual void GetReward(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        if (!CanGetReward)
        {
            onDone?.Invoke(false, null);
            return;
        }
        List<RewardItemInfo>? rewards = null;
        IsClaiming = true;
        TaskChecker.BeforeClaim();
        Claim(Finish, reply =>
        {
            if (enabled) SetState(TaskState.Rewarded);
            OnGetReward?.Invoke();
            rewards = TakeRewards(reply);
            if (enabled) OnRewarded(reply);
        });

        void Finish(bool isDone)
        {
            IsClaiming = false;
            onDone?.Invoke(isDone, rewards);
        }
    }

    /// <summary>Where its family keeps the counters.</summary>
    protected virtual ITaskStat Stat => new NullTaskStat();

    /// <summary>A task of the same family, which may have to be finished before this one.</summary>
    protected virtual TaskInfo? FindInFamily(int id) => Client.Task[id];

    /// <summary>Sends its family's request for a reward, whose reply begins with item rows.</summary>
    protected virtual void Claim(Action<bool> onDone, Action<JArray> onReply) =>
        Client.DataPack.Ask("Task", "GetTaskReward", [Data.ID], onDone, onReply);

    /// <summary>Puts them into the bag, and gives the rewards as they are to be shown.</summary>
    protected virtual List<RewardItemInfo> TakeRewards(JArray reply)
    {
        var rewards = RewardList.ConvertAll(static item => new RewardItemInfo(item));
        Client.Bag.ApplyItemAmount(reply[0].GetArray(), rewards);
        return rewards;
    }

    /// <summary>Takes the rest of that reply, and tells the game what the family wants to be known.</summary>
    protected virtual void OnRewarded(JArray reply) { }
}

/// <summary>A task that can be done once.</summary>
public sealed class NormalTaskInfo : TaskInfo
{
    public NormalTaskInfo(TaskData data) : base(data) => CreateChecker();

    public override void Enable()
    {
        NotifyMark.SetParentNotify(Client.Task.TaskNotifyMark);
        base.Enable();
    }

    protected override ITaskStat Stat => NormalTaskStat.Create();
    protected override void OnRewarded(JArray reply) =>
        Client.EventMgr.Send(new TaskRewarded(Data.ID) { What = EventEnum.Task_GetTaskReward });
}
