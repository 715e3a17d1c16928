namespace GameClient;

/// <summary>The player's conversations with single others.</summary>
public sealed class PrivateChat
{
    public PrivateChat() => Client.DataPack.RegisterRPC("PrivateChat.OnMsg", OnMsg);

    /// <summary>Lit while a conversation has something unread.</summary>
    public NotifyMark NotifyMark { get; } = NotifyMark.Below(Client.Chat.NotifyMark);

    /// <summary>By the partners' numbers.</summary>
    public Dictionary<string, PrivateChatSession> SessionList { get; } = [];

    /// <summary>Whether the chat bar shows private messages.</summary>
    public bool IsShow
    {
        get => Client.Setting.GetBool("Chat_Private_IsShow", true);
        set => Client.Setting.SetBool("Chat_Private_IsShow", value);
    }

    /// <summary>The one with the latest message first.</summary>
    public List<PrivateChatSession> GetSessionList() => [.. SessionList.Values.OrderByDescending(static session => session.LastMsgTime)];

    /// <summary>The conversation with somebody; a new one if there is none yet.</summary>
    public PrivateChatSession StartSession(PlayerInfo player)
    {
        if (!SessionList.TryGetValue(player.PlayerID, out var session)) SessionList[player.PlayerID] = session = new();
        session.Player = player;
        return session;
    }

    /// <summary>Whether messages of this player are dropped.</summary>
    public bool RemoveBlackMsg(string playerID) => Client.Friend.IsInBlackList(playerID);

    /// <summary>What they have written and the player hasn't read lights no red dot any more.</summary>
    public void Silence(string playerID) => SessionList.GetValueOrDefault(playerID)?.NotifyMark.ChangeNotify(false);

    /// <summary>
    /// Fetches all conversations. The server doesn't know of one in which nothing has been said yet. Those with somebody on the black list
    /// aren't read, and stay as they are.
    /// </summary>
    public void GetMsg(Action<bool>? onDone) => Client.DataPack.AskQuietly("PrivateChat", "GetMsg", null, onDone, reply =>
    {
        var gone = SessionList.Values.Where(static session => session.MsgList.Count > 0 && !session.Player.IsInBlackList).ToHashSet();
        foreach (var talk in reply[0].AsArray())
        {
            if (talk["Player"] is not JObject profile || RemoveBlackMsg(profile["ID"].AsString())) continue;
            var session = StartSession(PlayerInfo.From(profile));
            session.InitSession(talk.AsObject());
            gone.Remove(session);
        }
        foreach (var session in gone) session.Leave();
    });

    /// <param name="args">A <see cref="PrivateChatNews"/>.</param>
    public void OnMsg(JArray args)
    {
        var news = ServerReply.Read<PrivateChatNews>(args);
        var sender = news.Sender is { } profile ? PlayerInfo.From(profile) : null;
        string partner = sender?.PlayerID ?? news.Partner;
        if (RemoveBlackMsg(partner)) return;
        if (sender is not null) StartSession(sender);
        SessionList.GetValueOrDefault(partner)?.OnMsg(news);
    }
}

/// <summary>What the player and one other have said to each other.</summary>
public sealed class PrivateChatSession : ChatLog
{
    public NotifyMark NotifyMark { get; } = NotifyMark.Below(Client.Chat.PrivateChat.NotifyMark);

    /// <summary>The partner.</summary>
    public PlayerInfo Player { get; set; } = new();

    /// <summary>The time of the newest message that the player has read.</summary>
    public long ReadLast { get; private set; }

    public long LastMsgTime => MsgList.Last?.Value.Time ?? 0;
    public bool HasNewMsg => ReadLast < LastMsgTime;

    /// <param name="onDone">Hears whether it has arrived, and whether the partner's black list was why it hasn't.</param>
    public void SendMsg(string msg, Action<bool, bool>? onDone) => Client.DataPack.AddPack(new()
    {
        M = "PrivateChat", A = "Send", P = [Player.PlayerID, msg],
        CallBack = pack =>
        {
            bool isBlack = pack.Msg.Count > 0 && pack.Msg[0].OptObject()["IsBlack"].OptBool(false);
            onDone?.Invoke(pack.Success && !isBlack, isBlack);
        },
    });

    /// <summary>Marks all as read. Quietly, since it also happens while the player types.</summary>
    public void ReadSession(Action<bool>? onDone)
    {
        if (HasNewMsg) Client.DataPack.AskQuietly("PrivateChat", "ReadSession", [Player.PlayerID], onDone, _ => ReadUpTo(LastMsgTime));
        else onDone?.Invoke(true);
    }

    /// <summary>Throws the conversation away; the partner keeps theirs.</summary>
    public void CloseSession(Action<bool>? onDone) =>
        Client.DataPack.Ask("PrivateChat", "CloseSession", [Player.PlayerID], onDone, _ => Leave());

    /// <summary>The server has it no more.</summary>
    public void Leave()
    {
        NotifyMark.Reset();
        Client.Chat.PrivateChat.SessionList.Remove(Player.PlayerID);
    }

    /// <summary>Reads {"ReadLast", "List"}.</summary>
    public void InitSession(JObject sessionJson)
    {
        MsgList.Clear();
        foreach (var entry in sessionJson["List"].OptArray())
            if (Array.Find([Player, Client.Me], side => side.PlayerID == entry["PlayerID"].AsString()) is { } sender)
                new ChatMsg(sender, entry.AsObject()).InsertInto(MsgList);
        ReadUpTo(sessionJson["ReadLast"].OptLong(0));
    }

    public void OnMsg(PrivateChatNews news)
    {
        var msg = new ChatMsg { Player = news.Sender is null ? Client.Me : Player, Msg = news.Text, Time = news.Time };
        Add(msg);
        ReadUpTo(msg.Player.IsMe ? LastMsgTime : ReadLast); // who answers has read
        Client.EventMgr.Send(new PrivateChatHeard(msg, this));
    }

    void ReadUpTo(long time)
    {
        ReadLast = time;
        NotifyMark.ChangeNotify(HasNewMsg);
    }
}
