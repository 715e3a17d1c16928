namespace GameUI;

/// <summary>The digging that a main task or a ring asks for. It ends with that task.</summary>
public sealed class TaskDiggingTip : DiggingTip
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_MainTaskCollection, ["UI/Tip/MainTaskCollectAnimTip"]);

    TaskChecker? condition;

    protected override bool IsUnderWay { get => field && condition is { Enabled: true }; set; }

    /// <summary>Goes to a place of the table "RewardBoxPos" and digs there, which meets the condition.</summary>
    public static void Begin(int placeID, TaskChecker condition)
    {
        var place = Client.Treasure.RewardPos[placeID];
        Show<TaskDiggingTip>(ThisInfo, tip =>
        {
            tip.condition = condition;
            tip.IsUnderWay = true;
            tip.SetData(place);
        });
        Client.Scene.Visit(place.Scene, place.Position);
    }

    protected override void Dig(Action onDone)
    {
        IsUnderWay = false;
        Client.EventMgr.SendEvent(condition!.EventEnums.Single(), []);
        onDone();
    }
}
