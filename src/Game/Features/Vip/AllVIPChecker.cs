namespace GameClient;

/// <summary>So many players of the server have a VIP level. Its parameter "3|2" counts level 3, and asks level 2 of the player.</summary>
public sealed class AllVIPChecker : TaskChecker
{
    int vipLevel, leastOwnLevel;

    public override int TaskProgress => Math.Min(Client.Activity.AllVipStat[$"AllVIP_{vipLevel}"].OptInt(0), TaskGoal);
    public override EventEnum[] EventEnums => [EventEnum.AllVIP, EventEnum.Player_VIPLevelUp];

    /// <summary>The level that is counted and the one that the player needs; the realm reads it in the same way.</summary>
    public static (int Counted, int Own) ReadParam(string text) =>
        text.Split('|') is [var counted, var own] ? (int.Parse(counted), int.Parse(own)) : (0, 0);

    public override void SetTaskParam(string paramStr)
    {
        (vipLevel, leastOwnLevel) = ReadParam(paramStr);
        Client.Activity.GetAllVipStatInfo();
    }

    public override bool Check() => TaskProgress >= TaskGoal && Client.Me.VIPLevel < leastOwnLevel ? Completed : base.Check();
}
