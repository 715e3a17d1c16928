namespace GameUI;

/// <summary>For developers: made-up messages that show the chat bar at work without a second player.</summary>
public sealed class MsgSenderMoni : Component
{
    public string pvpMesage = "", worldMesage = "", guildMessage = "", sysMesage = "";

    public void SendPrivate() => Client.EventMgr.Send(new PrivateChatHeard(Said(pvpMesage)));
    public void SendWorld() => Say(EventEnum.Chat_OnPublicMsg, worldMesage);
    public void SendGuild() => Say(EventEnum.Chat_OnGuildMsg, guildMessage);
    public void SendSystem() => new BroadCastMsg { Type = BroadCastMsgType.Player, Msg = sysMesage, Time = Now }.Broadcast();

    public void PrintUserProtocal()
    {
        string[] pages = Client.Words.GetUserProtocal();
        Log.Info($"{pages.Length}(页数)");
        for (int i = 0; i < pages.Length; i++) Log.Info($"第{i + 1}页:{pages[i]}");
    }

    static long Now => Client.System.NowTimeStamp;

    static void Say(EventEnum channel, string text) => Client.EventMgr.Send(new ChannelHeard(Said(text)) { What = channel });
    static ChatMsg Said(string text) => new() { Player = new() { Nickname = "测试玩家" }, Msg = text, Time = Now };
}
