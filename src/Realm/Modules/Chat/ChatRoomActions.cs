namespace Realm.Modules;

/// <summary>A channel of this server, as the game's <see cref="ChatRoom"/> speaks to it.</summary>
abstract class ChatRoomActions : ChatActions
{
    const int LongestInvitation = 200;

    /// <summary>The module word, with which the pushes are named.</summary>
    protected string Module => GetType().Name[..^"Actions".Length];

    /// <summary>What has been said, the oldest first. Rooms that aren't for everybody refuse outsiders here.</summary>
    protected virtual JArray History => World.List(Module);

    /// <summary>Gives the messages of all who aren't on the player's black list.</summary>
    public JArray GetMsg() =>
        [new JArray(History.Where(said => !My<FriendActions>().Blocks(said["PlayerID"].AsString())).Select(WithSender))];

    public virtual void Send(string text, ChatMsgType type = ChatMsgType.Normal)
    {
        bool isInvitation = type == ChatMsgType.GuildInvite;
        Check(!isInvitation || new Guilds(Request).HasGuild(Me.ID), "您还没有加入帮会");
        Say(isInvitation ? Admit(text, LongestInvitation) : Admit(text), type);
    }

    /// <summary>Says a text that needs no check.</summary>
    internal void Say(string text, ChatMsgType type = ChatMsgType.Normal)
    {
        var said = Write(History, text, TimeAfter(History));
        said.Type = (int)type;
        Tell($"{Module}.OnMsg", new ChatNews(ProfileOf(said.PlayerID), said.Msg, said.Time, (ChatMsgType)said.Type));
    }

    /// <summary>Takes back all that the player has said.</summary>
    internal void TakeBack()
    {
        for (int i = History.Count - 1; i >= 0; i--)
            if (History[i]["PlayerID"].AsString() == Me.Profile.ID) History.RemoveAt(i);
        Tell($"{Module}.OnDeleteByID", [Me.Profile.ID]);
    }

    /// <summary>Brings a message to those who are in the room, the sender among them.</summary>
    protected virtual void Tell(string name, JArray message) => PushToAll(name, message);
}

/// <summary>The channel of the whole server, in which everybody has to pause between two messages.</summary>
sealed class PublicChatActions : ChatRoomActions
{
    public override void Send(string text, ChatMsgType type = ChatMsgType.Normal)
    {
        var pause = Me["_PublicChat"];
        long length = Tables.Number("Chat.WorldPause"), since = pause["Until"].OptLong(0) - length;
        CheckPace(since.WaitLeft(length, Now) == 0);
        base.Send(text, type);
        pause["Until"] = Now + length;
        if (type == ChatMsgType.Normal) Me.Deeds.Add("SendChatMsg_0");
    }
}
