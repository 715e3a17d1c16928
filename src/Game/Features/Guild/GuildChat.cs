namespace GameClient;

/// <summary>What the members of the player's guild say to each other.</summary>
public sealed class GuildChat() : ChatRoom("GuildChat", EventEnum.Chat_OnGuildMsg, "Chat_Guild_IsShow")
{
    protected override bool IsOpen => Client.Me.Guild is not null;

    /// <summary>The player's guild is another now, or none: what was said in the old one goes.</summary>
    public void Renew()
    {
        foreach (var msg in MsgList.ToArray()) Remove(msg);
        Read();
        Client.EventMgr.SendEvent(MsgEvent, []);
        GetMsg(isFetched => { if (isFetched) Client.EventMgr.SendEvent(MsgEvent, []); });
    }

    protected override void Receive(ChatMsg msg)
    {
        msg.Player.Guild ??= Client.Me.Guild;
        if (!msg.Player.IsMe) NotifyMark.ChangeNotify(true);
        base.Receive(msg);
    }
}
