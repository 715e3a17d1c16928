namespace GameClient;

/// <summary>The day's score, for its boxes.</summary>
public sealed class DailyscoreGetChecker : TaskChecker, INotShowInTaskListButShowRedPoint
{
    public const string Name = "DailyscoreGet";

    public override EventEnum[] EventEnums => [EventEnum.Task_GetDailyTaskReward];
    public override int TaskProgress => Client.DailyTask.DailyScoreGet;
}

/// <summary>The day's score, for tasks of other families. They start before the daily tasks, which tell when the score is known.</summary>
public sealed class NewDailyscoreGetChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.DailyTask_GetReward, EventEnum.Task_GetDailyTaskReward];
    public override int TaskProgress => Client.DailyTask.DailyScoreGet;
}

/// <summary>The week's score, for its boxes.</summary>
public sealed class WeeklyScoreGetChecker : TaskChecker
{
    public const string Name = "WeeklyScoreGet";

    public override EventEnum[] EventEnums => [EventEnum.WeeklyTask_GetReward];
    public override int TaskProgress => Client.WeekTask.WeekScoreGet;
}
