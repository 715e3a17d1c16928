namespace GameUI;

/// <summary>The guild's page on the chat board.</summary>
public sealed class GuildChatPage : ChannelPage
{
    protected override ChatChannel Channel => Client.Chat.GuildChat;

    /// <summary>Whether the player can turn to it; otherwise they are told why not.</summary>
    public static bool CanShow()
    {
        if (Client.Me.Guild is not null) return true;
        TextTip.Show(Client.Guild.GetFunc()?.WhyLocked ?? "请先加入帮会");
        return false;
    }

    public override void SendMsg(string text) => Client.Chat.GuildChat.SendMsg(text, OnSent);
}
