namespace GameClient;

[Tells(EventEnum.Task_GetTaskReward, EventEnum.Task_GetDailyTaskReward)]
public sealed record TaskRewarded(int Task) : Happening;

[Tells(EventEnum.Achieve_Completed)]
public sealed record AchievementCompleted(TaskInfo Task) : Happening;

/// <param name="IsCompleted">Always true.</param>
/// <param name="Rewards">Null when it has none.</param>
[Tells(EventEnum.Task_CompleteMainTask)]
public sealed record MainTaskCompleted(bool IsCompleted, List<RewardItemInfo>? Rewards, string Task) : Happening;

/// <summary>The next main task is there.</summary>
/// <param name="Screen">What the player sees.</param>
[Tells(EventEnum.Task_Finish)]
public sealed record MainTaskFollowed(UIType Screen) : Happening;

/// <summary>Its goal is reached, and the server will hear of it.</summary>
[Tells(EventEnum.Task_MainTaskMet)]
public sealed record MainTaskMet(MainTaskData Task) : Happening;

[Tells(EventEnum.RingTask_RefreshInfo)]
public sealed record RingTaskChanged(RingTaskState State) : Happening;

[Tells(EventEnum.RingTask_CompleteTask)]
public sealed record RingTaskCompleted(RingTaskData Task, List<RewardItemInfo> Rewards) : Happening;

[Tells(EventEnum.Item_DevoteItem)]
public sealed record ItemDevoted(int Item, int Amount) : Happening;

[Tells(
    EventEnum.ImmortalTask_Start, EventEnum.ImmortalTask_GiveUp, EventEnum.GuildTask_Start, EventEnum.GuildTask_GiveUp,
    EventEnum.GuildTask_GetTaskReward, EventEnum.GuildTask_FinishNow)]
public sealed record DispatchChanged(int Task) : Happening;

[Tells(EventEnum.ImmortalTask_GetTaskReward, EventEnum.ImmortalTask_FinishNow)]
public sealed record ImmortalTaskRewarded(int Task, int Honour) : Happening;
