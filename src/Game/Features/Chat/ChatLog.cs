namespace GameClient;

/// <summary>The latest messages of a channel or a conversation.</summary>
public abstract class ChatLog
{
    public const int MSG_LIMIT = ChatRules.MostKept;

    /// <summary>The oldest first.</summary>
    public LinkedList<ChatMsg> MsgList { get; } = [];

    /// <summary>At most so many, the newest first.</summary>
    public List<ChatMsg> GetLatestMsg(int count) => [.. MsgList.Reverse().Take(count)];

    /// <summary>Takes a new message in; the oldest make room. What its sender has said before shows their name and face of today.</summary>
    protected void Add(ChatMsg msg)
    {
        foreach (var earlier in MsgList.Where(earlier => earlier.Player.PlayerID == msg.Player.PlayerID)) earlier.Player = msg.Player;
        msg.InsertInto(MsgList);
        while (MsgList.Count > MSG_LIMIT) Remove(MsgList.First!.Value);
    }

    protected void Remove(ChatMsg msg)
    {
        MsgList.Remove(msg);
        msg.Delete();
    }

    /// <summary>Whose profile a message carries; the player's own messages may come without one.</summary>
    protected static PlayerInfo SenderOf(JToken profile) => profile is JObject json ? PlayerInfo.From(json) : Client.Me;
}
