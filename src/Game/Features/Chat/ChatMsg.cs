using System.Text.RegularExpressions;

namespace GameClient;

public enum ChatMsgType { Normal, GuildInvite }

/// <summary>What somebody has said in a chat.</summary>
public partial class ChatMsg
{
    public ChatMsg() { }

    /// <summary>Reads {"Msg", "Time", "Type"}.</summary>
    public ChatMsg(PlayerInfo sender, JObject json)
    {
        Player = sender;
        Msg = json["Msg"].AsString();
        Time = json["Time"].OptLong(0);
        Type = (ChatMsgType)json["Type"].OptInt(0);
    }

    public PlayerInfo Player { get; set; } = new();

    /// <summary>As it was typed, without spaces and line feeds. Labels get <see cref="RichText"/>.</summary>
    public string Msg { get; set => field = value.Replace(" ", "").Replace("\n", ""); } = "";

    public long Time { get; set; }
    public ChatMsgType Type { get; set; }

    /// <summary>Hears that it has left its list.</summary>
    public Action? OnDelete { get; set; }

    /// <summary>The text for a label: nothing in it acts as markup but the colors of a guild's invitation.</summary>
    public virtual string RichText =>
        IsMasked ? "已屏蔽" : Type == ChatMsgType.GuildInvite ? NoColorTag().Replace(Msg, "<<") : Label.Escape(Msg);

    protected virtual bool IsMasked => Player.IsInBlackList;

    public void Delete() => OnDelete?.Invoke();

    /// <summary>Puts it into a list that has the oldest first, behind all that aren't later.</summary>
    public void InsertInto(LinkedList<ChatMsg> list) => list.InsertByTime(this, static msg => msg.Time);

    [GeneratedRegex("""<(?!/color>|color="?#[0-9A-Fa-f]{6}"?>)""")]
    private static partial Regex NoColorTag();
}

/// <summary>What somebody has said to all servers.</summary>
public sealed class CrossChatMsg : ChatMsg
{
    public CrossChatMsg() { }

    public CrossChatMsg(PlayerInfo sender, JObject json) : base(sender, json)
    {
        ServerName = sender.ServerName;
        ServerIndex = json["ZoneID"].OptInt(0);
    }

    public string ServerName { get; set; } = "";
    public int ServerIndex { get; set; }

    protected override bool IsMasked => false;
}

public static class TimeOrder
{
    /// <summary>Keeps the oldest first; what has the same time stays in the order in which it came.</summary>
    public static void InsertByTime<T>(this LinkedList<T> list, T item, Func<T, long> timeOf)
    {
        var before = list.Last;
        while (before is not null && timeOf(before.Value) > timeOf(item)) before = before.Previous;
        if (before is null) list.AddFirst(item); else list.AddAfter(before, item);
    }
}
