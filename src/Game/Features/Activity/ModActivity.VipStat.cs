namespace GameClient;

public sealed partial class Client
{
    public static ModActivity Activity => Find<ModActivity>();
}

// How many players have reached each VIP level, for the tasks that count them.
public sealed partial class ModActivity : ClientModule
{
    bool hasAskedForVips;

    /// <summary>"AllVIP_3" is the number of players who have reached level 3; empty until the server has told.</summary>
    [NotASetting] public JObject AllVipStat { get; private set; } = new();

    /// <summary>Asks once in a login; from then on the server tells of changes. The event AllVIP follows each time.</summary>
    public void GetAllVipStatInfo()
    {
        if (hasAskedForVips) return;
        hasAskedForVips = true;
        Client.DataPack.AskQuietly("Activity", "GetAllVipStatInfo", null, isDone => hasAskedForVips = isDone, TakeVipStat);
    }

    public override void InitInfo(JObject json) => Client.DataPack.RegisterRPC("Activity.RefreshAllVipStatInfo", TakeVipStat);

    public override void ResetInfo() => (hasAskedForVips, AllVipStat) = (false, new());

    void TakeVipStat(JArray message)
    {
        AllVipStat = message[0].AsObject();
        Client.EventMgr.SendEvent(EventEnum.AllVIP, []);
    }
}
