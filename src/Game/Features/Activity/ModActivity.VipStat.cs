namespace GameClient;

// How many players have reached each VIP level, for the tasks that count them.
public sealed partial class ModActivity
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

    void TakeVipStat(JArray message)
    {
        AllVipStat = message[0].AsObject();
        Client.EventMgr.SendEvent(EventEnum.AllVIP, []);
    }
}
