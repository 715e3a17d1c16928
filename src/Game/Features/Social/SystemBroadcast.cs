namespace GameClient;

/// <summary>The chat's channel of broadcasts: has them shown when they come, repeats announcements, and remembers the latest.</summary>
public sealed class SystemBroadcast
{
    public const int MSG_LIMIT = 20;
    const string ShowKey = "Chat_Broadcast_IsShow";

    public SystemBroadcast()
    {
        Client.DataPack.RegisterRPC("Broadcast.OnMsg", OnMsg);
        Client.DataPack.RegisterRPC("Broadcast.RepealMsg", args => Repeal(args[0].AsInt()));
        Client.Timer.AddUpdateTimer(1, RepeatAnnouncements);
    }

    /// <summary>The oldest first.</summary>
    public LinkedList<BroadCastMsg> MsgList { get; } = [];

    /// <summary>Whether the chat's screens show broadcasts.</summary>
    public bool IsShow { get => Client.Setting.GetBool(ShowKey, true); set => Client.Setting.SetBool(ShowKey, value); }

    /// <summary>Fetches what was told earlier; nothing of it is shown now.</summary>
    public void GetMsg(Action<bool>? onDone) => Client.DataPack.AskQuietly("Broadcast", "GetMsg", null, onDone, reply =>
    {
        MsgList.Clear();
        foreach (var json in reply[0].AsArray()) new BroadCastMsg(json.AsObject()).InsertInto(MsgList);
    });

    /// <summary>The newest first. Announcements stand among them only as their repeats.</summary>
    public List<BroadCastMsg> GetLatestMsg(int count) => [.. MsgList.Reverse().Where(IsNews).Take(count)];

    static bool IsNews(BroadCastMsg message) => message.Type != BroadCastMsgType.System;

    void OnMsg(JArray args)
    {
        foreach (var json in args)
        {
            var message = new BroadCastMsg(json.AsObject());
            if (!IsNews(message)) Repeal(message.ID);
            Keep(message);
            message.Broadcast();
        }
    }

    void Repeal(int id)
    {
        foreach (var message in MsgList.Where(message => !IsNews(message) && message.ID == id).ToArray()) MsgList.Remove(message);
    }

    void RepeatAnnouncements()
    {
        foreach (var message in MsgList.Where(static message => message.IsOutTime || message.CanBroadCast).ToArray())
            if (message.IsOutTime) MsgList.Remove(message);
            else
            {
                message.Broadcast();
                Keep(new() { Type = BroadCastMsgType.Player, Msg = message.Msg, Time = message.LastTime });
            }
    }

    void Keep(BroadCastMsg message)
    {
        message.InsertInto(MsgList);
        while (MsgList.Count > MSG_LIMIT && MsgList.FirstOrDefault(IsNews) is { } oldest) MsgList.Remove(oldest);
    }
}
