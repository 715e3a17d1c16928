namespace GameClient;

/// <summary>Those of this edition come without their type.</summary>
[Tells(EventEnum.Activity_GetTaskReward)]
public sealed record ActivityRewarded(int Activity, int Task, ActivityType? Type = null) : Happening;
