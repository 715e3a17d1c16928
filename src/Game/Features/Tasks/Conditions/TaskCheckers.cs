namespace GameClient;

/// <summary>Whether the player has once done something, by its number: 1 is putting on equipment, 20 unlocking a hero.</summary>
public sealed class TaskOperateChecker : CountingChecker
{
    int oprateType;

    public override string StatKey => $"TaskOperate_{oprateType}";

    public override EventEnum[] EventEnums
    {
        get
        {
            var deed = EventEnum.Task_WearEquip + (oprateType - 1);
            return deed is >= EventEnum.Task_WearEquip and <= EventEnum.Task_UnLockHero ? [deed] : [];
        }
    }

    public override void SetTaskParam(string paramStr) => oprateType = int.Parse(paramStr);
    protected override int Next(Happening? happening) => TaskGoal;
}

/// <summary>Daily tasks rewarded, for tasks that no list shows.</summary>
public sealed class DailyTaskFinishChecker : CountingChecker, INotShowInTaskList
{
    public override string StatKey => "DailyTaskFinish";
    public override EventEnum[] EventEnums => [EventEnum.Task_GetDailyTaskReward];
    protected override int Next(Happening? happening) => Plus(1);
}
