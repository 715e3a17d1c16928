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

    // A piece that is full waits for a hammer, and skills go only as far as their heroes.
    public override bool IsDoneAhead => EventEnums is [var deed] && deed switch
    {
        EventEnum.Task_WearEquip => Client.Me.GetMyHeros().Any(static hero => hero.Equips.Any(static piece => piece is not null)),
        EventEnum.Task_AltarCall => Client.Altar.GetAllAltars().Values.Any(static altar => altar.LastFreeTime > 0),
        EventEnum.Task_SkillLevelup => Client.Me.GetMyHeros().Any(static hero => hero.Skills.Any(static skill => skill.Level > 1)),
        EventEnum.Task_EquipIntensify => Client.Equip.allEquipList.Exists(static piece => piece.Level.Exp > 0),
        _ => false,
    };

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
