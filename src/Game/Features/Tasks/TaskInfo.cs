namespace GameClient;

public enum TaskState { Locked, Doing, Completed, Rewarded, Fail }

/// <summary>A task of the player.</summary>
public partial class TaskInfo
{
    public TaskState State { get; set; }
}
