namespace GameUI;

/// <summary>A message as one line of the bar; later changes of the message don't reach it.</summary>
/// <param name="Channel">The event with which it came.</param>
/// <param name="SpeakerName">Like the text, it is ready for a label. Empty for a broadcast.</param>
public sealed record ChatButtonMsgItem(EventEnum Channel, string SpeakerName, string Msg, long Time)
{
    public ChatButtonMsgItem(EventEnum channel, ChatMsg msg) : this(channel, Label.Escape(msg.Player.GetNickName()), msg.RichText, msg.Time)
    {
    }

    public ChatButtonMsgItem(BroadCastMsg msg) : this(EventEnum.BroadCast_OnMsg, "", msg.Msg, msg.Time) { }
}

/// <summary>Shows such a line: its channel, who spoke, and what.</summary>
public sealed class ChatButtonItem : Component
{
    public Label TypeText = null!, MsgText = null!;

    /// <param name="color">Of the text, as six hexadecimal digits.</param>
    public void InitData(ChatButtonMsgItem entry, string color)
    {
        var (name, nameColor) = TagOf(entry.Channel);
        string speaker = entry.SpeakerName == "" ? "" : $"{UIData.StrColorSkyBlue}[{entry.SpeakerName}]{UIData.StrColorEnd}";
        TypeText.Text = UIData.ColorText($"【{name}】", nameColor);
        MsgText.Text = UIData.ColorText(speaker + entry.Msg, color);
    }

    static (string Name, string Color) TagOf(EventEnum channel) => channel switch
    {
        EventEnum.BroadCast_OnMsg => ("系统", "ff231d"),
        EventEnum.Chat_OnPublicMsg => ("世界", "3fe000"),
        EventEnum.Chat_OnGuildMsg => (GuildToasts.Guild, "258af1"),
        EventEnum.Chat_OnPrivateMsg => ("私聊", "f21eeb"),
        EventEnum.Chat_OnWorldBossMsg => ("邪神", "FF4F00"),
        EventEnum.Chat_OnCrossServerMsg => ("跨服", "3fe000"),
        _ => throw new ArgumentOutOfRangeException(nameof(channel), channel, "No channel's messages come with it"),
    };
}
