namespace GameUI;

/// <summary>Tells what friends do, and what is said to the player while the chat is closed.</summary>
public sealed class SocialToasts : UIListener
{
    const int LongestMessage = 20;

    public override void Register()
    {
        Toast(static (FriendRequested news) => $"“{NameOf(news.Request.Player)}”向你发送了好友请求");
        Toast(static (FriendMade news) => $"成功添加好友“{NameOf(news.Friend)}”");
        Toast(static (FriendLost news) => $"您与“{NameOf(news.Friend)}”已解除好友关系");
        // Their board shows it by itself, and thanks from everybody would drown the answer to a press there.
        Toast(static (StaminaReceived news) =>
            UI.Dialog.CurrentScreen is FriendBoard ? null : $"好友“{NameOf(news.Friend)}”向你赠送{news.Amount}点体力");
        Toast(static (GiftReceived news) => $"好友“{NameOf(news.Friend)}”向你赠送了一份礼物");
        Toast(static (GiftTaken news) => $"好友“{NameOf(news.Friend)}”领取了你赠送的礼物");
        Toast(static (PrivateChatHeard heard) => heard.Message is { Player.IsMe: false } said ? Quote(said, "对您说：") : null);
        Toast(static (ChannelHeard heard) => heard is { What: EventEnum.Chat_OnGuildMsg, Message: { } said }
            ? Quote(said, $"在{GuildToasts.Guild}中说：") : null);
    }

    static string NameOf(PlayerInfo player) => Label.Escape(player.GetNickName());

    static string? Quote(ChatMsg said, string saying)
    {
        if (UI.Dialog.CurrentDialog == UIType.Dialog_ChatBoard) return null;
        return Named(said.Player.GetNickName()) + saying + Label.Escape(Shorten(said.Msg));
    }

    static string Shorten(string text)
    {
        if (text.Length <= LongestMessage) return text;
        int end = char.IsHighSurrogate(text[LongestMessage - 1]) ? LongestMessage - 1 : LongestMessage; // an emoji isn't cut in half
        return text[..end] + "...";
    }
}
