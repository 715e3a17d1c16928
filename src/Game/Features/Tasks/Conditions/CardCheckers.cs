namespace GameClient;

/// <summary>The days left on a card. Its task is always listed, so that players see what the card would bring.</summary>
public abstract class CardChecker(EventEnum bought) : TaskChecker
{
    public override EventEnum[] EventEnums => [bought];
    public override string ProgressStr => TaskProgress < 1 ? "未购买" : $"剩余{TaskProgress - 1}天";
    public override bool IsShow(TaskInfo taskInfo) => true;
}

public sealed class MonthCardChecker() : CardChecker(EventEnum.Player_GetMonthCard)
{
    public override int TaskProgress => Client.Me.MonthCard.RemainDays;
}

public sealed class ExtremeCardChecker() : CardChecker(EventEnum.Player_GetExtremeCard)
{
    public override int TaskProgress => Client.Me.ExtremeCard.RemainDays;
    public override string ProgressStr => Client.Me.ExtremeCard.IsForever ? "长久有效" : base.ProgressStr;
}

public sealed class StaminaCardChecker() : CardChecker(EventEnum.Player_GetStaminaCard)
{
    public override int TaskProgress => Client.Me.StaminaCard.RemainDays;
}

/// <summary>Met at exactly one VIP level. Once a daily task of this kind is rewarded, the others stay away for the day.</summary>
public sealed class AtVIPLevelChecker : TaskChecker
{
    public const string TakenKey = "AtVIPLevel";

    public override EventEnum[] EventEnums => [EventEnum.Player_VIPLevelUp];
    public override int TaskProgress => Client.Me.VIPLevel == TaskGoal ? TaskGoal : 0;
    public override bool IsShow(TaskInfo taskInfo) => base.IsShow(taskInfo) && TaskProgress >= TaskGoal && GetStat<int>(TakenKey) != 1;
}
