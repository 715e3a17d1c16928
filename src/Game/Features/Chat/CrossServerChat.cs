namespace GameClient;

/// <summary>The channel of all servers. A message takes one of the day's free ones, or a horn.</summary>
public sealed class CrossServerChat : ChatChannel
{
    public const int HornID = 10121;
    const int FreshFor = 5;

    public CrossServerChat() : base(EventEnum.Chat_OnCrossServerMsg, "Chat_CrossServer_IsShow") =>
        Client.DataPack.RegisterRPC("AcrossChat.OnMsg", OnMsg);

    /// <summary>The server's time at the last fetch; the next one asks only for what was said since.</summary>
    public long LastGetTime { get; private set; }

    /// <summary>How many messages the player has sent today.</summary>
    public int HasSendAcrossTimes
    {
        get => Client.System.DailyValue["AcrossChatTimes"].OptInt(0);
        private set => Client.System.DailyValue["AcrossChatTimes"] = value;
    }

    public override void GetMsg(Action<bool>? onDone) => Client.DataPack.AskQuietly("AcrossChat", "GetMsg", [LastGetTime], onDone, reply =>
    {
        LastGetTime = reply[1].AsLong();
        foreach (var msg in reply[0].AsArray().Select(Read))
            if (!MsgList.Any(held => held.Time == msg.Time && held.Player.PlayerID == msg.Player.PlayerID)) Add(msg);
    });

    /// <summary>Fetches unless that has only just been done.</summary>
    public void AutoGetMsg()
    {
        if (Client.System.NowTimeStamp - LastGetTime > FreshFor) GetMsg(null);
    }

    public void SendMsg(string msg, Action<bool>? onDone) => Client.DataPack.Ask("AcrossChat", "Send", [msg], onDone, reply =>
    {
        HasSendAcrossTimes = reply[0].AsInt();
        Client.Item[HornID]!.SetAmount(reply[1].AsInt());
    });

    public void OnMsg(JArray args) => Receive(Read(args[0]));

    static CrossChatMsg Read(JToken entry) => new(SenderOf(entry["Player"]), entry.AsObject());
}
