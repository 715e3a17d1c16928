namespace GameClient;

/// <summary>How often the whole guild has done something of one kind.</summary>
public sealed class GuildActivityChecker : TaskChecker
{
    GuildTaskType taskType;

    public override EventEnum[] EventEnums => [EventEnum.GuildActivity_Refresh];
    public override int TaskProgress => GetStat<int>(KeyOf(taskType));

    public static string KeyOf(GuildTaskType kind) => $"GuildActivity_{(int)kind}";
    public static GuildTaskType KindOf(string paramStr) => paramStr == "" ? GuildTaskType.None : (GuildTaskType)int.Parse(paramStr);

    public override void SetTaskParam(string paramStr) => taskType = KindOf(paramStr);
}

/// <summary>How many of the guild's tasks of one kind the player has finished.</summary>
public sealed class GuildPersonalActivityChecker : CountingChecker
{
    GuildTaskType taskType;

    public override string StatKey => KeyOf(taskType);
    public override EventEnum[] EventEnums => [EventEnum.GuildTask_GetTaskReward, EventEnum.GuildTask_FinishNow];

    public static string KeyOf(GuildTaskType kind) => $"GuildPersonalActivity_{(int)kind}";

    public override void SetTaskParam(string paramStr) => taskType = GuildActivityChecker.KindOf(paramStr);

    protected override int Next(Happening? happening) =>
        Plus(happening is DispatchChanged done && Client.GuildTask.GetTaskInfo(done.Task)?.GuildTaskType == taskType ? 1 : 0);
}

/// <summary>The guild's points, for its boxes.</summary>
public sealed class GuildBoxActivityChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.GuildActivity_Refresh];
    public override int TaskProgress => Client.GuildActivity.guildProgress;
}

/// <summary>The member's own points, for theirs.</summary>
public sealed class GuildPersonalBoxActivityChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.GuildActivity_Personal];
    public override int TaskProgress => Client.GuildActivity.personalProgress;
}
