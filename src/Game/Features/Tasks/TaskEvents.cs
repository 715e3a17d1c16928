namespace GameClient;

[Tells(EventEnum.Task_GetTaskReward, EventEnum.Task_GetDailyTaskReward)]
public sealed record TaskRewarded(int Task) : Happening;

[Tells(EventEnum.Achieve_Completed)]
public sealed record AchievementCompleted(TaskInfo Task) : Happening;

/// <summary>All main tasks are told so; the first value is always true.</summary>
[Tells(EventEnum.Task_CompleteMainTask)]
public sealed record MainTaskCompleted(bool IsCompleted, List<RewardItemInfo>? Rewards, string Task) : Happening;

/// <summary>It comes with the top screen.</summary>
[Tells(EventEnum.Task_Finish)]
public sealed record MainTaskLeft(UIType Screen) : Happening;

/// <summary>It only has to be told to the server.</summary>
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
