namespace GameClient;

/// <summary>A channel that many players hear. What is sent comes back through the server, like everybody else's messages.</summary>
/// <param name="msgEvent">Sent with each new message, and without arguments when the whole list was fetched after a login.</param>
/// <param name="showKey">The setting that keeps <see cref="IsShow"/>; null for a channel that is always shown.</param>
public abstract class ChatChannel(EventEnum msgEvent, string? showKey) : ChatLog
{
    public EventEnum MsgEvent => msgEvent;

    /// <summary>Lit while something unread waits, in channels that care.</summary>
    public NotifyMark NotifyMark { get; } = NotifyMark.Below(Client.Chat.NotifyMark);

    /// <summary>Whether the chat bar shows its messages.</summary>
    public bool IsShow
    {
        get => showKey is null || Client.Setting.GetBool(showKey, true);
        set => Client.Setting.SetBool(showKey!, value);
    }

    /// <summary>Fetches what has been said.</summary>
    public abstract void GetMsg(Action<bool>? onDone);

    public void Read() => NotifyMark.ChangeNotify(false);

    /// <summary>Keeps a message that has just been said, and makes it known.</summary>
    protected virtual void Receive(ChatMsg msg)
    {
        Add(msg);
        Client.EventMgr.Send(new ChannelHeard(msg) { What = msgEvent });
    }
}

/// <summary>
/// A channel of this server, in which those on the black list aren't heard. It speaks to the realm's <c>ChatRoomActions</c>
/// of its module word: <c>sealed class BossChat() : ChatRoom("BossChat", EventEnum.Chat_OnWorldBossMsg, null);</c>
/// </summary>
public abstract class ChatRoom : ChatChannel
{
    readonly string module;

    protected ChatRoom(string module, EventEnum msgEvent, string? showKey) : base(msgEvent, showKey)
    {
        this.module = module;
        Client.DataPack.RegisterRPC($"{module}.OnMsg", OnMsg);
        Client.DataPack.RegisterRPC($"{module}.OnDeleteByID", OnDeleteByID);
    }

    /// <summary>Whether the player belongs here; otherwise there is nothing to fetch.</summary>
    protected virtual bool IsOpen => true;

    public override void GetMsg(Action<bool>? onDone)
    {
        if (IsOpen) Client.DataPack.AskQuietly(module, "GetMsg", null, onDone, reply => Replace(reply[0].AsArray()));
        else onDone?.Invoke(false);
    }

    public void SendMsg(string msg, Action<bool>? onDone, ChatMsgType type = ChatMsgType.Normal) =>
        Client.DataPack.Ask(module, "Send", [msg, (int)type], onDone);

    /// <param name="args">A <see cref="ChatNews"/>.</param>
    public void OnMsg(JArray args)
    {
        var news = ServerReply.Read<ChatNews>(args);
        var msg = new ChatMsg { Player = SenderOf(news.Sender), Msg = news.Text, Time = news.Time, Type = news.Type };
        if (!msg.Player.IsInBlackList) Receive(msg);
    }

    /// <summary>The server takes back all that a player has said.</summary>
    public void OnDeleteByID(JArray args)
    {
        foreach (var msg in MsgList.Where(msg => msg.Player.PlayerID == args[0].AsString()).ToArray()) Remove(msg);
        Client.EventMgr.SendEvent(MsgEvent, []); // whoever reads them sees them go
    }

    void Replace(JArray history)
    {
        MsgList.Clear();
        foreach (var entry in history)
            if (entry["Player"] is JObject profile && PlayerInfo.From(profile) is { IsInBlackList: false } sender)
                new ChatMsg(sender, entry.AsObject()).InsertInto(MsgList);
    }
}

/// <summary>The channel of the whole server.</summary>
public sealed class PublicChat() : ChatRoom("PublicChat", EventEnum.Chat_OnPublicMsg, "Chat_Public_IsShow");
